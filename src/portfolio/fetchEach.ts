import { requestWithRetry } from '@kestrelvane/trade_lib';
import {
  catchError,
  concat,
  defer,
  EMPTY,
  ignoreElements,
  lastValueFrom,
  merge,
  type Observable,
  of,
  tap,
} from 'rxjs';

export interface RetryOptions<Answer> {
  maxRetryCount: number;
  /**
   * The answer that counts for a refused item if retries didn't help; undefined for a failure that
   * ends everything. After the first such refusal, other items are no longer retried.
   */
  answerAfter?: (failure: unknown) => Answer | undefined;
}

interface FetchOptions<Item, Answer> extends RetryOptions<Answer> {
  request: (item: Item) => Observable<Answer>;
  /** Receives each answer as soon as it arrives. */
  onAnswer: (item: Item, answer: Answer) => void;
}

/**
 * Sends a request for each item. They share their retries, and the first one goes ahead alone: a
 * service that is down gets one request at a time, no matter how many items wait for it.
 */
export function fetchEach<Item, Answer>(
  items: readonly Item[],
  { request, onAnswer, maxRetryCount, answerAfter = () => undefined }: FetchOptions<Item, Answer>,
): Promise<void> {
  const missing = new Set(items);
  let retriesHelp = true;
  const fetchOne = (item: Item) =>
    defer(() => request(item)).pipe(
      catchError((failure: unknown) => {
        const answer = retriesHelp ? undefined : answerAfter(failure);
        if (answer === undefined) throw failure;
        return of(answer);
      }),
      tap((answer) => {
        missing.delete(item);
        onAnswer(item, answer);
      }),
    );
  const fetchMissing = () => {
    const [first = EMPTY, ...others] = [...missing].map(fetchOne);
    return concat(first, merge(...others));
  };
  const fetchAll = (): Observable<Answer> =>
    requestWithRetry(fetchMissing, { name: 'fetchEach', maxRetryCount }).pipe(
      catchError((failure: unknown) => {
        if (answerAfter(failure) === undefined) throw failure;
        retriesHelp = false;
        return fetchAll();
      }),
    );
  return lastValueFrom(fetchAll().pipe(ignoreElements()), { defaultValue: undefined });
}
