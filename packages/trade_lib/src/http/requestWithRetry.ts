import { defer, type Observable, retry, tap, throwError, timer } from 'rxjs';
import { isObject } from '../checks/fromOutside';
import { LogLevel } from '../enums/hostEnums';
import { getTradeDependencyInstance } from '../registry/DataRetriver';

export interface RetryOptions {
  /** Names the request in the log. */
  name?: string;
  /** Retries after the first attempt; 0 or absent: without end. */
  maxRetryCount?: number;
  onRetry?: (count: number, errorText: string) => void;
  /**
   * Which failures may be followed by another attempt; all of them when absent. Requests that
   * place orders or move funds pass `isRefusal`.
   */
  retryIf?: (error: unknown) => boolean;
  /**
   * The wait counts from the beginning of the failed attempt, and not from its end: connections
   * that hung, or served for long, have kept everybody waiting already.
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

/** Subscribes to a fresh stream of the factory after each failure, later and later. */
export function requestWithRetry<T>(
  request: () => Observable<T>,
  options: RetryOptions = {},
): Observable<T> {
  const { name = '', maxRetryCount = 0, onRetry, retryIf, waitsFromStart } = options;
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
