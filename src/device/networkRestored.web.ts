import { fromEvent, type Observable } from 'rxjs';

/**
 * Emits when the browser is online again. Browsers keep the dead connections of a lost network
 * open, so the app has to reconnect.
 */
export const networkRestored: Observable<unknown> = fromEvent(window, 'online');
