/*
 * Reads the user's bots from the bot service page by page and converts the records to the
 * library's orders. The list queries differ in their path and in how they name the bot type, but
 * share the conversion of the answer. To read a whole list, a caller passes the `nextPageToken` of
 * each page as the `pageToken` of the next query until it is null. A separate query gives only the
 * number of bots by type.
 */
import { map, type Observable } from 'rxjs';
import type { ExchangeOrderType } from '../enums/tradeEnums';
import { convertOrderList } from '../orders/convertOrderList';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import type { BotRecord } from '../orders/wire/botRecord';
import type { Pair } from '../pairs/exchangeSymbols';
import { fetchFromBotService } from './botRequests';

export type BotListStatus = 'running' | 'finished';

export interface BotOrderPage {
  orders: ExchangeOrder[];
  /** The token with which the next page of bots is requested; null or absent on the last page. */
  nextPageToken?: string | null;
}

/** The filter of a list of bots. A field that is left out doesn't restrict the list. */
export interface BotOrderQuery {
  status?: BotListStatus;
  exchange?: string;
  pair?: Pair;
  pageToken?: string | null;
  orderTypes?: readonly ExchangeOrderType[];
  copyType?: string;
}

interface BotOrderQueryV3 extends Omit<BotOrderQuery, 'orderTypes'> {
  orderType?: ExchangeOrderType;
}

interface SLProOrderQuery {
  keyId?: string;
  exchange?: string;
  status?: BotListStatus;
  pageToken?: string | null;
  base?: string;
  quote?: string;
}

export interface BotTypeCount {
  orderType: ExchangeOrderType;
  count: number;
}

interface PageAnswer {
  /** The bots on this page of the list; may be absent or null for a user without bots. */
  results?: BotRecord[] | null;
  next_page_token?: string | null;
}

/**
 * An empty token becomes null too, so callers have one sign for the last page. The number of
 * orders is no such sign: the conversion leaves out unreadable records, so a page may hold fewer
 * orders than the service sent.
 */
const toPage = ({ results, next_page_token }: PageAnswer): BotOrderPage => ({
  orders: convertOrderList(results ?? []),
  nextPageToken: next_page_token || null,
});

/**
 * Needs no checks for absent fields, because `withQuery` drops parameters that are undefined, null
 * or empty.
 */
const filterOf = (query: Omit<BotOrderQuery, 'orderTypes'>) => ({
  exchange: query.exchange,
  status: query.status,
  page_token: query.pageToken,
  base: query.pair?.base,
  quote: query.pair?.quote,
  copy_type: query.copyType,
});

/**
 * Accepts several types in one request: `['aip', 'twap']` is joined to "aip,twap". An empty array
 * is joined to an empty text, which is dropped, so it asks for bots of all types rather than for
 * none.
 */
export function queryAllBotOrdersV4(query: BotOrderQuery): Observable<BotOrderPage> {
  return fetchFromBotService<PageAnswer>('/orders/v2/', {
    kv_order_types: query.orderTypes?.join(','),
    ...filterOf(query),
  }).pipe(map(toPage));
}

/**
 * Takes one type at most, and names it in the path instead of a parameter: "aip" gives
 * `/orders/aip/`.
 */
export function getQueryAllMarketBotOrdersMoreV3(query: BotOrderQueryV3): Observable<BotOrderPage> {
  const path = query.orderType ? `/orders/${query.orderType}/` : '/orders/';
  return fetchFromBotService<PageAnswer>(path, filterOf(query)).pipe(map(toPage));
}

/**
 * The coins are sent only as a pair; a base without a quote, or the reverse, doesn't restrict the
 * list.
 */
export function querySLProOrderList(query: SLProOrderQuery): Observable<BotOrderPage> {
  const { keyId, exchange, status, pageToken, base, quote } = query;
  return fetchFromBotService<PageAnswer>('/orders/stop_limit_pro/', {
    key_id: keyId,
    exchange,
    status,
    page_token: pageToken,
    ...(base && quote ? { base, quote } : {}),
  }).pipe(map(toPage));
}

export function queryBotOrderCount(): Observable<BotTypeCount[]> {
  type Entry = { kv_order_type: ExchangeOrderType; num: number };
  return fetchFromBotService<Entry[]>('/orders/statistical/quantity/').pipe(
    map((entries) =>
      entries.map(({ kv_order_type, num }) => ({ orderType: kv_order_type, count: num })),
    ),
  );
}
