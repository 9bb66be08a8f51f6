/*
 * Loads two things around a user's bots: the profits that can be taken out of them, and the
 * leverages that pairs allow. The profits are requested anew for each call and renamed from the
 * service's fields to the app's. The leverages go through the data cache, which holds them per key
 * and refreshes them by a request that is repeated on failure.
 */
import { map, type Observable } from 'rxjs';
import type { AdapterState } from '../context/AdapterContext';
import { get } from '../http/plainRequests';
import { requestWithRetry } from '../http/requestWithRetry';
import { hosts } from '../http/serviceCalls';
import { EXPIRED_TYPE, getDataWithCache } from '../storage/dataCache';
import { fetchBotServiceAnswer } from './botRequests';

export interface ReleasableProfit {
  orderId: string;
  orderType: string;
  base: string;
  quote: string;
  maxAmount: number | string;
  symbol: string;
  withdrawCurrency: string;
}

interface ReleasableProfitRecord {
  kv_order_id: string;
  kv_order_type: string;
  base: string;
  quote: string;
  max_amount: number | string;
  symbol: string;
  withdraw_currency: string;
}

/** The leverages that each pair allows, by the pair's name: "BTC_USDT". */
export type LeverageConfig = Record<string, { leverage_ratios: number[] }>;

/**
 * An answer without data gives an empty list. The amount is passed on as it came, a number or a
 * text, so callers must convert it before calculating.
 */
export function getAllReleaseProfit(): Observable<ReleasableProfit[]> {
  return fetchBotServiceAnswer<ReleasableProfitRecord[]>(
    '/orders/statistical/extractable_profit/',
  ).pipe(
    map(({ data }) =>
      (data ?? []).map((row) => ({
        orderId: row.kv_order_id,
        orderType: row.kv_order_type,
        base: row.base,
        quote: row.quote,
        maxAmount: row.max_amount,
        symbol: row.symbol,
        withdrawCurrency: row.withdraw_currency,
      })),
    ),
  );
}

/**
 * The leverages that each pair allows: emits first the cached table, then the latest one. Retries
 * until the service answers.
 */
export function queryLeverageSupportedConfig({ apiKey }: AdapterState): Observable<LeverageConfig> {
  // Makes HTTP caches check with the server before they reuse a stored answer. Otherwise the
  // refresh could bring back an old table.
  const headers = { 'Cache-Control': 'max-age=0' };
  return getDataWithCache({
    keyId: apiKey.cloudKeyId,
    dataKey: 'leverage_pair_supported_config',
    expireTime: EXPIRED_TYPE.NEVER,
    // The request is wrapped in functions, so nothing is built until the cache asks for a refresh,
    // and a retry can make a new request.
    refresh: () =>
      requestWithRetry(() =>
        get<LeverageConfig>(
          `${hosts().TRADE_HOST}/order/pair_config`,
          { exchange: apiKey.market },
          headers,
        ),
      ),
  });
}
