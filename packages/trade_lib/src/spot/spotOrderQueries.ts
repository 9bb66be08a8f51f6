/*
 * Loads spot orders through signed calls and turns the answers into lists. The list loaders pick
 * the V2 service or the trade RPC by the exchange of the key, then send the answer through one
 * shared step that decides between a list, an empty list and a failure. Closed orders and manual
 * orders also have their figures normalized, and manual orders are converted for display
 * afterwards. The loader of a single order stands apart: it has no empty fallback and reports each
 * problem as an error.
 */
import { catchError, map, type Observable, of } from 'rxjs';
import { numberOrZero } from '../checks/wireValues';
import type { ExchangeOperations } from '../context/AdapterContext';
import type { BotAdapterContext } from '../context/BotAdapterContext';
import { ManualOrderStatus } from '../enums/tradeEnums';
import { isQuilmo } from '../exchanges/capabilityQueries';
import { addQuery } from '../http/queryText';
import { rawQuery } from '../http/rawQuery';
import { hosts, type WholeAnswer } from '../http/serviceCalls';
import { convertToExchangeOrder } from '../orders/conversion/convertToExchangeOrder';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import type { SpotOrderRecord } from '../orders/wire/spotOrderRecord';
import type { Pair } from '../pairs/exchangeSymbols';
import { callSignedV2, fetchSigned } from '../signing/signedCalls';
import { convertManualOrders } from './manualOrders';
import { privateSpotUrl, usesV2 } from './spotRoutes';

export interface ManualOrderQuery {
  symbol?: Pair;
  limit?: number;
  /**
   * The order at which the page starts, sent as `from_id`.
   */
  fromId?: string;
  includeStrategy?: boolean;
  /**
   * Sent as given: unlike `fetchCloseOrders`, `queryManualOrders` neither lowercases it nor fills
   * in a default.
   */
  direct?: string;
  /**
   * When absent, the request carries no state filter.
   */
  state?: ManualOrderStatus;
  /** Whether to fail, instead of returning an empty list, when the orders can't be loaded. */
  mustSucceed?: boolean;
}

/**
 * Both tuples are derived from the adapter's interface, so a parameter added or moved there shows
 * up here as a type change. The loaders destructure them by position, and the two orders differ:
 * closed orders have `direct` before the manual flag.
 */
type OpenOrderQuery = Parameters<ExchangeOperations['queryCustomOpenOrdersRestApi']>;
type ClosedOrderQuery = Parameters<ExchangeOperations['queryCustomClosedOrdersRestApi']>;

/** Converts all figures of an order to numbers. */
const normalizeOrder = (record: SpotOrderRecord): SpotOrderRecord => ({
  id: record.id,
  datetime: record.datetime,
  timestamp: record.timestamp,
  lastTradeTimestamp: record.last_trade_timestamp,
  status: record.status,
  symbol: record.symbol,
  type: record.type,
  side: record.side,
  average: record.average == null ? undefined : Number(record.average),
  price: numberOrZero(record.price),
  amount: numberOrZero(record.amount),
  filled: numberOrZero(record.filled),
  remaining: numberOrZero(record.remaining),
  cost: numberOrZero(record.cost),
  trades: record.trades,
  fee: record.fee
    ? {
        type: record.fee.type,
        currency: record.fee.currency,
        rate: numberOrZero(record.fee.rate),
        cost: numberOrZero(record.fee.cost),
      }
    : null,
  info: record.info,
});

/**
 * Needs both halves: 'BTC' and 'USDT' give 'BTC/USDT', while 'BTC' alone gives undefined, as if no
 * pair was asked for.
 */
const pairOf = (base?: string, quote?: string) => (base && quote ? `${base}/${quote}` : undefined);

/** Converts the flag to a text, because `rawQuery` would leave out false. */
const strategyFlag = (include?: boolean) => (include === undefined ? undefined : String(include));

/**
 * Emits the orders of a response. If they can't be loaded, emits an empty list, or fails if
 * `mustSucceed` is set.
 */
const toOrderList = (answers: Observable<WholeAnswer<SpotOrderRecord[]>>, mustSucceed = false) =>
  answers.pipe(
    map(({ code, data }) => (code === 0 && data) || []),
    catchError((failure: unknown) => {
      // Passes the original failure on unchanged. Without the flag, a failed request looks the
      // same to the caller as an account without orders.
      if (mustSucceed) throw failure;
      return of([]);
    }),
  );

/**
 * `encodeURI` leaves the slash in 'BTC/USDT' and the query separators as they are, so it can be
 * applied to the finished URL.
 */
const getList = (api: BotAdapterContext, path: string, mustSucceed?: boolean) =>
  toOrderList(callSignedV2(api, 'GET', encodeURI(privateSpotUrl(api, path))), mustSucceed);

