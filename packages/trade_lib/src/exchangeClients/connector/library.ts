import * as ccxt from 'ccxt';
import type {
  UnifiedBalance,
  UnifiedMarket,
  UnifiedOrder,
  UnifiedTicker,
  UnifiedTrade,
} from '../ExchangeClient';

/*
 * The only file that imports the library of exchange clients. The library has several megabytes, so
 * all files of this folder are loaded later, by `loadExchangeClients`.
 */

/** A record as the exchange sent it. */
export type Row = Readonly<Record<string, unknown>>;

export interface LibraryConfig {
  apiKey?: string;
  secret?: string;
  password?: string;
  uid?: string;
  [setting: string]: unknown;
}

export interface LibraryMarket extends UnifiedMarket {
  id?: string;
  baseId?: string;
  quoteId?: string;
  taker?: number;
  maker?: number;
}

export interface LibraryOrder extends UnifiedOrder {
  datetime?: string;
  lastTradeTimestamp?: number;
  info?: unknown;
}

export interface LibraryTicker extends UnifiedTicker {
  timestamp?: number;
  datetime?: string;
  close?: number;
  bid?: number;
  ask?: number;
  change?: number;
  percentage?: unknown;
  info?: unknown;
}

export interface LibraryTrade extends UnifiedTrade {
  symbol?: string;
  datetime?: string;
  order?: unknown;
  type?: string;
  cost?: number;
  fee?: unknown;
  info?: unknown;
}

export interface LibraryBook {
  bids: [price: number, quantity: number][];
  asks: [price: number, quantity: number][];
}

export interface SignedRequest {
  url: string;
  method: string;
  body?: string;
  headers?: Record<string, string>;
}

/** The members of the library's base class that the classes of this folder use. */
export interface LibraryExchange {
  readonly id: string;
  apiKey: string;
  secret: string;
  password?: string;
  options: Record<string, unknown>;
  urls: Record<string, unknown>;
  headers: Record<string, string>;
  has: Record<string, unknown>;
  fees: { trading?: object };
  enableRateLimit: boolean;
  /** A value of `PrecisionMode`: the unit of a market's `precision`. */
  precisionMode: number;
  markets_by_id?: Record<string, LibraryMarket[]>;
  currencies: Record<string, { id: string; code: string }>;
  currencies_by_id?: Record<string, { id: string; code: string }>;
  marketsLoading?: Promise<unknown>;

  describe(): Record<string, unknown>;
  deepExtend<T extends object>(...records: (object | undefined)[]): T;

  loadMarkets(reload?: boolean, params?: object): Promise<Record<string, LibraryMarket>>;
  setMarkets(markets: LibraryMarket[]): Record<string, LibraryMarket>;
  market(symbol: string): LibraryMarket;
  marketId(symbol: string): string;
  commonCurrencyCode(code: string): string;

  fetchMarkets(params?: object): Promise<LibraryMarket[]>;
  fetchTicker(symbol: string, params?: object): Promise<LibraryTicker>;
  fetchOrderBook(symbol: string, limit?: number, params?: object): Promise<LibraryBook>;
  fetchTrades(
    symbol: string,
    since?: number,
    limit?: number,
    params?: object,
  ): Promise<LibraryTrade[]>;
  fetchBalance(params?: object): Promise<Record<string, unknown>>;
  createOrder(
    symbol: string,
    type: string,
    side: string,
    amount: number | string,
    price?: number | string,
    params?: object,
  ): Promise<{ id: string; info?: unknown }>;
  cancelOrder(id: string, symbol?: string, params?: object): Promise<unknown>;
  fetchOrder(id: string, symbol?: string, params?: object): Promise<LibraryOrder>;
  fetchOrders(
    symbol?: string,
    since?: number,
    limit?: number,
    params?: object,
  ): Promise<LibraryOrder[]>;
  fetchOpenOrders(
    symbol?: string,
    since?: number,
    limit?: number,
    params?: object,
  ): Promise<LibraryOrder[]>;
  fetchClosedOrders(
    symbol?: string,
    since?: number,
    limit?: number,
    params?: object,
  ): Promise<LibraryOrder[]>;

