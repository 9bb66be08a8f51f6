import { sendNativeEvent } from './events';
import { readSaved, save } from './savedValues';

/** 0 year first, 1 month first, 2 day first. */
export type DateOrder = 0 | 1 | 2;

const KEY = 'date_format_type';

export function readDateOrder(): DateOrder {
  const order = Number(readSaved(KEY));
  return order === 1 || order === 2 ? order : 0;
}

/** The user changes the order in the phone's settings while the app runs. */
export function changeDateOrder(order: DateOrder): void {
  save(KEY, String(order));
  sendNativeEvent('event_time_format_changed', order);
}
