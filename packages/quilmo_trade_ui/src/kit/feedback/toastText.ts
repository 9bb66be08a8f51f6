import { isObject, readableText } from '@kestrelvane/trade_lib';

/** What a toast says about anything that was thrown or answered. */
export const toastText = (message: unknown): string => {
  if (!message) {
    return 'null value';
  }
  if (message instanceof Error) {
    return toastText(message.message);
  }
  return isObject(message) ? JSON.stringify(message) : readableText(String(message));
};
