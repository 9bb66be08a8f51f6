import { defer, type MonoTypeOperatorFunction, type Observable, retry, throwError } from 'rxjs';
import { memberOf } from '../checks/fromOutside';
import { isAnswerLost } from '../errors/refusal';

/** Refusals that say nothing about the call itself: its token or its time is no longer good. */
export const FixableErrorCode = {
  accountToken: -16202,
  tradingToken: -40101,
  tradingTokenExpired: -40102,
  time: -40104,
} as const;

type Fixes = Readonly<Record<number, () => Observable<unknown>>>;

/**
 * Sends a call once more when what it was refused for has been put right. The services look at
 * tokens and times before anything else, so nothing has been done, and orders may go again, too.
 * A remedy has to emit, and is tried once: what is refused for the same reason again, fails.
 */
export const fixAndRetry =
  <T>(fixes: Fixes): MonoTypeOperatorFunction<T> =>
  (calls) =>
    defer(() => {
      const tried = new Set<number>();
      return calls.pipe(
        retry({
          delay: (error: unknown) => {
            const code = isAnswerLost(error) ? Number.NaN : Number(memberOf(error, 'code'));
            const fix = fixes[code];
            if (!fix || tried.has(code)) return throwError(() => error);
            tried.add(code);
            return fix();
          },
        }),
      );
    });
