import { catchError, forkJoin, map, type Observable, of } from 'rxjs';
import type { BotAdapterContext } from '../context/BotAdapterContext';
import type { ExchangeOrderType } from '../enums/tradeEnums';
import { convertOrderList } from '../orders/convertOrderList';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import type { BotRecord } from '../orders/wire/botRecord';
import type { BotListStatus } from './botPages';
import { fetchIfExchangeHasBots } from './botRequests';

interface BotCountQuery {
  status: BotListStatus;
  base?: string;
  quote?: string;
  orderType?: ExchangeOrderType;
}

interface BotOrderQueryV2 extends BotCountQuery {
  /** The number of the requested page of bots; the first page is 0. */
  pageNo?: number;
  /** The number of bots on a page. */
  pageNum?: number;
}

const PAGE_SIZE = 20;

/**
 * The filter of the older requests that list bots. They list only the bots of one key, and filter
 * by coin only when both coins are given.
 */
const filterOf = (
  { apiKey }: BotAdapterContext,
  { status, base, quote, orderType }: BotCountQuery,
  allExchanges = false,
) => ({
  exchange: allExchanges ? undefined : apiKey.market,
  status,
  ...(base && quote ? { base, quote } : {}),
  kv_order_type: orderType,
  key_id: apiKey.cloudKeyId,
});

/** Loads one page of a key's bots. A page that isn't full is the last one. */
export function getQueryAllMarketBotOrdersMoreV2(
  api: BotAdapterContext,
  query: BotOrderQueryV2,
  allExchanges = false,
): Observable<ExchangeOrder[]> {
  return fetchIfExchangeHasBots<BotRecord[]>(api, '/order/basic_infos', {
    pgno: query.pageNo ?? 0,
    pgnm: query.pageNum ?? PAGE_SIZE,
    ...filterOf(api, query, allExchanges),
  }).pipe(map((records = []) => convertOrderList(records)));
}

export function getQueryBotOrdersMoreV2(
  api: BotAdapterContext,
  query: BotOrderQueryV2,
): Observable<ExchangeOrder[]> {
  return getQueryAllMarketBotOrdersMoreV2(api, query);
}

/** One page of bots with a given status. Gives an empty page when the request fails. */
export function getQueryByStatusMarketBotOrdersMore(
  api: BotAdapterContext,
  pageNo: number | undefined,
  pageNum: number | undefined,
  status: BotListStatus,
  base?: string,
  quote?: string,
): Observable<ExchangeOrder[]> {
  const query = { pageNo, pageNum, status, base, quote };
  return getQueryAllMarketBotOrdersMoreV2(api, query).pipe(catchError(() => of([])));
}

/** The newest running bots, followed by the newest finished bots. */
export function getQueryByStatusMarketBotOrders(
  api: BotAdapterContext,
): Observable<ExchangeOrder[]> {
  const firstPage = (status: BotListStatus) =>
    getQueryByStatusMarketBotOrdersMore(api, 0, PAGE_SIZE, status);
  return forkJoin([firstPage('running'), firstPage('finished')]).pipe(
    map(([running, finished]) => [...running, ...finished]),
  );
}

export function getMarketBotOrdersCountByStatus(
  api: BotAdapterContext,
  query: BotCountQuery,
): Observable<number> {
  return fetchIfExchangeHasBots<{ total: number }>(
    api,
    '/order/order_count',
    filterOf(api, query),
  ).pipe(
    map((count) => count?.total ?? 0),
    catchError(() => of(0)),
  );
}
