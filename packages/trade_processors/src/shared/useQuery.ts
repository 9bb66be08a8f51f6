import { requestWithRetry } from '@kestrelvane/trade_lib';
import { useContext, useEffect, useState } from 'react';
import { defer, ignoreElements, type Observable, tap } from 'rxjs';
import { FormVisibleContext } from './FormVisibleContext';

/**
 * The state of a request, with the last value that it emitted. `loading` is true until a response
 * arrives. Meanwhile `error` says why this takes long; it is "" when there is no error.
 */
export type QueryState<T> = readonly [value: T | undefined, loading: boolean, error: unknown];

export interface QueryOptions {
  /** The name of the request in the log. */
  name?: string;
  /** When this value changes, the same request is sent again. */
  refreshKey?: unknown;
}

interface Outcome<T> {
  request: () => Observable<T>;
  refreshKey: unknown;
  state: QueryState<T>;
  isFinal: boolean;
}

/** How many attempts may fail in a row before the error is returned: most outages are short. */
const MAX_SILENT_FAILURES = 3;

/**
 * Sends a request while the component is mounted, and again when `request` is another function:
 * memoize it. A failed request is repeated until it succeeds, since a lost connection must not look
 * like an empty response. So `request` itself must not retry. In a hidden form, requests and retries
 * wait until the form is visible. The outcome of an earlier request is never returned, so that no
 * render shows the figures of another pair.
 */
export function useQuery<T>(
  request: (() => Observable<T>) | undefined,
  { name, refreshKey }: QueryOptions = {},
): QueryState<T> {
  const isVisible = useContext(FormVisibleContext);
  const [outcome, setOutcome] = useState<Outcome<T>>();
  const isCurrent = outcome?.request === request && Object.is(outcome?.refreshKey, refreshKey);
  const isWaiting = !isVisible && !(isCurrent && outcome?.isFinal);

  useEffect(() => {
    if (!request || isWaiting) return undefined;
    let last: T | undefined;
    let failures = 0;
    const update = (state: QueryState<T>, isFinal = false) =>
      setOutcome({ request, refreshKey, state, isFinal });
    const countFailure = (error: unknown) => {
      failures += 1;
      if (failures > MAX_SILENT_FAILURES) update([last, true, error]);
    };
    const showValue = (value: T) => {
      last = value;
      failures = 0;
      update([value, false, '']);
    };
    // A value would reset the growing delay between the attempts. But it may be a stored one, which
    // comes before each failure.
    const attempt = () =>
      defer(request).pipe(tap({ next: showValue, error: countFailure }), ignoreElements());
    const subscription = requestWithRetry(attempt, { name }).subscribe({
      complete: () => update([last, false, ''], true),
    });
    return () => subscription.unsubscribe();
  }, [request, refreshKey, name, isWaiting]);

  if (outcome && isCurrent) return outcome.state;
  return [undefined, request !== undefined, ''];
}
