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

/** A bot and its open buys, as they stood together; without what nobody has told yet. */
interface Standing {
  order: ExchangeOrder;
  buys?: SafeDecimal;
  profit?: SafeDecimal;
}

const countsOf = (order: ExchangeOrder): string => {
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

/** What a bot can release, kept up to date while the calling sheet is seen. */
export const useReleasableProfit = (order: ExchangeOrder, tradeApi: TradeAPIImpl) => {
  const { id, orderType } = order;
  const [standing, setStanding] = useState<Standing>({ order });
  const [round, setRound] = useState(0);
  const isInFront = useIsAppVisible();
  const [transfers] = useState(() => new Subject<readonly TransferRecord[] | null | undefined>());

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new round asks for everything anew
  useEffect(() => {
    if (!isInFront) return undefined;
    const askBot = () => tradeApi.getQueryGridBasicInfoObservable(id, orderType) ?? EMPTY;
    const askOrders = () => tradeApi.getQueryGridOpenOrdersObservable(id, orderType) ?? EMPTY;
    const polling = requestWithRetry(askBot)
      .pipe(
        map(({ gridOrder }) => gridOrder),
        tap((bot) => transfers.next(bot.transferRecord)),
        distinctUntilChanged((one, other) => countsOf(one) === countsOf(other)),
        switchMap((bot) =>
          requestWithRetry(askOrders).pipe(
            map((openOrders): Standing => {
              const buys = openBuyValue(openOrders);
              return { order: bot, buys, profit: releasableProfit(bot, buys) };
            }),
          ),
        ),
      )
      .subscribe(setStanding);
    return () => polling.unsubscribe();
  }, [tradeApi, id, orderType, transfers, round, isInFront]);

  /** After a transfer the figures are old: nothing can be released until new ones are there. */
  const forget = () => {
    setStanding(({ order: bot, buys }) => ({ order: bot, buys }));
    setRound((last) => last + 1);
  };
  return { ...standing, transfers, forget };
};
