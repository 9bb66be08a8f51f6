import type { DateFormatterType } from '@kestrelvane/ui_base';
import { sendNativeEvent } from './events';
import { readSaved, save } from './savedValues';

const KEY = 'date_format_type';

/** Returns the order of dates that the user has chosen, or 0: the year first. */
export const readDateOrder = (): DateFormatterType => Number(readSaved(KEY));

/** Changes the order of dates while the app runs, as the user can do in the phone's settings. */
export function changeDateOrder(order: DateFormatterType): void {
  save(KEY, String(order));
  sendNativeEvent('event_time_format_changed', order);
}
