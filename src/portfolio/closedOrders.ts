import {
  type ClosedOrderPage,
  type ExchangeOrder,
  isRefusal,
  type Pair,
  requestWithRetry,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import {
  catchError,
  concatMap,
  EMPTY,
  map,
  type Observable,
  of,
  startWith,
  take,
  toArray,
} from 'rxjs';
import { inBackground } from '../device/requestTurns';

/** Exchanges that allow fewer orders in a page send shorter pages. */
const PAGE_SIZE = 1000;

/**
 * How many pages of a pair are read. Without a limit, an account with very many orders on an
 * exchange with short pages would be read until the user closes the app, and never get a history.
 */
const MAX_PAGES = 200;

const NO_ORDERS: ClosedOrderPage = { orders: [] };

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
    // An exchange may refuse further pages for a while after too many requests. Asks for older ones
    // again for half a minute: hours that are stored without their orders stay wrong.
    maxRetryCount: previous ? 7 : 2,
  }).pipe(
    catchError((failure: unknown) => {
      // Some exchanges refuse older orders, or all of them: the history is built from those that
      // came. An exchange that only refused too many requests at once has accepted a retry before
      // this point.
      if (isRefusal(failure)) return of(NO_ORDERS);
      throw failure;
    }),
  );
}

/** Whether older orders since `start` may follow after `page`. */
function mayHaveNext(page: ClosedOrderPage, start: number, previous?: ClosedOrderPage): boolean {
  const { oldestId, oldestTimestamp } = page;
  const isEmpty = oldestTimestamp === undefined;
  if (isEmpty || oldestTimestamp < start * 1000) return false;
  // An exchange that repeats its pages would otherwise be read again and again.
  const { oldestTimestamp: previousTimestamp = Infinity } = previous ?? {};
  return oldestTimestamp <= previousTimestamp && oldestId !== previous?.oldestId;
}

/** Emits the pages of a pair's closed orders, the latest first, until one reaches `start`. */
const fetchPages = (
  api: TradeAPIImpl,
  pair: Pair,
  start: number,
  previous?: ClosedOrderPage,
): Observable<ClosedOrderPage> =>
  fetchPage(api, pair, previous).pipe(
    concatMap((page) =>
      (mayHaveNext(page, start, previous) ? fetchPages(api, pair, start, page) : EMPTY).pipe(
        startWith(page),
      ),
    ),
  );

/**
 * Fetches all closed orders of a pair that were placed since `start`, in seconds since 1970, and
 * some older ones. Fails if a page gets lost.
 */
export const fetchClosedOrders = (
  api: TradeAPIImpl,
  pair: Pair,
  start: number,
): Observable<ExchangeOrder[]> =>
  fetchPages(api, pair, start).pipe(
    take(MAX_PAGES),
    toArray(),
    map((pages) => {
      // Some exchanges begin a page with the last order of the previous one: counts it only once.
      const orders = pages.flatMap((page) => page.orders);
      return [...new Map(orders.map((order) => [order.id, order])).values()];
    }),
  );
