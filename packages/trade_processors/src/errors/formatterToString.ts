import { isObject, isText, memberOf } from '@kestrelvane/trade_lib';

/** Turns any thrown value into the text of a toast. */
export const formatterToString = (value: unknown): string => {
  if (isText(value)) return value;
  if (!value) return 'error is undefined';
  if (!isObject(value)) return String(value);
  const message = memberOf(value, 'message');
  return message ? String(message) : JSON.stringify(value);
};
