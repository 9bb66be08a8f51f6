import { toSymbol } from '../pairs/exchangeSymbols';
import type { Ticker } from '../pairs/Ticker';

/** The channels of the market stream. */
export const DataType = {
  ticker: 'tickers.price',
  /**
   * The ticker of the selected pair. Only the app uses this channel: the service has none for it.
   */
  selectedTicker: 'selectedTicker',
  orderBook: 'order.book',
  trade: 'trades.history',
} as const;

export interface RawTicker {
  market: string;
  base: string;
  quote: string;
  price: number;
  fiat: number;
  /** The price change over 24 hours, as a fraction. */
  change_percent: number;
  full_name: string;
  volume: number;
  volume_to: number;
  high: number;
  low: number;
}

export interface MarketTicker extends Omit<Ticker, 'fullName'> {
  full_name: string;
  changePercent: number;
  /** The price before the last change. */
  prePrice?: number;
  isPriceUp?: boolean;
}

export function readTicker(raw: RawTicker): MarketTicker {
  return {
    exchange: raw.market,
    full_name: raw.full_name,
    symbol: toSymbol(raw.base, raw.quote),
    base: raw.base,
    quote: raw.quote,
    latest: raw.price,
    fiat: raw.fiat,
    changePercent: raw.change_percent,
    prev24HPrice: raw.price - raw.change_percent * raw.price,
    high: raw.high,
    low: raw.low,
    baseVol: raw.volume,
    quoteVol: raw.volume_to,
  };
}

export interface RawOrderBook {
  base: string;
  quote: string;
  /** The price levels, each as `[price, quantity]`. */
  bids: [string, string][];
  asks: [string, string][];
}

export interface OrderBookLevel {
  price: number;
  quantity: number;
}

export interface OrderBook {
  base: string;
  quote: string;
  bids: OrderBookLevel[];
  asks: OrderBookLevel[];
}

export const readLevels = (levels: RawOrderBook['bids']): OrderBookLevel[] =>
  levels.map(([price, quantity]) => ({ price: Number(price), quantity: Number(quantity) }));

export function readOrderBook({ base, quote, bids, asks }: RawOrderBook): OrderBook {
  return {
    base: base.toUpperCase(),
    quote: quote.toUpperCase(),
    bids: readLevels(bids),
    asks: readLevels(asks),
  };
}

export interface RawTrade {
  base: string;
  quote: string;
  /**
   * Whether somebody bought at the market. Exchanges use this name for the opposite: that the buyer's
   * order was waiting in the order book.
   */
  buyer_maker: boolean;
  timestamp: number;
  price: number;
  quantity: number;
  origin_id: string;
}

export interface MarketTrade {
  base: string;
  quote: string;
  symbol: string;
  buyerMaker: boolean;
  side: 'buy' | 'sell';
  timestamp: number;
  price: number;
  amount: number;
  fee: number;
  order: string;
  id: string;
}

export function readTrade(raw: RawTrade): MarketTrade {
  return {
    base: raw.base,
    quote: raw.quote,
    symbol: toSymbol(raw.base, raw.quote),
    buyerMaker: raw.buyer_maker,
    side: raw.buyer_maker ? 'buy' : 'sell',
    timestamp: raw.timestamp,
    price: raw.price,
    amount: raw.quantity,
    fee: 0,
    order: raw.origin_id,
    id: raw.origin_id,
  };
}
