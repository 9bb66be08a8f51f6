import type { ExchangeOrder, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { AppState } from 'react-native';
import {
  distinct,
  distinctUntilChanged,
  EMPTY,
  filter,
  interval,
  map,
  type Observable,
  Subscription,
  startWith,
  switchMap,
} from 'rxjs';
import { botChanged } from '../events/botEvents';
import { OrderListStatus, OrderPairType } from '../types/tradeEnums';
import { BotListData } from './BotListData';
import { botOrderDataRequest } from './botOrderDataRequest';
import { logListFailure } from './logListFailure';
import { detailsRoutes } from './openBotDetails';
import type { SelectedPair } from './orderSections';
import { isBotOfList, type OrderTypeFilter, repeatsPush } from './pushedBots';
import { useReturnToPage } from './useReturnToPage';

/** The bots of one list. They are loaded again whenever the filter changes. */
export const useBotOrderData = (
  tradeApi: TradeAPIImpl,
  hasAllExchanges: boolean,
  status: OrderListStatus,
  pairScope: OrderPairType,
  { base, quote }: SelectedPair,
  isLogin: boolean,
  orderTypes: OrderTypeFilter,
): BotListData => {
  const [data] = useState(() => new BotListData());
  // A list of all pairs isn't loaded again when the user selects another pair.
  const isFiltered = pairScope !== OrderPairType.all;
  const filterBase = isFiltered ? base : undefined;
  const filterQuote = isFiltered ? quote : undefined;

  useEffect(() => {
    if (!isLogin) return;
    const pair = filterBase && filterQuote ? { base: filterBase, quote: filterQuote } : undefined;
    data.open((pageToken) =>
      botOrderDataRequest(tradeApi, hasAllExchanges, status, pair, pageToken, orderTypes),
    );
    return () => data.close();
  }, [data, tradeApi, hasAllExchanges, status, filterBase, filterQuote, isLogin, orderTypes]);

  return data;
};

/** Reloads the list when the app returns from the background. */
export const useBotOrderDataRequestByAppLocalState = (data: BotListData): void => {
  useEffect(() => {
    const subscription = AppState.addEventListener('change', (state) => {
      if (state === 'active') data.reload();
    });
    return () => subscription.remove();
  }, [data]);
};

/**
 * Names of pages on which the user changes one bot at most. After such a page, the whole list
 * needn't be reloaded.
 */
const pagesWithoutReload = new Set([
  ...detailsRoutes,
  'placed',
  'transaction',
  'parameter',
  'gridOrderDetail',
  'Share',
  'CoinMarket',
  'MarginSetting',
  'MARKET',
  'FSAOrderMarginPage',
]);

export const useBotOrderDataRequestByViewFocus = (data: BotListData): void =>
  useReturnToPage((previousRoute) => {
    if (!previousRoute || !pagesWithoutReload.has(previousRoute)) data.reload();
  });

export const useBotOrderWebSocket = (
  data: BotListData,
  orderWebsocketObserve: ((exchange: string) => Observable<ExchangeOrder>) | undefined,
  market: string,
  hasAllExchanges: boolean,
  orderTypes: OrderTypeFilter,
): void => {
  useEffect(() => {
    const subscription = orderWebsocketObserve?.(market)
      .pipe(
        // Listed bots are always updated; otherwise a card wouldn't show that its bot has stopped.
        filter(
          (order) =>
            data.lists(order) ||
            isBotOfList(order, orderTypes, hasAllExchanges ? undefined : market),
        ),
        distinctUntilChanged(repeatsPush),
      )
      .subscribe({ next: (order) => data.push(order), error: logListFailure });
    return () => subscription?.unsubscribe();
  }, [data, orderWebsocketObserve, market, hasAllExchanges, orderTypes]);
};

/**
 * Reloads the list of finished bots when another bot ends. The list is sorted by start time, so
 * that bot may belong anywhere in it.
 */
export const useReloadForEndedBots = (
  data: BotListData,
  orderWebsocketObserve: ((exchange: string) => Observable<ExchangeOrder>) | undefined,
  market: string,
  status: OrderListStatus,
): void => {
  useEffect(() => {
    if (status !== OrderListStatus.history) return undefined;
    const subscription = orderWebsocketObserve?.(market)
      .pipe(
        filter((order) => !order.isRunning && !data.lists(order)),
        distinct(({ id }) => id),
      )
      .subscribe({ next: () => data.reload(), error: logListFailure });
    return () => subscription?.unsubscribe();
  }, [data, orderWebsocketObserve, market, status]);
};

/**
 * Reloads the list when the account socket is connected again, because pushes were lost meanwhile.
 */
export const useReloadOnReconnection = (
  data: BotListData,
  orderWebsocketOpenObserve: (() => Observable<unknown>) | undefined,
): void => {
  useEffect(() => {
    const subscription = orderWebsocketOpenObserve?.().subscribe(() => data.reload());
    return () => subscription?.unsubscribe();
  }, [data, orderWebsocketOpenObserve]);
};

/** How long the list may receive no push before it is reloaded. */
const MAX_SILENCE_MS = 60_000;

/**
 * Reloads the visible list after each minute without a push: the account socket may have died
 * without a sign.
 */
export const useReloadAfterSilence = (
  data: BotListData,
  orderWebsocketObserve: ((exchange: string) => Observable<ExchangeOrder>) | undefined,
  market: string,
  isVisible: boolean,
): void => {
  useEffect(() => {
    if (!isVisible) return undefined;
    const pushes = orderWebsocketObserve?.(market) ?? EMPTY;
    const subscription = pushes
      .pipe(
        startWith(undefined),
        switchMap(() => interval(MAX_SILENCE_MS)),
      )
      .subscribe({ next: () => data.reloadUnlessLoading(), error: logListFailure });
    return () => subscription.unsubscribe();
  }, [data, orderWebsocketObserve, market, isVisible]);
};

/** Fetches a bot again after another screen has changed it. */
export const useOrderInfoFromRouteSwitch = (data: BotListData, tradeApi: TradeAPIImpl): void => {
  useEffect(() => {
    const requests = new Subscription();
    requests.add(
      botChanged.events.subscribe(({ orderId, orderType }) => {
        const details = tradeApi.getQueryGridBasicInfoObservable(orderId, orderType);
        requests.add(details && data.renew(details.pipe(map(({ gridOrder }) => gridOrder))));
      }),
    );
    return () => requests.unsubscribe();
  }, [data, tradeApi]);
};