  parseOrder(order: Row, market?: LibraryMarket): LibraryOrder;
  /** Reads a list of orders. Leaves out those whose `symbol` isn't that of the given market. */
  parseOrders(
    orders: unknown,
    market?: LibraryMarket,
    since?: number,
    limit?: number,
  ): LibraryOrder[];
  parseOrderStatus(status?: string): string | undefined;
  parseTrade(trade: Row, market?: LibraryMarket): LibraryTrade;
  /** Reads a list of trades. Leaves out those whose `symbol` isn't that of the given market. */
  parseTrades(
    trades: unknown,
    market?: LibraryMarket,
    since?: number,
    limit?: number,
  ): LibraryTrade[];
  parseTicker(ticker: Row, market?: LibraryMarket): LibraryTicker;
  parseOHLCV(candle: Row): unknown[];
  parseOHLCVs(
    candles: unknown,
    market?: LibraryMarket,
    timeframe?: string,
    since?: number,
    limit?: number,
  ): unknown[][];
  parseOrderBook(
    book: unknown,
    symbol?: string,
    timestamp?: number,
    bidsKey?: string,
    asksKey?: string,
    priceKey?: string | number,
    amountKey?: string | number,
  ): LibraryBook;
  safeBalance(balances: Record<string, unknown>): Record<string, UnifiedBalance>;
  filterByArray<T>(rows: T[], key: string, values?: readonly string[]): Record<string, T>;

  safeString(record: unknown, key: string, otherwise?: string): string | undefined;
  safeFloat(record: unknown, key: string, otherwise?: number): number | undefined;
  safeInteger(record: unknown, key: string, otherwise?: number): number | undefined;
  iso8601(time?: number): string | undefined;
  ymdhms(time: number, infix?: string): string;
  uuid22(): string;
  uuid16(): string;
  milliseconds(): number;
  nonce(): number;
  urlencode(record: object): string;
  /** Checks whether the client has a key. If not, throws, or returns false if `fails` is false. */
  checkRequiredCredentials(fails?: boolean): boolean;
  checkAddress(address: string): string;

  sign(path: string, api?: unknown, method?: string, params?: object): SignedRequest;
  request(
    path: string,
    api?: unknown,
    method?: string,
    params?: object,
    config?: object,
  ): Promise<unknown>;
  fetch2(
    path: string,
    api?: unknown,
    method?: string,
    params?: object,
    config?: object,
  ): Promise<unknown>;
  handleErrors(
    status: number,
    reason: string,
    url: string,
    method: string,
    headers: unknown,
    body: string,
    ...rest: unknown[]
  ): unknown;
}

export type LibraryClass = new (config?: LibraryConfig) => LibraryExchange;

type LibraryFailure = new (message: string) => Error;

// In the library's own types, nearly every value may be absent, and every setting is `any`. The
// interfaces above describe what the exchanges really send.
const library = ccxt as unknown as Record<string, LibraryClass | undefined>;

export const { Exchange } = ccxt as unknown as { Exchange: LibraryClass };

/** Finds a class by the library's own name, if the library still has the exchange. */
export const libraryClass = (name: string): LibraryClass | undefined => library[name];

export const {
  AuthenticationError,
  BadResponse,
  DDoSProtection,
  ExchangeError,
  ExchangeNotAvailable,
  InsufficientFunds,
  InvalidOrder,
  OrderNotFound,
}: Record<
  | 'AuthenticationError'
  | 'BadResponse'
  | 'DDoSProtection'
  | 'ExchangeError'
  | 'ExchangeNotAvailable'
  | 'InsufficientFunds'
  | 'InvalidOrder'
  | 'OrderNotFound',
  LibraryFailure
> = ccxt;
