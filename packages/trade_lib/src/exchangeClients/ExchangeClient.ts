import type { Observable, ObservableInput } from 'rxjs';
import type { ExchangeOrderSide, ExchangeOrderType } from '../enums/tradeEnums';
import type { OrderBook } from '../market/marketRecords';
import type { MarketRecord } from '../pairs/marketRecord';
import type { Ticker } from '../pairs/Ticker';

type Level = readonly [price: number, quantity: number];

export interface ClientOrderBook {
  bids: readonly Level[];
  asks: readonly Level[];
}

/** Not every exchange sends every figure. */
export interface ClientTicker {
  symbol?: string | undefined;
  last?: number | undefined;
  open?: number | undefined;
  high?: number | undefined;
  low?: number | undefined;
  baseVolume?: number | undefined;
  quoteVolume?: number | undefined;
}

export interface ClientBalance {
  free: number;
  used: number;
  total: number;
}

export interface ClientOrder {
  id: string;
  type: ExchangeOrderType;
  symbol?: string | undefined;
  timestamp?: number | undefined;
  status?: string | undefined;
  filled?: number | undefined;
  side: ExchangeOrderSide;
  price?: number | undefined;
  amount?: number | undefined;
  /** A plain number says nothing about its coin, and counts as none. */
  fee?: { cost?: number | undefined; currency?: string | undefined } | number | null | undefined;
  cost?: number | undefined;
  average?: number | undefined;
  remaining?: number | undefined;
}

export interface ClientTrade {
  id: string;
  side: ExchangeOrderSide;
  timestamp: number;
  price: number;
  amount: number;
}

/** What an exchange's own ticker stream tells: not every exchange sends every figure. */
export type StreamTicker = Pick<Ticker, 'symbol' | 'base' | 'quote' | 'latest'> & Partial<Ticker>;

/** A market whose `precision` counts as the client's `precisionMode` says. */
export type ClientMarket = Omit<MarketRecord, 'info'> & { info?: unknown };

/** As the library of exchange clients numbers them. */
export const PrecisionMode = {
  /** A count of decimals. */
  decimals: 2,
  /** A count of digits that matter, wherever the point stands. */
  digits: 3,
  /** The smallest step: 0.01 for two decimals. */
  step: 4,
} as const;

/** A client that talks to one exchange itself. It names pairs "BTC/USDT". */
export interface ExchangeClient {
  has: { fetchTrades?: unknown };
  /** Absent: decimals. */
  precisionMode?: number;
  fetchMarkets(): ObservableInput<ClientMarket[]>;
  /** Once, or as a stream of finished books. */
  fetchOrderBook(symbol: string): Promise<ClientOrderBook> | Observable<OrderBook>;
  fetchTicker(symbol: string): ObservableInput<ClientTicker>;
  /** By coin, beside "info", "free", "used" and "total". */
  fetchBalance(): ObservableInput<Readonly<Record<string, unknown>>>;
  createOrder(
    symbol: string,
    type: string,
    side: ExchangeOrderSide,
    amount: number | string,
    price: number | string,
  ): ObservableInput<{ id: string; data?: unknown }>;
  cancelOrder(id: string, symbol: string): ObservableInput<unknown>;
  fetchOrder(id: string): ObservableInput<ClientOrder>;
  fetchTrades(symbol: string): ObservableInput<ClientTrade[]>;
  fetchOpenOrders(symbol: string): ObservableInput<ClientOrder[]>;
  fetchClosedOrders(symbol: string): ObservableInput<ClientOrder[]>;
  // Only where the exchange has websockets:
  webSocketTicker?(base: string, quote: string): Observable<StreamTicker>;
  webSocketDepth?(base: string, quote: string): Observable<OrderBook>;
  close?(): void;
}
