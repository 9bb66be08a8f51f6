import type { TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useLatest, usePages } from '@kestrelvane/trade_processors';
import { useCallback, useEffect, useMemo } from 'react';
import { EMPTY, map } from 'rxjs';

type PairsQuery = Pick<TradeAPIImpl, 'queryGridPairedCloseOrderList'>;

interface PairedOrdersOptions {
  /**
   * The number of orders that the bot has placed or filled. It changes with each trade: a list with
   * only one page is then loaded again.
   */
  orderCount: number;
  /**
   * Called when the list has been refreshed because the user pulled it down, or when that has
   * failed.
   */
  onRefreshed: (isSuccessful: boolean) => void;
}

export const usePairedOrders = (
  api: PairsQuery | undefined,
  { orderId, orderType }: { orderId: string; orderType: string },
  { orderCount, onRefreshed }: PairedOrdersOptions,
) => {
  const { pages, hasMore, isLoading, isRefreshing, reload, refresh, loadMore } = usePages(
    `${orderType}/${orderId}`,
    api &&
      ((token?: string) =>
        (api.queryGridPairedCloseOrderList(orderId, orderType, token) ?? EMPTY).pipe(
          map((response) => ({
            page: response?.pairedOrderList ?? [],
            next: response?.nextPageToken || undefined,
          })),
        )),
    { name: 'getQueryGridCloseOrdersObservable' },
  );

  // After a new trade, the list is loaded again, but only if it has a single page. Users refresh a
  // longer list themselves.
  const hasAllTrades = pages?.length === 1 && !hasMore && !isLoading;
  // biome-ignore lint/correctness/useExhaustiveDependencies: only a new trade reloads the list
  useEffect(() => {
    if (hasAllTrades) reload();
  }, [orderCount]);

  const latestOnRefreshed = useLatest(onRefreshed);
  return {
    pairs: useMemo(() => pages?.flat(), [pages]),
    isLoading,
    isRefreshing,
    refresh: useCallback(
      () => refresh((isSuccessful) => latestOnRefreshed.current(isSuccessful)),
      [refresh, latestOnRefreshed],
    ),
    loadMore,
  };
};
