import { fromEvent, type Observable } from 'rxjs';

/** A browser leaves connections open that belong to a lost network, but it knows when there is one again. */
export const networkRestored: Observable<unknown> = fromEvent(window, 'online');
