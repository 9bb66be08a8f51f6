import { Subject } from 'rxjs';

/**
 * Speaks when a connection that looked open was found dead. When a network is lost, or exchanged for
 * another, nobody tells its connections, so all others of the device are to be made anew, too.
 */
export const deadConnections = new Subject<void>();
