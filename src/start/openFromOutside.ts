import { Subject } from 'rxjs';
import { navigationRef } from '../navigation/navigationRef';

/**
 * Emits when a notification or a link has opened a page, so that open sheets and dialogs don't
 * cover it.
 */
export const openedFromOutside = new Subject<void>();

/** Opens the page that a notification or a link names, whatever the user is doing. */
export function openFromOutside(route: string, params: object): void {
  navigationRef.navigate(route, params);
  openedFromOutside.next();
}
