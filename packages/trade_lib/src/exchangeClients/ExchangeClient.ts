import type { Observable, ObservableInput } from 'rxjs';
import type { ExchangeOrderSide, ExchangeOrderType } from '../enums/tradeEnums';
import type { OrderBook } from '../market/marketRecords';
import type { MarketRecord } from '../pairs/marketRecord';
import type { Ticker } from '../pairs/Ticker';

/*
 * The client of an exchange, and the records that all such clients share: those of the library in
 * `connector`. The clients in `rest` have other records, which `ExchangeAdapterConnector` converts.
 */

type Level = readonly [price: number, quantity: number];

export interface UnifiedOrderBook {
  bids: readonly Level[];
  asks: readonly Level[];
}

/** A ticker from an exchange's client. Not every exchange sends every value. */
export interface UnifiedTicker {
  symbol?: string;
  last?: number;
  open?: number;
  high?: number;
  low?: number;
  baseVolume?: number;
  quoteVolume?: number;
}

export interface UnifiedBalance {
  free: number;
  used: number;
  total: number;
}

export interface UnifiedOrder {
  id: string;
  type: ExchangeOrderType;
  symbol?: string;
  timestamp?: number;
  status?: string;
  filled?: number;
  side: ExchangeOrderSide;
  price?: number;
  amount?: number;
  /** The fee of the order. A plain number is ignored, because it doesn't name the fee's coin. */
  fee?: { cost?: number; currency?: string } | number | null;
  cost?: number;
  average?: number;
  remaining?: number;
}

export interface UnifiedTrade {
  id: string;
  side: ExchangeOrderSide;
  timestamp: number;
  price: number;
  amount: number;
}

/** A ticker from an exchange's own stream. Not every exchange sends every value. */
export type StreamTicker = Pick<Ticker, 'symbol' | 'base' | 'quote' | 'latest'> & Partial<Ticker>;

/**
 * An entry in a client's list of markets. The client's `precisionMode` tells in which unit its
 * `precision` is.
 */
export type UnifiedMarket = Omit<MarketRecord, 'info'> & { info?: unknown };

/**
 * Units in which clients give the precision of prices and amounts. The numbers are those of the
 * library of exchange clients.
 */
export const PrecisionMode = {
  decimals: 2,
  /** The precision is a number of significant digits. */
  digits: 3,
  /** The precision is the smallest step, such as 0.01 for two decimals. */
  step: 4,
} as const;

/** A client that sends its requests directly to one exchange. Symbols have the form "BTC/USDT". */
export interface ExchangeClient {
  has: { fetchTrades?: unknown };
  /** The unit of the markets' `precision`, a value of `PrecisionMode`; absent means `decimals`. */
  precisionMode?: number;
  fetchMarkets(): ObservableInput<UnifiedMarket[]>;
  /** Returns one order book, or a stream of complete order books. */
  fetchOrderBook(symbol: string): Promise<UnifiedOrderBook> | Observable<OrderBook>;
  fetchTicker(symbol: string): ObservableInput<UnifiedTicker>;
  /**
   * Returns the balances by coin. The record also has the keys "info", "free", "used" and "total",
   * which aren't coins.
   */
  fetchBalance(): ObservableInput<Readonly<Record<string, unknown>>>;
  createOrder(
    symbol: string,
    type: string,
    side: ExchangeOrderSide,
    amount: number | string,
    price: number | string,
  ): ObservableInput<{ id: string; data?: unknown }>;
  cancelOrder(id: string, symbol: string): ObservableInput<unknown>;
  fetchOrder(id: string): ObservableInput<UnifiedOrder>;
  fetchTrades(symbol: string): ObservableInput<UnifiedTrade[]>;
  fetchOpenOrders(symbol: string): ObservableInput<UnifiedOrder[]>;
  fetchClosedOrders(symbol: string): ObservableInput<UnifiedOrder[]>;
  // Only clients of exchanges with websockets have the following methods.
  webSocketTicker?(base: string, quote: string): Observable<StreamTicker>;
  webSocketDepth?(base: string, quote: string): Observable<OrderBook>;
  close?(): void;
}
