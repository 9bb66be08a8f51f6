import type { ExchangeOrder, ExchangeOrderType, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { AppState, DeviceEventEmitter } from 'react-native';
import { filter, map, type Observable, Subscription } from 'rxjs';
import { refreshOrderInfoFromRouteSwitch } from '../types/orderCardEnums';
import { type OrderListStatus, OrderPairType } from '../types/tradeEnums';
import { BotListData } from './BotListData';
import { botOrderDataRequest } from './botOrderDataRequest';
import { logListFailure } from './logListFailure';
import type { SelectedPair } from './orderSections';
import { isBotOfList, type OrderTypeFilter, repeatsPush } from './pushedBots';
import { useReturnToPage } from './useReturnToPage';

/** The data of one list, loaded anew whenever the list asks for other bots. */
export const useBotOrderData = (
  tradeApi: TradeAPIImpl,
  isHaveMarketIcon: boolean,
  status: OrderListStatus,
  pairScope: OrderPairType,
  { base, quote }: SelectedPair,
  isLogin: boolean,
  orderTypes: OrderTypeFilter,
): BotListData => {
  const [data] = useState(() => new BotListData());
  // A list of all pairs stays when the user selects another one.
  const isNarrowed = pairScope !== OrderPairType.all;
  const askedBase = isNarrowed ? base : undefined;
  const askedQuote = isNarrowed ? quote : undefined;

  useEffect(() => {
    if (!isLogin) return;
    const pair = askedBase && askedQuote ? { base: askedBase, quote: askedQuote } : undefined;
    data.open((pageToken) =>
      botOrderDataRequest(tradeApi, isHaveMarketIcon, status, pair, pageToken, orderTypes),
    );
    return () => data.close();
  }, [data, tradeApi, isHaveMarketIcon, status, askedBase, askedQuote, isLogin, orderTypes]);

  return data;
};

/** Catches up with what has happened while the app was in the background. */
export const useBotOrderDataRequestByAppLocalState = (data: BotListData): void => {
  useEffect(() => {
    const subscription = AppState.addEventListener('change', (state) => {
      if (state === 'active') data.reload();
    });
    return () => subscription.remove();
  }, [data]);
};

/** Returning from these pages doesn't reload the list. */
const lookedAtFromList = new Set([
  'placed',
  'transaction',
  'parameter',
  'gridOrderDetail',
  'gridProDetail',
  'Share',
  'CoinMarket',
  'dcaOrderDetail',
  'twapOrderDetail',
  'MarginSetting',
  'MARKET',
  'FSAOrderDetail',
  'FSAOrderMarginPage',
  'SmartRebalanceDetail',
]);

export const useBotOrderDataRequestByViewFocus = (data: BotListData): void =>
  useReturnToPage((previousRoute) => {
    if (!previousRoute || !lookedAtFromList.has(previousRoute)) data.reload();
  });

/** Keeps the list in step with the pushes of the account socket. */
export const useBotOrderWebSocket = (
  data: BotListData,
  orderWebsocketObserve: ((exchange: string) => Observable<ExchangeOrder>) | undefined,
  market: string,
  isHaveMarketIcon: boolean,
  orderTypes: OrderTypeFilter,
): void => {
  useEffect(() => {
    let last: ExchangeOrder | undefined;
    const pushes = orderWebsocketObserve?.(market)
      .pipe(
        // Whatever is listed is kept up to date: a card that stands still would hide a stop.
        filter(
          (order) =>
            data.lists(order) ||
            isBotOfList(order, orderTypes, isHaveMarketIcon ? undefined : market),
        ),
        filter((order) => !repeatsPush(last, order)),
      )
      .subscribe({
        next: (order) => {
          last = order;
          data.push(order);
        },
        error: logListFailure,
      });
    return () => pushes?.unsubscribe();
  }, [data, orderWebsocketObserve, market, isHaveMarketIcon, orderTypes]);
};

/** What the socket would have pushed while it was away is lost, and has to be asked for. */
export const useReloadOnReconnection = (
  data: BotListData,
  orderWebsocketOpenObserve: (() => Observable<unknown>) | undefined,
): void => {
  useEffect(() => {
    const openings = orderWebsocketOpenObserve?.().subscribe(() => data.reload());
    return () => openings?.unsubscribe();
  }, [data, orderWebsocketOpenObserve]);
};

interface ChangedBot {
  orderId: string;
  orderType: ExchangeOrderType;
}

/** Asks for a bot again that another screen has changed. */
export const useOrderInfoFromRouteSwitch = (data: BotListData, tradeApi: TradeAPIImpl): void => {
  useEffect(() => {
    const requests = new Subscription();
    const listener = DeviceEventEmitter.addListener(
      refreshOrderInfoFromRouteSwitch,
      ({ orderId, orderType }: ChangedBot) => {
        const details = tradeApi.getQueryGridBasicInfoObservable(orderId, orderType);
        requests.add(details && data.renew(details.pipe(map(({ gridOrder }) => gridOrder))));
      },
    );
    return () => {
      listener.remove();
      requests.unsubscribe();
    };
  }, [data, tradeApi]);
};
