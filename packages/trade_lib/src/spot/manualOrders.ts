import { exhaustMap, map, type Observable, retry, switchMap, timer } from 'rxjs';
import type { AdapterContext, AdapterState } from '../context/AdapterContext';
import { getSymbol } from '../market/symbolQueries';
import { querySymbolTickerPrice } from '../market/tickerIndex';
import { SafeDecimal } from '../numbers/SafeDecimal';
import { tryConvertOrder } from '../orders/convertOrderList';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import type { SpotOrderRecord } from '../orders/wire/spotOrderRecord';
import { TransferToSymbol } from '../pairs/display';

export interface CustomOrderQuery {
  base?: string;
  quote?: string;
  /** The order that the page begins behind. */
  orderId?: string;
  limit?: number;
  is_manual?: boolean;
  includeStrategy?: boolean;
  /** Fails, in place of an empty page, when the orders can't be had. */
  mustSucceed?: boolean;
}

const POLL_MS = 5000;
const PAGE_POLL_MS = 8000;
const RETRY_DELAY_MS = 5000;

/** The limit and market orders among these records; bots' orders of other types stay out. */
export function convertManualOrders(
  api: AdapterState,
  records: readonly SpotOrderRecord[],
): ExchangeOrder[] {
  return records
    .filter(({ type }) => type === 'limit' || type === 'market')
    .flatMap((record) => {
      const { base, quote } = TransferToSymbol(String(record.symbol));
      return tryConvertOrder(record, getSymbol(api, base, quote)) ?? [];
    });
}

function fetchRecords(
  api: AdapterContext,
  query: CustomOrderQuery,
  isOpen: boolean,
): Observable<SpotOrderRecord[]> {
  const { base, quote, orderId, limit, is_manual: isManual, includeStrategy, mustSucceed } = query;
  return isOpen
    ? api.queryCustomOpenOrdersRestApi(
        base,
        quote,
        orderId,
        limit,
        isManual,
        includeStrategy,
        mustSucceed,
      )
    : api.queryCustomClosedOrdersRestApi(
        base,
        quote,
        orderId,
        limit,
        'PREV',
        isManual,
        includeStrategy,
        mustSucceed,
      );
}

const _convertOrderObservable = (
  api: AdapterContext,
  query: CustomOrderQuery,
  isOpen: boolean,
): Observable<ExchangeOrder[]> =>
  fetchRecords(api, query, isOpen).pipe(map((records) => convertManualOrders(api, records)));

export interface ClosedOrderPage {
  orders: readonly ExchangeOrder[];
  /**
   * The next page follows this one, which may be of a kind that `orders` leaves out. Absent when
   * the exchange has sent nothing.
   */
  oldestId?: string | undefined;
}

/** One page of finished orders, and where the next one begins. */
export const queryClosedOrderPage = (
  api: AdapterContext,
  query: CustomOrderQuery,
): Observable<ClosedOrderPage> =>
  fetchRecords(api, query, false).pipe(
    map((records) => {
      const newestFirst = [...records].sort((one, other) => other.timestamp - one.timestamp);
      return { orders: convertManualOrders(api, records), oldestId: newestFirst.at(-1)?.id };
    }),
  );

/** Again and again; an answer slower than the next tick is dropped. */
const getQueryCustomOrderObservable = (
  api: AdapterContext,
  query: CustomOrderQuery,
  isOpen: boolean,
): Observable<ExchangeOrder[]> =>
  timer(0, POLL_MS).pipe(
    switchMap(() => _convertOrderObservable(api, query, isOpen)),
    retry({ delay: RETRY_DELAY_MS }),
  );

/** An order that was never filled has no price to compare with. */
function withPriceChange(order: ExchangeOrder, latest: number): ExchangeOrder {
  const { exchangeCustomOrder: custom } = order;
  if (!custom?.avgDealPrice) return order;
  const { avgDealPrice } = custom;
  const priceChange = new SafeDecimal(latest).sub(avgDealPrice).div(avgDealPrice).toNumber();
  return { ...order, exchangeCustomOrder: { ...custom, priceChange } };
}

/** The orders of a pair, kept up to date; closed ones tell how the price has moved since. */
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

/** One page of orders, once or again and again; a tick during a slow answer is left out. */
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
