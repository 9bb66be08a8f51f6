import { isObject, readableText } from '@kestrelvane/trade_lib';

/** The text of a toast for any thrown value or server response. */
export const toastText = (message: unknown): string => {
  if (!message) {
    return 'null value';
  }
  if (message instanceof Error) {
    return toastText(message.message);
  }
  return isObject(message) ? JSON.stringify(message) : readableText(String(message));
};
