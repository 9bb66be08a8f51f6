import { defer, type Observable, retry, tap, throwError, timer } from 'rxjs';
import { isObject } from '../checks/fromOutside';
import { LogLevel } from '../enums/hostEnums';
import { getTradeDependencyInstance } from '../registry/DataRetriver';

export interface RetryOptions {
  /** The name of the request in the log. */
  name?: string;
  /** The number of retries after the first attempt. Absent means no limit, and so does 0. */
  maxRetryCount?: number;
  onRetry?: (count: number, errorText: string) => void;
  /**
   * Whether to retry after this error; absent means always. Requests that place orders or move
   * funds pass `isRefusal`.
   */
  retryIf?: (error: unknown) => boolean;
  /**
   * Counts the delay from the start of the failed attempt instead of its end. After a connection
   * that hung or lasted long, the next attempt then follows at once.
   */
  waitsFromStart?: boolean;
}

const MAX_WAIT_SECONDS = 10;

function errorTextOf(error: unknown): string {
  if (!isObject(error)) return String(error);
  try {
    return JSON.stringify(error);
  } catch {
    return String(error);
  }
}

/** Calls `request` again after each failure. The delay grows by a second each time, up to 10. */
export function requestWithRetry<T>(
  request: () => Observable<T>,
  options: RetryOptions = {},
): Observable<T> {
  const { name = '', maxRetryCount = 0, onRetry, retryIf, waitsFromStart } = options;
  // All subscriptions of the returned stream share this count. Whoever subscribes again after the
  // last retry has failed must call `requestWithRetry` again, or gets a single attempt.
  let count = 0;

  return defer(() => {
    let index = 0;
    let startedAt = 0;
    return defer(() => {
      startedAt = Date.now();
      return request();
    }).pipe(
      tap(() => {
        count = 0;
      }),
      retry({
        delay: (error: unknown) => {
          count += 1;
          const errorText = errorTextOf(error);
          getTradeDependencyInstance().log(
            LogLevel.LEVEL_ERROR,
            'requestWithRetry',
            `requestWithRetry name:${name} retryCount:${count} maxRetryCount:${maxRetryCount} index:${index} error:${errorText}`,
          );
          index += 1;
          const isLast = maxRetryCount !== 0 && count > maxRetryCount;
          if (isLast || (retryIf && !retryIf(error))) return throwError(() => error);
          onRetry?.(count, errorText);
          const spent = waitsFromStart ? Math.max(0, Date.now() - startedAt) : 0;
          return timer(Math.max(0, Math.min(count, MAX_WAIT_SECONDS) * 1000 - spent));
        },
      }),
    );
  });
}
