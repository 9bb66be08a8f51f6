import {
  type ExchangeOrder,
  ExchangeOrderStatus,
  type ManualOrderStatus,
  requestWithRetry,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { AppState } from 'react-native';
import { filter, map, type Observable } from 'rxjs';
import { orderCreated } from '../../bots/events/botEvents';
import { BotListData } from '../../bots/list/BotListData';
import { logListFailure } from '../../bots/list/logListFailure';
import type { SelectedPair } from '../../bots/list/orderSections';
import { useReturnToPage } from '../../bots/list/useReturnToPage';
import { OrderPairType, PAGESIZE } from '../../bots/types/tradeEnums';

interface ManualOrderPageQuery {
  state: ManualOrderStatus;
  /** The id of the last order on the previous page; undefined for the first page. */
  fromId?: string;
}

/** Fetches one page of a key's manual orders. Retries until the request succeeds. */
export const manualOrderDataRequest = (
  pairScope: OrderPairType,
  { base, quote }: SelectedPair,
  tradeApi: TradeAPIImpl,
  { state, fromId }: ManualOrderPageQuery,
): Observable<ExchangeOrder[]> =>
  requestWithRetry(() =>
    tradeApi.queryManualOrders({
      state,
      limit: PAGESIZE,
      includeStrategy: false,
      mustSucceed: true,
      ...(fromId && { fromId, direct: 'prev' }),
      ...(pairScope === OrderPairType.current && { symbol: { base, quote } }),
    }),
  );

const OPEN: readonly ExchangeOrderStatus[] = [
  ExchangeOrderStatus.submitted,
  ExchangeOrderStatus.canceling,
  ExchangeOrderStatus.partialFilled,
];
const FINISHED: readonly ExchangeOrderStatus[] = [
  ExchangeOrderStatus.canceled,
  ExchangeOrderStatus.closed,
  ExchangeOrderStatus.filled,
];

/**
 * Returns the manual orders that the list shows, as its only section: open or finished orders, of
 * the current pair or of all pairs. Open orders are sorted, newest first.
 */
export const getManualOrderListData = (
  queryOpen: boolean,
  pairScope: OrderPairType,
  orders: readonly ExchangeOrder[],
  { baseDisplay, quote }: Pick<SelectedPair, 'baseDisplay' | 'quote'>,
): [{ title: string; data: readonly ExchangeOrder[] }] => {
  const states = queryOpen ? OPEN : FINISHED;
  const isOfScope = (order: ExchangeOrder) =>
    pairScope === OrderPairType.all ||
    (pairScope === OrderPairType.current &&
      order.baseDisplay === baseDisplay &&
      order.quote.toUpperCase() === quote.toUpperCase());
  const data = orders.filter((order) => states.includes(order.state) && isOfScope(order));
  if (queryOpen) data.sort((one, other) => other.timestamp - one.timestamp);
  return [{ title: 'trading_placed_order', data }];
};

/**
 * Loads the orders of a list. Loads them again when another user or exchange key is active, or when
 * the list's filter changes.
 */
export const useManualOrder = (
  isLogin: boolean,
  pairScope: OrderPairType,
  { base, quote, baseDisplay }: SelectedPair,
  tradeApi: TradeAPIImpl,
  state: ManualOrderStatus,
): BotListData => {
  const [data] = useState(() => new BotListData());
  useEffect(() => {
    if (!isLogin) return undefined;
    const pair = { base, quote, baseDisplay };
    data.open((fromId) =>
      manualOrderDataRequest(pairScope, pair, tradeApi, { state, fromId }).pipe(
        map((orders) => ({
          orders,
          nextPageToken: orders.length < PAGESIZE ? null : orders.at(-1)?.id,
        })),
      ),
    );
    return () => data.close();
  }, [data, isLogin, pairScope, base, quote, baseDisplay, tradeApi, state]);
  return data;
};

/** Reloads the open orders when an order is placed elsewhere in the app. */
export const useManualOrderDataRequestByOrderOperation = (
  data: BotListData,
  queryOpen: boolean,
): void => {
  useEffect(() => {
    if (!queryOpen) return undefined;
    const subscription = orderCreated.events.subscribe(() => data.reload());
    return () => subscription.unsubscribe();
  }, [data, queryOpen]);
};

export const useManualOrderDataRequestByViewFocues = (data: BotListData): void => {
  useReturnToPage(() => data.reload());
  useEffect(() => {
    const subscription = AppState.addEventListener('change', (state) => {
      if (state === 'active') data.reload();
    });
    return () => subscription.remove();
  }, [data]);
};

export const useManualOrderWebSocket = (
  data: BotListData,
  orderWebsocketObserve: ((exchange: string) => Observable<ExchangeOrder>) | undefined,
  market: string,
  isListed: (order: ExchangeOrder) => boolean,
): void => {
  useEffect(() => {
    const subscription = orderWebsocketObserve?.(market)
      .pipe(filter(isListed))
      .subscribe({ next: (order) => data.push(order), error: logListFailure });
    return () => subscription?.unsubscribe();
  }, [data, orderWebsocketObserve, market, isListed]);
};
