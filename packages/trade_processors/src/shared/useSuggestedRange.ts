import { useCallback, useContext, useEffect, useState } from 'react';
import { concatMap, defer, EMPTY, expand, map, type Observable, timer } from 'rxjs';
import { FormVisibleContext } from './FormVisibleContext';
import { useLatest } from './useLatest';
import { type QueryOptions, type QueryState, useQuery } from './useQuery';

/** A suggestion that is older than this may no longer fit the market. */
const MAX_AGE_MS = 30_000;

interface PriceRange {
  low: number;
  /** Absent for bots without a highest price. */
  high?: number;
}

/** Whether a price lies outside a range; false as long as one of them is unknown. */
const isOutside = (price: number | undefined, range: PriceRange | undefined): boolean =>
  Boolean(price && range && (price < range.low || price > (range.high ?? price)));

/**
 * `useQuery` for the price range that the service suggests for a bot. A suggestion is dropped and
 * fetched again when the price leaves its range, and when it is old as the form becomes visible:
 * after a crash, a bot in the former range would put all its money into the falling coin.
 *
 * The service may go on suggesting a range that the price has left. The form then keeps showing it,
 * and asks for a better one every 30 s.
 */
export function useSuggestedRange<T extends PriceRange>(
  request: () => Observable<T | undefined>,
  price: number | undefined,
  options?: Omit<QueryOptions, 'refreshKey'>,
): QueryState<T> {
  const isVisible = useContext(FormVisibleContext);
  const latestPrice = useLatest(price);
  const fetchRange = useCallback(() => {
    const answers = defer(request).pipe(
      map((range) => ({
        range,
        receivedAt: Date.now(),
        wasOutside: isOutside(latestPrice.current, range),
      })),
    );
    return answers.pipe(
      expand(({ wasOutside }) =>
        wasOutside ? timer(MAX_AGE_MS).pipe(concatMap(() => answers)) : EMPTY,
      ),
    );
  }, [request, latestPrice]);

  // Each new object makes `useQuery` send the request again.
  const [refresh, setRefresh] = useState({ request, priceLeftAt: 0 });
  const [answer, loading, error] = useQuery(fetchRange, { ...options, refreshKey: refresh });

  const receivedAt = useLatest(answer?.receivedAt);
  useEffect(() => {
    const isOld = Date.now() - (receivedAt.current ?? Date.now()) > MAX_AGE_MS;
    if (isVisible && isOld) setRefresh((last) => ({ ...last }));
  }, [isVisible, receivedAt]);

  const hasPriceLeft = !answer?.wasOutside && isOutside(price, answer?.range);
  // A price near the border of the range may leave it again and again.
  const mayRefreshAt = refresh.request === request ? refresh.priceLeftAt + MAX_AGE_MS : 0;
  useEffect(() => {
    if (!isVisible || !hasPriceLeft) return undefined;
    const subscription = timer(Math.max(0, mayRefreshAt - Date.now())).subscribe(() =>
      setRefresh({ request, priceLeftAt: Date.now() }),
    );
    return () => subscription.unsubscribe();
  }, [isVisible, hasPriceLeft, mayRefreshAt, request]);

  // While the service can't be reached, the last range may be outdated.
  return [error ? undefined : answer?.range, loading, error];
}