export function fetchCloseOrders(
  api: BotAdapterContext,
  ...[base, quote, fromId, limit, direct, isManual, includeStrategy, mustSucceed]: ClosedOrderQuery
): Observable<SpotOrderRecord[]> {
  const symbol = pairOf(base, quote);
  // A direction makes sense only relative to a starting order, so V2 gets one just when `fromId`
  // is given: id '7' with 'PREV' sends direct=prev, id '7' alone sends direct=next, and no id
  // sends neither. The manual flag reaches only the RPC, and the strategy flag only V2. For the
  // RPC, empty texts, a limit of 0 and a false flag all become undefined.
  const records = usesV2(api)
    ? getList(
        api,
        `/closed_orders/${rawQuery({
          symbol,
          limit,
          from_id: fromId,
          direct: fromId && (direct?.toLowerCase() || 'next'),
          include_strategy: strategyFlag(includeStrategy),
        })}`,
        mustSucceed,
      )
    : toOrderList(
        fetchSigned(api, '/trades/fetch_closed_orders', {
          exchange: api.apiKey.market,
          base: base || undefined,
          quote: quote || undefined,
          orderId: fromId || undefined,
          limit: limit || undefined,
          is_manual: isManual || undefined,
          direct: direct || undefined,
          symbol,
        }),
        mustSucceed,
      );
  // Runs after both branches, so callers get the same record shape from either service.
  return records.pipe(map((list) => list.map(normalizeOrder)));
}

export function fetchOpenOrders(
  api: BotAdapterContext,
  ...[base, quote, fromId, limit, isManual, includeStrategy, mustSucceed]: OpenOrderQuery
): Observable<SpotOrderRecord[]> {
  const { market } = api.apiKey;
  const symbol = pairOf(base, quote);
  if (usesV2(api)) {
    // Only the operator's own exchange sends open orders in pages. Others return all open orders of
    // a pair at once.
    const page = isQuilmo(market) && {
      limit,
      from_id: fromId,
      direct: fromId && 'prev',
      include_strategy: strategyFlag(includeStrategy),
    };
    // Spreading false adds no fields, so for other exchanges the query holds just the symbol, even
    // when the caller passed an id and a limit.
    return getList(api, `/open_orders/${rawQuery({ symbol, ...page })}`, mustSucceed);
  }
  // The RPC takes the starting id as `orderId` and gets no direction for open orders.
  return toOrderList(
    fetchSigned(api, '/trades/fetch_open_orders', {
      exchange: market,
      base: base || undefined,
      quote: quote || undefined,
      orderId: fromId || undefined,
      limit: limit || undefined,
      is_manual: isManual || undefined,
      symbol,
    }),
    mustSucceed,
  );
}

/** Loads one order of the operator's own exchange. */
export function getSpotOrder(
  api: BotAdapterContext,
  symbol: string,
  orderId: string,
): Observable<ExchangeOrder | undefined> {
  // Both checks throw during the call itself, before a stream exists, so a `catchError` on the
  // result can't handle them. The second one throws a plain string, not an `Error`.
  if (!isQuilmo(api.apiKey.market)) throw new Error('not implement');
  if (!symbol || !orderId) throw 'params is null';
  const url = `${hosts().quilmoSpotApiHost}/order/${orderId}/?symbol=${symbol}`;
  return callSignedV2<SpotOrderRecord>(api, 'GET', encodeURI(url)).pipe(
    map((answer) => {
      // Fails with the whole answer, so that the subscriber can still read its code.
      if (answer.code || !answer.data) throw answer;
      return convertToExchangeOrder(answer.data);
    }),
  );
}

/**
 * One state may stand for several server states, joined by commas: finished covers both filled and
 * canceled orders. The `Record` type demands a text for each member of the enum.
 */
const serverStates: Readonly<Record<ManualOrderStatus, string>> = {
  [ManualOrderStatus.running]: 'SUBMITTED,CONFIRMED,PARTIAL_FILLED',
  [ManualOrderStatus.finished]: 'FILLED,CANCELED',
  [ManualOrderStatus.filled]: 'FILLED',
  [ManualOrderStatus.canceled]: 'CANCELED',
};

/** Loads manual orders of the operator's own exchange, of all pairs or of one. */
export function queryManualOrders(
  api: BotAdapterContext,
  query: ManualOrderQuery,
): Observable<ExchangeOrder[]> {
  const { symbol, limit, fromId, includeStrategy, direct, state, mustSucceed } = query;
  // Fields that are undefined or false are left out of the URL, so `includeStrategy: false` sends
  // nothing here.
  const url = addQuery(`${hosts().quilmoSpotApiHost}/all_orders/`, {
    symbol: symbol && `${symbol.base}/${symbol.quote}`,
    limit,
    from_id: fromId,
    include_strategy: includeStrategy,
    direct,
    state: state !== undefined && serverStates[state],
  });
  // `addQuery` has already escaped the values, for example 'BTC%2FUSDT'. Another `encodeURI` would
  // escape the percent signs again. Normalizing must come before the conversion, because it moves
  // `last_trade_timestamp` to the field `lastTradeTimestamp`.
  return toOrderList(callSignedV2(api, 'GET', url), mustSucceed).pipe(
    map((records) => convertManualOrders(api, records.map(normalizeOrder))),
  );
}
