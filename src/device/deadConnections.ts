import { Subject } from 'rxjs';

/**
 * Emits when a connection that looked open turns out to be dead. Sockets don't notice when the
 * network is lost or replaced, so all other connections of the device must reconnect, too.
 */
export const deadConnections = new Subject<void>();
