/*
 * Gives each exchange operation two possible routes: the key's local adapter or a shared service
 * function that takes `api`. The choice rests on an optional call followed by `??`: without an
 * adapter the call yields undefined and the right side runs. Once an adapter has returned an
 * Observable, the service route is out. An error that it throws or emits is not caught here, so a
 * failed local request is not repeated through the operator. The order queries check their pair
 * before either route is taken.
 */
import { type Observable, throttleTime } from 'rxjs';
import * as balances from '../account/balances';
import { checkPermissionFirst, checkPermissionNotFirst } from '../account/permissionChecks';
import type { BalanceItem, FullBalance } from '../balances/FullBalance';
import { type BotCancelParams, cancelStrategyOrder } from '../bots/botOperations';
import type { ExchangeOperations } from '../context/AdapterContext';
import type { BotAdapterContext } from '../context/BotAdapterContext';
import { isQuilmo } from '../exchanges/capabilityQueries';
import type { OrderBook } from '../market/marketRecords';
import { getOrderBookDataFromKVServerObservable } from '../market/orderBook';
import * as publicTrades from '../market/publicTrades';
import type { CreateOrderRequest, CreateOrderResult } from '../orders/CreateOrderRequest';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import type { SpotOrderRecord } from '../orders/wire/spotOrderRecord';
import type { MarketRecord } from '../pairs/marketRecord';
import type { PublicTrade } from '../pairs/PublicTrade';
import { isQuilmoProduct } from '../registry/isQuilmoProduct';
import * as spotOrderQueries from '../spot/spotOrderQueries';
import * as spotOrders from '../spot/spotOrders';
import { fetchMarkets } from '../spot/spotRoutes';

// Most functions of this file send requests directly to the exchange if the key has a local adapter.
// Without one, requests go to the operator's trade services, or to the wallet service for balances
// on the operator's own exchange. `getDepthData`, the first check of a key and the cancelling of
// bots always use the operator's services.

export const createMarketOrder = (
  api: BotAdapterContext,
  request: CreateOrderRequest,
): Observable<CreateOrderResult> =>
  api.baseExchangeAdapterImpl?.createMarketOrder(request) ??
  spotOrders.createMarketOrder(api, request);

/**
 * The service call is evaluated only when there is no adapter, so one call never starts the same
 * order on both routes. Keep that property when changing the fallback: retrying on the other route
 * after an error could place an order twice.
 */
export const createCustomOrder = (
  api: BotAdapterContext,
  request: CreateOrderRequest,
): Observable<CreateOrderResult> =>
  api.baseExchangeAdapterImpl?.createCustomOrder(request) ??
  spotOrders.createCustomOrder(api, request);

export const cancelCustomOrder = (
  api: BotAdapterContext,
  order: ExchangeOrder,
): Observable<string> =>
  api.baseExchangeAdapterImpl?.cancelCustomOrder(order) ?? spotOrders.cancelCustomOrder(api, order);

/** Cancels a manual order or a bot: each has a service of its own. */
export function cancelOrder(
  api: BotAdapterContext,
  order: ExchangeOrder,
  params?: BotCancelParams | null,
): Observable<string | undefined> {
  // Only 'market' and 'limit' mark a manual order; whatever else `orderType` holds is passed on as
  // a bot's type. A manual order travels whole and `params` is ignored, while a bot is cancelled
  // by its id, type and `params`.
  const { id, orderType } = order;
  return orderType === 'market' || orderType === 'limit'
    ? cancelCustomOrder(api, order)
    : cancelStrategyOrder(id, orderType, params);
}

/**
 * Throws when orders of all pairs are requested from any exchange but the operator's own: there,
 * the trade services list only the orders of one pair.
 */
function checkPair({ apiKey }: BotAdapterContext, base?: string, quote?: string): void {
  // Half a pair counts as no pair: base 'BTC' without a quote throws too, unless the key belongs
  // to the operator's exchange. The error is thrown during the call itself, not through the
  // Observable.
  if (!(base && quote) && !isQuilmo(apiKey.market)) {
    throw new Error('cannot support query without symbol!');
  }
}

