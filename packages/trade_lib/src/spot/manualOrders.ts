import { exhaustMap, map, type Observable, retry, switchMap, timer } from 'rxjs';
import type { AdapterContext, AdapterState } from '../context/AdapterContext';
import { getSymbol } from '../market/symbolQueries';
import { querySymbolTickerPrice } from '../market/tickerIndex';
import { SafeDecimal } from '../numbers/SafeDecimal';
import { tryConvertOrder } from '../orders/convertOrderList';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import type { SpotOrderRecord } from '../orders/wire/spotOrderRecord';
import { parseDisplay, TransferToSymbol } from '../pairs/display';

export interface CustomOrderQuery {
  base?: string;
  quote?: string;
  /** The id of the order after which the page starts. */
  orderId?: string;
  limit?: number;
  is_manual?: boolean;
  includeStrategy?: boolean;
  /** Whether to fail, instead of returning an empty page, when the orders can't be loaded. */
  mustSucceed?: boolean;
}

const POLL_MS = 5000;
const PAGE_POLL_MS = 8000;
const RETRY_DELAY_MS = 5000;

/** Converts limit and market orders. Other types belong to bots and are left out. */
export function convertManualOrders(
  api: AdapterState,
  records: readonly SpotOrderRecord[],
): ExchangeOrder[] {
  return records
    .filter(({ type }) => type === 'limit' || type === 'market')
    .flatMap((record) => {
      const { base, quote } = TransferToSymbol(String(record.symbol));
      const { market } = api.apiKey;
      const { futureTag } = api.tradeExchangeInfo;
      // The exchange's pairs may not be loaded yet.
      const names = getSymbol(api, base, quote) ?? parseDisplay(base, quote, market, futureTag);
      return tryConvertOrder(record, names) ?? [];
    });
}

function fetchOpenRecords(
  api: AdapterContext,
  query: CustomOrderQuery,
): Observable<SpotOrderRecord[]> {
  return api.queryCustomOpenOrdersRestApi(
    query.base,
    query.quote,
    query.orderId,
    query.limit,
    query.is_manual,
    query.includeStrategy,
    query.mustSucceed,
  );
}

function fetchClosedRecords(
  api: AdapterContext,
  query: CustomOrderQuery,
): Observable<SpotOrderRecord[]> {
  return api.queryCustomClosedOrdersRestApi(
    query.base,
    query.quote,
    query.orderId,
    query.limit,
    'PREV',
    query.is_manual,
    query.includeStrategy,
    query.mustSucceed,
  );
}

function _convertOrderObservable(
  api: AdapterContext,
  query: CustomOrderQuery,
  isOpen: boolean,
): Observable<ExchangeOrder[]> {
  const fetched = isOpen ? fetchOpenRecords(api, query) : fetchClosedRecords(api, query);
  return fetched.pipe(map((records) => convertManualOrders(api, records)));
}

export interface ClosedOrderPage {
  orders: readonly ExchangeOrder[];
  /**
   * The id of the oldest order that the exchange sent: the next page starts after it. `orders` may
   * leave this order out because of its type. Absent when the exchange sent no orders.
   */
  oldestId?: string;
  /** When this order was placed, in milliseconds since 1970. */
  oldestTimestamp?: number;
}

/** Loads one page of finished orders, and tells where the next page begins. */
export const queryClosedOrderPage = (
  api: AdapterContext,
  query: CustomOrderQuery,
): Observable<ClosedOrderPage> =>
  fetchClosedRecords(api, query).pipe(
    map((records) => {
      const oldest = [...records].sort((a, b) => b.timestamp - a.timestamp).at(-1);
      return {
        orders: convertManualOrders(api, records),
        oldestId: oldest?.id,
        oldestTimestamp: oldest?.timestamp,
      };
    }),
  );

/** Polls the orders of a pair. Drops a response that arrives after the next request was sent. */
const getQueryCustomOrderObservable = (
  api: AdapterContext,
  query: CustomOrderQuery,
  isOpen: boolean,
): Observable<ExchangeOrder[]> =>
  timer(0, POLL_MS).pipe(
    switchMap(() => _convertOrderObservable(api, query, isOpen)),
    retry({ delay: RETRY_DELAY_MS }),
  );

/** Adds the price change since the order was filled, unless it was never filled. */
function withPriceChange(order: ExchangeOrder, latest: number): ExchangeOrder {
  const { exchangeCustomOrder: custom } = order;
  if (!custom?.avgDealPrice) return order;
  const { avgDealPrice } = custom;
  const priceChange = new SafeDecimal(latest).sub(avgDealPrice).div(avgDealPrice).toNumber();
  return { ...order, exchangeCustomOrder: { ...custom, priceChange } };
}

/**
 * Polls the open or the closed orders of a pair. Closed orders also tell how far the price has
 * moved since they were filled.
 */
export function queryCustomOrders(
  api: AdapterContext,
  base: string,
  quote: string,
  isOpen: boolean,
  orderId?: string,
  limit?: number,
  is_manual?: boolean,
): Observable<ExchangeOrder[]> {
  const query = { base, quote, orderId, limit, is_manual };
  const lists = getQueryCustomOrderObservable(api, query, isOpen);
  if (isOpen) return lists;
  return lists.pipe(
    switchMap((orders) =>
      orders.length === 0
        ? [orders]
        : querySymbolTickerPrice(api, base, quote).pipe(
            map((ticker) => {
              const latest = ticker?.latest;
              return latest ? orders.map((order) => withPriceChange(order, latest)) : orders;
            }),
          ),
    ),
    retry({ delay: RETRY_DELAY_MS }),
  );
}

/**
 * Loads one page of orders, once or again and again. Sends no new request while a response is
 * awaited.
 */
export function queryCustomOrderPage(
  api: AdapterContext,
  query: CustomOrderQuery,
  isOpen: boolean,
  keepPolling: boolean,
): Observable<ExchangeOrder[]> {
  if (!keepPolling) return _convertOrderObservable(api, query, isOpen);
  return timer(0, PAGE_POLL_MS).pipe(
    exhaustMap(() => _convertOrderObservable(api, query, isOpen)),
    retry({ delay: RETRY_DELAY_MS }),
  );
}
