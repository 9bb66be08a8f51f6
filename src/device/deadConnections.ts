import { Subject } from 'rxjs';

/**
 * Emits when a connection that looked open was found dead. Connections aren't told when a network
 * is lost or replaced, so all others of the device have to be made anew, too.
 */
export const deadConnections = new Subject<void>();
