import { type GridPairedOrder, requestWithRetry, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useCallback, useEffect, useRef, useState } from 'react';
import { EMPTY, take } from 'rxjs';

type PairsQuery = Pick<TradeAPIImpl, 'queryGridPairedCloseOrderList'>;

interface PageRequest {
  /** The service's name for the page that is requested. Undefined for the first page. */
  token?: string;
  /**
   * Whether the user has pulled the list down to refresh it. A message then says whether that
   * succeeded.
   */
  isPulled: boolean;
}

interface PairedOrdersOptions {
  /**
   * The number of trades that the bot has made. When it changes, a list with only one page is
   * loaded again.
   */
  tradeCount: number;
  /**
   * Called when the list has been refreshed because the user pulled it down, or when that has
   * failed.
   */
  onRefreshed: (isSuccessful: boolean) => void;
}

const RETRIES = 4;

/** Loads the trades of a bot page by page. A new request cancels the one before. */
export const usePairedOrders = (
  api: PairsQuery | undefined,
  { orderId, orderType }: { orderId: string; orderType: string },
  { tradeCount, onRefreshed }: PairedOrdersOptions,
) => {
  const [pairs, setPairs] = useState<readonly GridPairedOrder[]>();
  const [request, setRequest] = useState<PageRequest>({ isPulled: false });
  const reload = useCallback(() => setRequest({ isPulled: false }), []);
  const [isLoading, setLoading] = useState(true);
  const nextToken = useRef<string | null>(undefined);
  const onRefreshedRef = useRef(onRefreshed);
  onRefreshedRef.current = onRefreshed;
  const hasPairs = useRef(false);
  hasPairs.current = pairs !== undefined;

  useEffect(() => {
    if (!api) {
      setLoading(false);
      return;
    }
    const { token, isPulled } = request;
    const finish = (isSuccessful: boolean) => {
      setLoading(false);
      if (isPulled) onRefreshedRef.current(isSuccessful);
    };
    // Shows no spinner when the list is loaded again after a new trade.
    setLoading(!hasPairs.current || isPulled || token !== undefined);
    const subscription = requestWithRetry(
      () => api.queryGridPairedCloseOrderList(orderId, orderType, token) ?? EMPTY,
      {
        name: 'getQueryGridCloseOrdersObservable',
        // If the user has pulled the list down, the request fails after some retries, and a message
        // says so. All other requests are repeated until they succeed.
        maxRetryCount: isPulled ? RETRIES : 0,
      },
    )
      .pipe(take(1))
      .subscribe({
        next: (page) => {
          const loaded = page?.pairedOrderList ?? [];
          nextToken.current = page?.nextPageToken;
          setPairs((before = []) => (token ? [...before, ...loaded] : loaded));
          finish(true);
        },
        error: () => {
          finish(false);
          // Loads the first page again if it has failed. Without it, the list can't even say that
          // there are no trades.
          if (!hasPairs.current) reload();
        },
      });
    return () => subscription.unsubscribe();
  }, [api, orderId, orderType, request, reload]);

  // After a new trade, the list is loaded again, but only if it has a single page. Users refresh a
  // longer list themselves.
  const hasAllTrades = pairs && !isLoading && !request.token && !nextToken.current;
  // biome-ignore lint/correctness/useExhaustiveDependencies: only a new trade reloads the list
  useEffect(() => {
    if (hasAllTrades) reload();
  }, [tradeCount]);

  const refresh = useCallback(() => setRequest({ isPulled: true }), []);
  const loadMore = useCallback(() => {
    if (!isLoading && nextToken.current) setRequest({ token: nextToken.current, isPulled: false });
  }, [isLoading]);
  return { pairs, isLoading, isRefreshing: isLoading && request.isPulled, refresh, loadMore };
};
