import type { Observable } from 'rxjs';
import type { ExchangeOrderSide } from '../../enums/tradeEnums';

/*
 * The common interface and records of the clients of six smaller exchanges. Amounts are plain
 * numbers.
 */

export interface ClientApiKey {
  apiKey: string;
  secretKey: string;
}

export interface TradePair {
  base: string;
  quote: string;
  /**
   * How many decimals prices and amounts of this pair may have; absent if the exchange doesn't
   * tell.
   */
  price_decimal?: number;
  amount_decimal?: number;
}

export interface LatestTrade {
  isBuy?: boolean;
  price: number;
}

/**
 * The best prices of the order book. On a side without orders, the price is 0, NaN or absent,
 * depending on the exchange.
 */
export interface LatestDepth {
  bidPrice: number;
  askPrice: number;
}

export interface CurrencyBalance {
  currency: string;
  amount: number;
  available: number;
  frozen: number;
}

export type OrderDataStatus =
  'waiting' | 'traded-part' | 'traded' | 'canceled' | 'failed' | 'pending';

export interface OrderData {
  id?: string | number;
  base?: string;
  quote?: string;
  operation?: ExchangeOrderSide;
  type?: string;
  quantity?: number;
  price?: number;
  filled_amount?: number;
  filled_value?: number;
  fee?: number;
  /** An `OrderDataStatus`, but `CoinPark` passes on states that it doesn't know in lower case. */
  status?: string;
}

export interface NewOrderData {
  base: string;
  quote: string;
  operation: string;
  type: string;
  quantity: number;
  price: number;
}

export interface ProviderError {
  status: 'other' | 'freqLimit' | 'insufficientBalance';
  code?: number | string;
  message?: string;
  /** The exchange's response, or the error, that this record describes. */
  object?: unknown;
}

export interface TradeDataProvider {
  validApiKey(): Observable<unknown>;
  queryAllTradePairs(): Observable<TradePair[] | null>;
  queryLatestTrade(pair: TradePair): Observable<LatestTrade>;
  queryLatestDepth(pair: TradePair): Observable<LatestDepth>;
  queryBalances(): Observable<CurrencyBalance[]>;
  /** Returns the new order's id. An order whose response was lost is never sent again. */
  commitOrder(order: NewOrderData): Observable<string | undefined>;
  /** May complete without a value when `ids` is empty. */
  queryOrdersById(
    ids: readonly string[],
    base: string,
    quote: string,
  ): Observable<(OrderData | undefined)[]>;
  cancelOrderById(id: string, base: string, quote: string): Observable<unknown>;
  clearPendingOrders(base: string, quote: string): Observable<boolean>;
  /** Whether two keys of this exchange can belong to two different accounts. */
  supportMultiAccount(): boolean;
  /** The fees of the orders, in the quote currency. */
  getConsumedFee(orders: readonly OrderData[]): number;
}
