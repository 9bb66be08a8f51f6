import { Subject } from 'rxjs';

/**
 * Emits after the user has cancelled orders, even if that may have failed: their money may be
 * available again.
 */
export const ordersCancelled = new Subject<void>();
