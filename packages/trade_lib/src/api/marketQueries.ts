/*
 * Holds the shapes of tickers, order books and prices, and the signatures of the queries that give
 * them. Most queries take the adapter first and promise an Observable. Where a result can be null,
 * undefined or a raw answer, the signature says so, and callers have to deal with it.
 */
import type { Observable } from 'rxjs';
import type { AdapterContext } from './AdapterContext';
import { notWritten } from './notWritten';
import type { Ticker } from './Ticker';

/** A pair on an exchange, as the ticker services are asked for it. */
export interface PairOfMarket {
  base: string;
  quote: string;
  market: string;
}

/** A row of the ticker index. */
export interface TickerRow {
  base: string;
  quote: string;
  latest: number;
  fiat: number;
  priceChange: number;
  fullName: string;
}

/**
 * Extends `TickerRow`, so these rows also fit wherever the plain index rows are accepted.
 */
export interface MarketTickerRow extends TickerRow {
  market: string;
  exchange: string;
  BTCValue: number;
  ETHValue: number;
  volume: number;
  volume_to: number;
  high: number;
  low: number;
}

export interface DepthLevel {
  price: number;
  quantity: number;
}

export interface OrderBook {
  base: string;
  quote: string;
  bids: DepthLevel[];
  asks: DepthLevel[];
}

/** The answer of the price service, as it came. */
export interface CoinPriceAnswer {
  /**
   * Both fields may be absent and `data` is untyped, so check them before reading prices.
   */
  code?: number;
  data?: unknown;
}

/**
 * Null is a possible result here, unlike with `getTicker` and `getTickerByKVServerObservable`.
 */
export const querySymbolTickerPrice: (
  api: AdapterContext,
  base: string,
  quote: string,
) => Observable<Ticker | null> = notWritten;
export const queryTickersOfMarkets: (
  api: AdapterContext,
  pairs: readonly PairOfMarket[],
) => Observable<MarketTickerRow[]> = notWritten;
/** The same index for callers that have no key at hand. */
export const queryTickerWithSymbolList: (
  pairs: readonly PairOfMarket[],
) => Observable<TickerRow[]> = notWritten;
/**
 * A pair may omit its market here; the other list queries demand one for each pair.
 */
export const getTickerListByKVServerObservable: (
  api: AdapterContext,
  pairs: readonly (Omit<PairOfMarket, 'market'> & { market?: string })[],
) => Observable<Ticker[]> = notWritten;
export const getTickerByKVServerObservable: (
  api: AdapterContext,
  base: string,
  quote: string,
) => Observable<Ticker> = notWritten;
/**
 * The function may return undefined instead of an Observable, so test the result before calling
 * `pipe` or `subscribe`.
 */
export const getMarketWSTickerObservable: (
  api: AdapterContext,
  market?: string,
  pairs?: readonly PairOfMarket[],
) => Observable<Ticker[]> | undefined = notWritten;
export const getTicker: (api: AdapterContext, base: string, quote: string) => Observable<Ticker> =
  notWritten;
export const getOrderBookDataFromKVServerObservable: (
  api: AdapterContext,
  base: string,
  quote: string,
) => Observable<OrderBook> = notWritten;
export const getBalanceCurrencyPrice: (
  api: AdapterContext,
  coins: readonly string[],
  url: string,
) => Observable<CoinPriceAnswer> = notWritten;
export const querySymbolTicker: (
  api: AdapterContext,
  base: string,
  quote: string,
) => Observable<number> = notWritten;
