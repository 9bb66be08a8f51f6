/*
 * Loads what a detail view of one grid bot shows and keeps it up to date: the bot with its order
 * counts, its open orders and its paired closed orders. The exported `getQuery...` functions wrap
 * a single request in `poll`, which repeats it. They all watch the same `stopRefreshGridDetail`
 * flag of the adapter state, so setting it ends every poll of that adapter at its next tick.
 * `poll` catches no errors, so a request that fails ends its stream.
 */
import { exhaustMap, interval, map, type Observable, startWith, takeWhile } from 'rxjs';
import { numberOrZero, type WireNumber } from '../checks/wireValues';
import type { AdapterState } from '../context/AdapterContext';
import { ExchangeOrderStatus } from '../enums/tradeEnums';
import { hosts } from '../http/serviceCalls';
import { getAsUser } from '../http/userRequests';
import { convertToExchangeOrder } from '../orders/conversion/convertToExchangeOrder';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import type { BotRecord } from '../orders/wire/botRecord';
import {
  type BotExchangeOrderRecord,
  convertBotExchangeOrder,
  displayOf,
} from './convertBotExchangeOrder';
import { type GridPairedOrder, getQueryGridCloseOrdersOnce } from './pairedOrders';

export interface GridBasicInfo {
  gridOrder: ExchangeOrder;
  openOrdersCount: number;
  closeOrdersCount: number;
}

/**
 * These two counters stand on the record itself and are read for bots other than `grid` and `ig`,
 * whose counters are in `kv_order_data`.
 */
type BotDetails = BotRecord & {
  exchange_open_orders_count?: WireNumber;
  placed_exchange_order_count?: WireNumber;
};

const POLL_INTERVAL_MS = 5000;

/**
 * Sends the request at once and then every five seconds, until `stopRefreshGridDetail` is set.
 * Skips a poll while the previous request is running. A request that is running when the polling
 * stops still delivers its answer.
 */
const poll = <T>(api: AdapterState, query: () => Observable<T>): Observable<T> =>
  interval(POLL_INTERVAL_MS).pipe(
    takeWhile(() => !api.stopRefreshGridDetail),
    startWith(0),
    exhaustMap(query),
  );

/**
 * Without `list` the address is that of the bot itself, such as `/orders/grid/7/`. A list name
 * must bring its own trailing slash.
 */
const botUrl = (orderType: string, orderId: string, list = '') =>
  `${hosts().TRADE_HOST}/orders/${orderType}/${orderId}/${list}`;

/**
 * The two groups of bots store different counters, so the missing one is found by subtraction. A
 * `grid` with 50 orders, 30 of them closed, has 50 - 30 = 20 open. Another type with 50 placed and
 * 20 open has 50 - 20 = 30 closed.
 */
function countOrders(bot: BotDetails): Omit<GridBasicInfo, 'gridOrder'> {
  if (bot.kv_order_type === 'grid' || bot.kv_order_type === 'ig') {
    const { exchange_order_count, closed_exchange_order_count } = bot.kv_order_data;
    const closed = numberOrZero(closed_exchange_order_count);
    return {
      openOrdersCount: numberOrZero(exchange_order_count) - closed,
      closeOrdersCount: closed,
    };
  }
  const open = numberOrZero(bot.exchange_open_orders_count);
  return {
    openOrdersCount: open,
    closeOrdersCount: numberOrZero(bot.placed_exchange_order_count) - open,
  };
}

/**
 * Sends one request, without polling. `getQueryGridBasicInfoObservable` repeats it.
 */
export const queryGridOrderBasicByIdWithRestApi = (
  orderId: string,
  orderType: string,
): Observable<GridBasicInfo> =>
  getAsUser<BotDetails>(botUrl(orderType, orderId)).pipe(
    map((bot) => {
      const gridOrder = convertToExchangeOrder(bot);
      // Thrown inside `map`, this becomes an error of the observable. The thrown value is a plain
      // string, so handlers can't read a `message` from it.
      if (!gridOrder) throw `bot ${orderId} has no details`;
      return { gridOrder, ...countOrders(bot) };
    }),
  );

/** Converts an open order of a grid. Leaves out the fees, because an open order has none yet. */
function convertOpenOrder(api: AdapterState, record: BotExchangeOrderRecord): ExchangeOrder {
  // Only `order` lacks the fee fields; `displayOf` and `originOrderData` still get the whole
  // record.
  const { fee, fee_coin, fee_in_quote, fee_income_cost, fee_income_coin, ...order } = record;
  return {
    ...convertBotExchangeOrder(order, displayOf(api, record), ExchangeOrderStatus.submitted),
    originOrderData: record,
  };
}

const queryOpenOrders = (
  api: AdapterState,
  orderId: string,
  orderType: string,
): Observable<ExchangeOrder[]> =>
  getAsUser<BotExchangeOrderRecord[]>(botUrl(orderType, orderId, 'open_exchange_orders/')).pipe(
    map((records) => records.map((record) => convertOpenOrder(api, record))),
  );

/**
 * The first request is sent even if the stop flag is already set, because the flag is read only on
 * later ticks; the stream then ends after five seconds.
 */
export const getQueryGridBasicInfoObservable = (
  api: AdapterState,
  orderId: string,
  orderType: string,
): Observable<GridBasicInfo> =>
  poll(api, () => queryGridOrderBasicByIdWithRestApi(orderId, orderType));

/**
 * Each poll loads the whole list again, so an order that has been filled disappears simply by
 * being absent from the next answer.
 */
export const getQueryGridOpenOrdersObservable = (
  api: AdapterState,
  orderId: string,
  orderType: string,
): Observable<ExchangeOrder[]> => poll(api, () => queryOpenOrders(api, orderId, orderType));

/**
 * `limit` applies to every poll anew, so an answer is a complete list and not an addition to the
 * previous one.
 */
export const getQueryGridCloseOrdersObservable = (
  api: AdapterState,
  orderId: string,
  limit: number,
  orderType?: string,
): Observable<GridPairedOrder[]> =>
  poll(api, () => getQueryGridCloseOrdersOnce(api, orderId, limit, orderType));
