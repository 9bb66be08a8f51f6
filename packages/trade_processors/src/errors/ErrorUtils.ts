import { isAnswerLost, isObject, memberOf } from '@kestrelvane/trade_lib';

/** Converts errors to texts for the `error` placeholder of messages. */
export const ErrorUtils = {
  transErrorToString(error: unknown): string {
    if (!error) return 'no error message';
    if (!isObject(error)) return String(error);
    const message = memberOf(error, 'message');
    if (message) return String(message);
    const code = memberOf(error, 'code');
    return code === undefined ? JSON.stringify(error) : `code ${code}`;
  },

  /**
   * Converts an error to an argument for `$st`. A lost connection gets a message id, since its own
   * text is written for developers. Other texts have no translation and stay as they are.
   */
  transErrorToMessageId: (error: unknown): string =>
    isAnswerLost(error) ? 'network_error' : ErrorUtils.transErrorToString(error),
} as const;
