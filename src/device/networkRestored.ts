import { NEVER, type Observable } from 'rxjs';

/**
 * Never emits on phones: there the system closes dead sockets, and they reconnect by themselves.
 */
export const networkRestored: Observable<unknown> = NEVER;
