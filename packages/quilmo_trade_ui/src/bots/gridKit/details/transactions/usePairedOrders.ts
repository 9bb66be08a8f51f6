import { type GridPairedOrder, requestWithRetry, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useCallback, useEffect, useRef, useState } from 'react';
import { EMPTY, take } from 'rxjs';

type PairsQuery = Pick<TradeAPIImpl, 'queryGridPairedCloseOrderList'>;

interface PageRequest {
  /** The service's token for the next page; absent for the first page. */
  token?: string;
  /**
   * Whether the user has requested the page by pulling the list down. A message then shows the
   * result.
   */
  isPulled: boolean;
}

interface PairedOrdersOptions {
  /**
   * The number of trades that the bot has made. A list of a single page is loaded again when this
   * number changes.
   */
  tradeCount: number;
  /** Called when a refresh by the user has ended. */
  onRefreshed: (isSuccessful: boolean) => void;
}

const RETRIES = 4;

/** Loads a bot's paired trades page by page. A new request cancels the one before. */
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
    // Reloading the list after a trade shows no spinner.
    setLoading(!hasPairs.current || isPulled || token !== undefined);
    const subscription = requestWithRetry(
      () => api.queryGridPairedCloseOrderList(orderId, orderType, token) ?? EMPTY,
      {
        name: 'getQueryGridCloseOrdersObservable',
        // A refresh by the user fails after some retries, with a message. Other requests retry
        // forever.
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
          // If the first page fails, it is loaded again: without an answer, the list can't say that
          // the bot has no trades.
          if (!hasPairs.current) reload();
        },
      });
    return () => subscription.unsubscribe();
  }, [api, orderId, orderType, request, reload]);

  // When all trades fit on one page, a new trade reloads it. A longer list waits for a refresh by
  // the user.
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
