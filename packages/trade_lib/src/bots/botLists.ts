/*
 * Defines how the lists and counts of a user's bots are asked for, and what shape the answers
 * have. The queries follow two ways of paging: by a token that comes with the previous page, whose
 * answer is a BotOrderPage, or by page number, whose answer is a bare array of orders. Several
 * queries are derived from one another, so a field added to a base type appears in the derived
 * ones too.
 */
import type { Observable } from 'rxjs';
import { notWritten } from '../api/notWritten';
import type { ExchangeOrderType } from '../enums/tradeEnums';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import type { BotAdapterContext } from './BotAdapterContext';

type Pair = { base: string; quote: string };
export type BotListStatus = 'running' | 'finished';

export interface BotOrderPage {
  orders: ExchangeOrder[];
  /** Null or absent on the last page. */
  nextPageToken?: string | null;
}

/** Whatever is left out doesn't narrow the list. */
export interface BotOrderQuery {
  /**
   * Absent means both running and finished bots, unlike in BotCountQuery, where a status is
   * required.
   */
  status?: BotListStatus;
  exchange?: string;
  /**
   * Base and quote come together or not at all here, while the queries built on Partial<Pair>
   * accept either one alone.
   */
  pair?: Pair;
  /**
   * Accepts null, so a page's nextPageToken fits without conversion. The compiler therefore won't
   * stop a caller from going on after the last page; check the token first.
   */
  pageToken?: string | null;
  orderTypes?: readonly ExchangeOrderType[];
  copyType?: string;
}

/**
 * Takes one order type in place of the list; the other filters and the token are the same.
 */
export interface BotOrderQueryV3 extends Omit<BotOrderQuery, 'orderTypes'> {
  orderType?: ExchangeOrderType;
}

/**
 * The only query here that can name a key.
 */
export interface SLProOrderQuery extends Partial<Pair> {
  keyId?: string;
  exchange?: string;
  status?: BotListStatus;
  pageToken?: string | null;
}

export interface BotCountQuery extends Partial<Pair> {
  status: BotListStatus;
  orderType?: ExchangeOrderType;
}

/**
 * Adds paging by number to the filters of a count, so the same status, type and pair can serve for
 * both.
 */
export interface BotOrderQueryV2 extends BotCountQuery {
  /** From 0. */
  pageNo?: number;
  pageNum?: number;
}

/**
 * One entry of a count by type, as opposed to getMarketBotOrdersCountByStatus, whose result is a
 * single number.
 */
export interface BotTypeCount {
  orderType: ExchangeOrderType;
  count: number;
}

export const queryAllBotOrdersV4: (
  api: BotAdapterContext,
  query: BotOrderQuery,
) => Observable<BotOrderPage> = notWritten;
export const getQueryAllMarketBotOrdersMoreV3: (
  api: BotAdapterContext,
  query: BotOrderQueryV3,
) => Observable<BotOrderPage> = notWritten;
export const querySLProOrderList: (
  api: BotAdapterContext,
  query: SLProOrderQuery,
) => Observable<BotOrderPage> = notWritten;
export const queryBotOrderCount: (api: BotAdapterContext) => Observable<BotTypeCount[]> =
  notWritten;
/**
 * Takes its filters as separate arguments: the page values may be undefined but must be passed,
 * because the required status follows them.
 */
export const getQueryByStatusMarketBotOrdersMore: (
  api: BotAdapterContext,
  pageNo: number | undefined,
  pageSize: number | undefined,
  status: BotListStatus,
  base?: string,
  quote?: string,
) => Observable<ExchangeOrder[]> = notWritten;
export const getQueryBotOrdersMoreV2: (
  api: BotAdapterContext,
  query: BotOrderQueryV2,
) => Observable<ExchangeOrder[]> = notWritten;
/**
 * The flag for all exchanges is an argument of its own, since BotOrderQueryV2 has no field for an
 * exchange.
 */
export const getQueryAllMarketBotOrdersMoreV2: (
  api: BotAdapterContext,
  query: BotOrderQueryV2,
  allExchanges?: boolean,
) => Observable<ExchangeOrder[]> = notWritten;
export const getMarketBotOrdersCountByStatus: (
  api: BotAdapterContext,
  query: BotCountQuery,
) => Observable<number> = notWritten;
export const getQueryByStatusMarketBotOrders: (
  api: BotAdapterContext,
) => Observable<ExchangeOrder[]> = notWritten;
