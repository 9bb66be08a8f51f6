import { Subject } from 'rxjs';

/** Emits after the user has cancelled orders: their money is available again. */
export const ordersCancelled = new Subject<void>();
