import type { Observable, ObservableInput } from 'rxjs';
import type { ExchangeOrderSide, ExchangeOrderType } from '../enums/tradeEnums';
import type { OrderBook } from '../market/marketRecords';
import type { SpotOrderRecord } from '../orders/wire/spotOrderRecord';
import type { MarketRecord } from '../pairs/marketRecord';
import type { Ticker } from '../pairs/Ticker';

type Level = readonly [price: number, quantity: number];

export interface ClientOrderBook {
  bids: readonly Level[];
  asks: readonly Level[];
}

export interface ClientTicker {
  symbol: string;
  last: number;
  open: number;
  high: number;
  low: number;
  baseVolume: number;
  quoteVolume: number;
}

export interface ClientBalance {
  free: number;
  used: number;
  total: number;
}

export interface ClientOrder {
  id: string;
  type: ExchangeOrderType;
  symbol: string;
  timestamp: number;
  status: string;
  filled: number;
  side: ExchangeOrderSide;
  price: number;
  amount: number;
  fee?: { cost?: number; currency?: string } | null;
}

export interface ClientTrade {
  id: string;
  side: ExchangeOrderSide;
  timestamp: number;
  price: number;
  amount: number;
}

/** A client that talks to one exchange itself. It names pairs "BTC/USDT". */
export interface ExchangeClient {
  has: { fetchTrades?: unknown };
  fetchMarkets(): ObservableInput<MarketRecord[]>;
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
  fetchOpenOrders(symbol: string): ObservableInput<SpotOrderRecord[]>;
  fetchClosedOrders(symbol: string): ObservableInput<SpotOrderRecord[]>;
  // Only where the exchange has websockets:
  webSocketTicker?(base: string, quote: string): Observable<Ticker>;
  webSocketDepth?(base: string, quote: string): Observable<OrderBook>;
  close?(): void;
}
