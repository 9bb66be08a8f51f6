/*
 * Filters pairs by typed text and sorts them for display. Both functions return new arrays and
 * leave their input unchanged, so callers can pass shared lists. Prices come from a ticker map of
 * all pairs, looked up by exchange, base and quote.
 */
import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import { type TickerMap, tickerKey } from '../../device/GlobalTickerCache';
import { PickSort } from './PickSort';

type CompareSymbols = (a: ExchangeSymbol, b: ExchangeSymbol) => number;

const byText = new Intl.Collator().compare;

const byBaseThenQuote: CompareSymbols = (a, b) =>
  byText(a.base, b.base) || byText(a.quote, b.quote);

interface SortOptions {
  sort: PickSort;
  exchange: string;
  tickers: TickerMap;
  /**
   * Serves `baseDesc` as well, with its arguments swapped, so a custom order is reversed as a
   * whole.
   */
  compareByName?: CompareSymbols;
}

/** Sorts pairs by name, price or change. A missing price or change counts as 0. */
export function sortSymbols(
  symbols: readonly ExchangeSymbol[],
  { sort, exchange, tickers, compareByName = byBaseThenQuote }: SortOptions,
): ExchangeSymbol[] {
  const tickerOf = ({ base, quote }: ExchangeSymbol) =>
    tickers[tickerKey({ exchange, base, quote })];
  const priceOf = (symbol: ExchangeSymbol) => tickerOf(symbol)?.fiat ?? 0;
  const changeOf = (symbol: ExchangeSymbol) => tickerOf(symbol)?.changePercent ?? 0;

  // `baseAsc` is left out on purpose of the lookup below, which falls back to `compareByName`.
  const compareFunctions: Partial<Record<PickSort, CompareSymbols>> = {
    [PickSort.baseDesc]: (a, b) => compareByName(b, a),
    [PickSort.priceAsc]: (a, b) => priceOf(a) - priceOf(b),
    [PickSort.priceDesc]: (a, b) => priceOf(b) - priceOf(a),
    [PickSort.priceChangeAsc]: (a, b) => changeOf(a) - changeOf(b),
    [PickSort.priceChangeDesc]: (a, b) => changeOf(b) - changeOf(a),
  };
  // Copies first, since `sort` changes the array in place.
  return [...symbols].sort(compareFunctions[sort] ?? compareByName);
}

/** Finds pairs by the first letters of their coins: "eth/us" finds ETH/USDT and ETH/USDC. */
export function matchSymbols(symbols: readonly ExchangeSymbol[], text: string): ExchangeSymbol[] {
  // "eth" gives the quote "", which each quote starts with, so all ETH pairs match.
  const [base = '', quote = ''] = text.trim().toUpperCase().split(/[ /:]/);
  return symbols.filter(
    (symbol) =>
      symbol.baseDisplay.toUpperCase().startsWith(base) &&
      symbol.quote.toUpperCase().startsWith(quote),
  );
}
