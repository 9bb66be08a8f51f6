import { sendNativeEvent } from './events';
import { readSaved, save } from './savedValues';

/** The order of dates: 0 begins with the year, 1 with the month, 2 with the day. */
export type DateOrder = 0 | 1 | 2;

const KEY = 'date_format_type';

export function readDateOrder(): DateOrder {
  const order = Number(readSaved(KEY));
  return order === 1 || order === 2 ? order : 0;
}

/** Changes the order of dates while the app runs, as the user can do in the phone's settings. */
export function changeDateOrder(order: DateOrder): void {
  save(KEY, String(order));
  sendNativeEvent('event_time_format_changed', order);
}
