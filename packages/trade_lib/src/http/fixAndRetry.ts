import { defer, type MonoTypeOperatorFunction, type Observable, retry, throwError } from 'rxjs';
import { memberOf } from '../checks/fromOutside';
import { isAnswerLost } from '../errors/refusal';
import { uselessRetries } from './uselessRetries';

/** Codes with which services reject a request only because its token or timestamp is outdated. */
export const FixableErrorCode = {
  accountToken: -16202,
  tradingToken: -40101,
  tradingTokenExpired: -40102,
  time: -40104,
} as const;

type Fixes = Readonly<Record<number, () => Observable<unknown>>>;

/**
 * Repeats a rejected request as soon as the fix for its error code emits a value. This is safe for
 * orders: services check tokens and timestamps before they act. Each fix is tried once: when the
 * same error comes again, the request fails, and so do others with the same tokens for a minute.
 * `sentTokens` returns a text with the tokens of the last attempt.
 */
export const fixAndRetry =
  <T>(fixes: Fixes, sentTokens: () => string): MonoTypeOperatorFunction<T> =>
  (calls) =>
    defer(() => {
      const tried = new Set<number>();
      return calls.pipe(
        retry({
          delay: (error: unknown) => {
            const code = isAnswerLost(error) ? Number.NaN : Number(memberOf(error, 'code'));
            const fix = fixes[code];
            const name = `${code} ${sentTokens()}`;
            if (tried.has(code)) uselessRetries.add(name);
            if (!fix || uselessRetries.has(name)) return throwError(() => error);
            tried.add(code);
            return fix();
          },
        }),
      );
    });
