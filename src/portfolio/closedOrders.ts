import {
  type ClosedOrderPage,
  type ExchangeOrder,
  isRefusal,
  type Pair,
  requestWithRetry,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { catchError, concatMap, EMPTY, map, type Observable, of, startWith, toArray } from 'rxjs';
import { inBackground } from './inBackground';

const PAGE_SIZE = 1000;

const NO_ORDERS: ClosedOrderPage = { orders: [], count: 0 };

/** Fetches the page that follows `previous`, or else the first one, with the latest orders. */
function fetchPage(
  api: TradeAPIImpl,
  { base, quote }: Pair,
  previous?: ClosedOrderPage,
): Observable<ClosedOrderPage> {
  const query = {
    base,
    quote,
    orderId: previous?.oldestId,
    includeStrategy: true,
    limit: PAGE_SIZE,
    // With `mustSucceed`, a failed request throws, and no history is stored: without some of the
    // orders it would be wrong, and would stay so.
    mustSucceed: true,
  };
  return requestWithRetry(() => inBackground(() => api.queryClosedOrderPage(query)), {
    name: 'getAllOrders',
    maxRetryCount: 2,
  }).pipe(
    catchError((failure: unknown) => {
      // Some exchanges always refuse the request for closed orders: the history is built without
      // them. An exchange that only refused too many requests at once has accepted a retry before
      // this point. A later page mustn't be left out: the exchange does list its orders.
      if (isRefusal(failure) && !previous) return of(NO_ORDERS);
      throw failure;
    }),
  );
}

/** Emits the pages of a pair's closed orders, the latest first, until one reaches `start`. */
function fetchPages(
  api: TradeAPIImpl,
  pair: Pair,
  start: number,
  previous?: ClosedOrderPage,
): Observable<ClosedOrderPage> {
  return fetchPage(api, pair, previous).pipe(
    concatMap((page) => {
      const { count, oldestTimestamp = 0 } = page;
      const isFull = count >= PAGE_SIZE;
      const reachesStart = oldestTimestamp < start * 1000;
      // Without this check, an exchange that repeats its pages would be read for ever.
      const isOlder = oldestTimestamp < (previous?.oldestTimestamp ?? Infinity);
      const hasNext = isFull && !reachesStart && isOlder;
      return (hasNext ? fetchPages(api, pair, start, page) : EMPTY).pipe(startWith(page));
    }),
  );
}

/**
 * Fetches all closed orders of a pair that were placed since `start`, in seconds since 1970, and
 * some older ones. Fails if a page is missing.
 */
export const fetchClosedOrders = (
  api: TradeAPIImpl,
  pair: Pair,
  start: number,
): Observable<ExchangeOrder[]> =>
  fetchPages(api, pair, start).pipe(
    toArray(),
    map((pages) => {
      // Some exchanges begin a page with the last order of the previous one: counts it only once.
      const orders = pages.flatMap((page) => page.orders);
      return [...new Map(orders.map((order) => [order.id, order])).values()];
    }),
  );
