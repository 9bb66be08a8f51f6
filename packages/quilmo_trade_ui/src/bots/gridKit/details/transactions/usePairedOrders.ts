import { type GridPairedOrder, requestWithRetry, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useCallback, useEffect, useRef, useState } from 'react';
import { EMPTY, take } from 'rxjs';

type PairsQuery = Pick<TradeAPIImpl, 'queryGridPairedCloseOrderList'>;

interface PageWish {
  /** Absent for the first page. */
  token?: string;
  /** The user has pulled the list down, and wants to hear how it went. */
  isPulled: boolean;
}

const RETRIES = 4;

/** Loads a bot's paired trades page by page. A new request cancels the one before. */
export const usePairedOrders = (
  api: PairsQuery | undefined,
  orderId: string,
  orderType: string,
  /** Another number means that the bot has traded. */
  tradeCount: number,
  onPulled: (isRefreshed: boolean) => void,
) => {
  const [pairs, setPairs] = useState<readonly GridPairedOrder[]>();
  const [wish, setWish] = useState<PageWish>({ isPulled: false });
  const [isLoading, setLoading] = useState(true);
  const nextToken = useRef<string | null>(undefined);
  const report = useRef(onPulled);
  report.current = onPulled;
  const hasPairs = useRef(false);
  hasPairs.current = pairs !== undefined;

  useEffect(() => {
    if (!api) {
      setLoading(false);
      return;
    }
    const { token, isPulled } = wish;
    const end = (isDone: boolean) => {
      setLoading(false);
      if (isPulled) report.current(isDone);
    };
    // A list that is only kept up to date shows no spinner.
    setLoading(!hasPairs.current || isPulled || token !== undefined);
    const asking = requestWithRetry(
      () => api.queryGridPairedCloseOrderList(orderId, orderType, token) ?? EMPTY,
      {
        name: 'getQueryGridCloseOrdersObservable',
        // Who has pulled the list down is told how it went. A page that is missing goes on loading.
        maxRetryCount: isPulled ? RETRIES : 0,
      },
    )
      .pipe(take(1))
      .subscribe({
        next: (page) => {
          const loaded = page?.pairedOrderList ?? [];
          nextToken.current = page?.nextPageToken;
          setPairs((before = []) => (token ? [...before, ...loaded] : loaded));
          end(true);
        },
        error: () => {
          end(false);
          // Nobody can say that a bot has no trades before the service has answered.
          if (!hasPairs.current) setWish({ isPulled: false });
        },
      });
    return () => asking.unsubscribe();
  }, [api, orderId, orderType, wish]);

  // A young bot's list is held whole, and stays so. A longer one waits for the user's pull.
  const isWhole = pairs && !isLoading && !wish.token && !nextToken.current;
  // biome-ignore lint/correctness/useExhaustiveDependencies: only a trade asks again
  useEffect(() => {
    if (isWhole) setWish({ isPulled: false });
  }, [tradeCount]);

  const refresh = useCallback(() => setWish({ isPulled: true }), []);
  const loadMore = useCallback(() => {
    if (!isLoading && nextToken.current) setWish({ token: nextToken.current, isPulled: false });
  }, [isLoading]);
  return { pairs, isLoading, isRefreshing: isLoading && wish.isPulled, refresh, loadMore };
};