/**
 * Taking the argument lists from `ExchangeOperations` keeps these functions callable with the same
 * arguments as the adapter methods.
 */
type OpenOrderQuery = Parameters<ExchangeOperations['queryCustomOpenOrdersRestApi']>;
type ClosedOrderQuery = Parameters<ExchangeOperations['queryCustomClosedOrdersRestApi']>;

export function fetchOpenOrders(
  api: BotAdapterContext,
  ...query: OpenOrderQuery
): Observable<SpotOrderRecord[]> {
  const [base, quote] = query;
  // The check stands before the choice of route, so it also binds keys with a local adapter. That
  // adapter then gets just the pair, while the service function gets the whole query.
  checkPair(api, base, quote);
  return (
    api.baseExchangeAdapterImpl?.queryCustomOpenOrdersRestApi(base, quote) ??
    spotOrderQueries.fetchOpenOrders(api, ...query)
  );
}

export function fetchCloseOrders(
  api: BotAdapterContext,
  ...query: ClosedOrderQuery
): Observable<SpotOrderRecord[]> {
  const [base, quote] = query;
  checkPair(api, base, quote);
  return (
    api.baseExchangeAdapterImpl?.queryCustomClosedOrdersRestApi(base, quote) ??
    spotOrderQueries.fetchCloseOrders(api, ...query)
  );
}

export const getExchangeSymbolsObservable = (api: BotAdapterContext): Observable<MarketRecord[]> =>
  api.baseExchangeAdapterImpl?.getExchangeSymbolsObservable() ?? fetchMarkets(api);

export const getTrades = (
  api: BotAdapterContext,
  base: string,
  quote: string,
): Observable<PublicTrade[]> =>
  api.baseExchangeAdapterImpl?.getTrades(base, quote) ?? publicTrades.getTrades(api, base, quote);

/**
 * The order of preference is local adapter, wallet, trade services. `fetchFullBalance` ranks the
 * first two differently.
 */
export const fetchBalances = (api: BotAdapterContext): Observable<BalanceItem[]> =>
  api.baseExchangeAdapterImpl?.getBalancesOnce() ??
  api.assetAPIImpl?.fetchMergeBalance() ??
  balances.fetchBalances(api);

export function fetchFullBalance(
  api: BotAdapterContext,
  balanceType?: string,
): Observable<FullBalance> {
  const { assetAPIImpl: wallet, baseExchangeAdapterImpl: local } = api;
  // In the operator's own product the wallet goes before a local adapter. Elsewhere the wallet is
  // passed over, even if the key has one.
  if (wallet && isQuilmoProduct()) return wallet.fetchFullBalance(balanceType);
  return local?.fetchFullBalance(balanceType) ?? balances.fetchFullBalance(api);
}

export function checkPermissionImpl(
  api: BotAdapterContext,
  isFirstUse: boolean,
): Observable<string | undefined> {
  if (isFirstUse) return checkPermissionFirst(api);
  // `isFirstUse` can only be false here, hence the literal.
  return api.baseExchangeAdapterImpl?.checkPermissionImpl(false) ?? checkPermissionNotFirst(api);
}

const DEPTH_INTERVAL_MS = 1000;

export function getDepthData(
  api: BotAdapterContext,
  base: string,
  quote: string,
): Observable<OrderBook> {
  // This is checked before any subscription exists, so callers need a try block around the call,
  // and what they catch is a plain string.
  if (!api.tradeExchangeInfo.webSocket.supportOrderBook) {
    throw `${api.apiKey.market} not depth webSocket`;
  }
  // With its default settings `throttleTime` lets the first book through and drops the others
  // until the interval ends, without sending the last dropped one later. Of books at 0, 400, 900
  // and 1100 ms, those at 0 and 1100 get through.
  return getOrderBookDataFromKVServerObservable(api, base, quote).pipe(
    throttleTime(DEPTH_INTERVAL_MS),
  );
}
