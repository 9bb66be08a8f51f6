import { memberOf, readableText } from '@kestrelvane/trade_lib';
import type { AccountError } from './AccountStep';

/** Codes of errors that this client creates itself; all other codes come from the service. */
export const FailureCode = {
  timedOut: -99998,
  tooManyRequests: -99999,
  transport: -99900,
} as const;

export const accountError = (code: number, message: string): AccountError => ({ code, message });

export const unexpectedResponse = (text: string): AccountError =>
  accountError(FailureCode.transport, `unexpected response: ${readableText(text)}`);

export const isSignInExpired = (error: unknown): boolean => memberOf(error, 'code') === -16202;
