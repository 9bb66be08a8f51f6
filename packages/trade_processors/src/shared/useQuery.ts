import { type RetryOptions, requestWithRetry } from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import type { Observable } from 'rxjs';

/** What a remote question has brought so far; the error is "" when there is none. */
export type QueryState<T> = readonly [value: T | undefined, loading: boolean, error: unknown];

interface Outcome<T> {
  question: () => Observable<T>;
  state: QueryState<T>;
}

/**
 * Asks a service while its owner is shown, and again whenever the question is another one: memoize
 * it. The retries are made here, so a question makes none. An outcome belongs to its question, so
 * that no render shows the former pair's figures.
 */
export function useQuery<T>(
  question: (() => Observable<T>) | undefined,
  { name, maxRetryCount = 3 }: Pick<RetryOptions, 'name' | 'maxRetryCount'> = {},
): QueryState<T> {
  const [outcome, setOutcome] = useState<Outcome<T>>();

  useEffect(() => {
    if (!question) return undefined;
    let last: T | undefined;
    const settle = (error: unknown = '') => setOutcome({ question, state: [last, false, error] });
    const request = requestWithRetry(question, { name, maxRetryCount }).subscribe({
      next: (value) => {
        last = value;
        settle();
      },
      error: settle,
      complete: settle,
    });
    return () => request.unsubscribe();
  }, [question, name, maxRetryCount]);

  if (outcome && outcome.question === question) return outcome.state;
  return [undefined, question !== undefined, ''];
}
