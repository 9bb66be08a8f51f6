import {
  type ExchangeOrder,
  getGridInnerOrder,
  requestWithRetry,
  type SafeDecimal,
  type TradeAPIImpl,
  type TransferRecord,
} from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { distinctUntilChanged, EMPTY, map, Subject, switchMap, tap } from 'rxjs';
import { useIsAppVisible } from '../../../kit/hooks/useIsAppVisible';
import { openBuyValue, releasableProfit } from './releasable';

/**
 * A grid bot, the value of its open buy orders, and the profit that it can release. `buys` and
 * `profit` are undefined until they are loaded.
 */
interface ReleaseState {
  order: ExchangeOrder;
  buys?: SafeDecimal;
  profit?: SafeDecimal;
}

/**
 * Joins the values that the releasable profit depends on into one text, to find out whether any of
 * them has changed.
 */
const comparedValues = (order: ExchangeOrder): string => {
  const grid = getGridInnerOrder(order);
  return JSON.stringify([
    grid?.latestQuoteAmount,
    grid?.quoteFeeReserve,
    grid?.baseFeeReserve,
    grid?.high,
    grid?.profitWithdrawn,
    order.exchangeGridV3Order?.quoteNeed,
  ]);
};

/** The profit that a bot can release, updated while the app is visible. */
export const useReleasableProfit = (order: ExchangeOrder, tradeApi: TradeAPIImpl) => {
  const { id, orderType } = order;
  const [state, setState] = useState<ReleaseState>({ order });
  const [refreshCount, setRefreshCount] = useState(0);
  const isVisible = useIsAppVisible();
  const [transfers] = useState(() => new Subject<readonly TransferRecord[] | null | undefined>());

  // biome-ignore lint/correctness/useExhaustiveDependencies: refreshCount restarts the requests
  useEffect(() => {
    if (!isVisible) return undefined;
    const fetchBotInfo = () => tradeApi.getQueryGridBasicInfoObservable(id, orderType) ?? EMPTY;
    const fetchOpenOrders = () => tradeApi.getQueryGridOpenOrdersObservable(id, orderType) ?? EMPTY;
    const subscription = requestWithRetry(fetchBotInfo)
      .pipe(
        map(({ gridOrder }) => gridOrder),
        tap((bot) => transfers.next(bot.transferRecord)),
        distinctUntilChanged((one, other) => comparedValues(one) === comparedValues(other)),
        switchMap((bot) =>
          requestWithRetry(fetchOpenOrders).pipe(
            map((openOrders): ReleaseState => {
              const buys = openBuyValue(openOrders);
              return { order: bot, buys, profit: releasableProfit(bot, buys) };
            }),
          ),
        ),
      )
      .subscribe(setState);
    return () => subscription.unsubscribe();
  }, [tradeApi, id, orderType, transfers, refreshCount, isVisible]);

  /**
   * Fetches the releasable profit again after a transfer. Until it is known, the user can't release
   * anything.
   */
  const refetch = () => {
    setState(({ order: bot, buys }) => ({ order: bot, buys }));
    setRefreshCount((count) => count + 1);
  };
  return { ...state, transfers, refetch };
};
