import { Subject } from 'rxjs';
import { navigationRef } from '../navigation/navigationRef';

/** Emits when a page has been opened: a sheet or a dialog that was open before would cover it. */
export const openedFromOutside = new Subject<void>();

/** Opens the page that a notification or a link names, whatever the user is doing. */
export function openFromOutside(route: string, params: object): void {
  navigationRef.navigate(route, params);
  openedFromOutside.next();
}
