import { isObject, memberOf } from '@kestrelvane/trade_lib';

/** Failures as text, for the `error` placeholder of messages. */
export const ErrorUtils = {
  transErrorToString(error: unknown): string {
    if (!error) return 'no error message';
    if (!isObject(error)) return String(error);
    const message = memberOf(error, 'message');
    if (message) return String(message);
    const code = memberOf(error, 'code');
    return code === undefined ? JSON.stringify(error) : `code ${code}`;
  },
} as const;
