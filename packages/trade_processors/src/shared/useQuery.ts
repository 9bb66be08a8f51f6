import { type RetryOptions, requestWithRetry } from '@kestrelvane/trade_lib';
import { useContext, useEffect, useState } from 'react';
import type { Observable } from 'rxjs';
import { FormVisibleContext } from './FormVisibleContext';

/**
 * The state of a request, with the last value that it emitted. `error` is "" when there is none.
 */
export type QueryState<T> = readonly [value: T | undefined, loading: boolean, error: unknown];

export interface QueryOptions extends Pick<RetryOptions, 'name' | 'maxRetryCount'> {
  /** When this value changes, the same request is sent again. */
  refreshKey?: unknown;
}

interface Outcome<T> {
  request: () => Observable<T>;
  refreshKey: unknown;
  state: QueryState<T>;
  isFinal: boolean;
}

/**
 * Sends a request while the component is mounted, and again when `request` is another function:
 * memoize it. Failed requests are retried here, so `request` must not retry. In a hidden form,
 * requests and retries wait until the form is visible. The outcome of an earlier request is never
 * returned, so that no render shows the figures of another pair.
 */
export function useQuery<T>(
  request: (() => Observable<T>) | undefined,
  { name, maxRetryCount = 3, refreshKey }: QueryOptions = {},
): QueryState<T> {
  const isVisible = useContext(FormVisibleContext);
  const [outcome, setOutcome] = useState<Outcome<T>>();
  const isCurrent = outcome?.request === request && Object.is(outcome?.refreshKey, refreshKey);
  const isWaiting = !isVisible && !(isCurrent && outcome?.isFinal);

  useEffect(() => {
    if (!request || isWaiting) return undefined;
    let last: T | undefined;
    const settle = (isFinal: boolean, error: unknown = '') =>
      setOutcome({ request, refreshKey, state: [last, false, error], isFinal });
    const subscription = requestWithRetry(request, { name, maxRetryCount }).subscribe({
      next: (value) => {
        last = value;
        settle(false);
      },
      error: (error: unknown) => settle(true, error),
      complete: () => settle(true),
    });
    return () => subscription.unsubscribe();
  }, [request, refreshKey, name, maxRetryCount, isWaiting]);

  if (outcome && isCurrent) return outcome.state;
  return [undefined, request !== undefined, ''];
}
