import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import { type TickerMap, tickerKey } from '../../device/GlobalTickerCache';
import { PickSort } from './PickSort';

type CompareSymbols = (a: ExchangeSymbol, b: ExchangeSymbol) => number;

const byText = new Intl.Collator().compare;

const compareByName: CompareSymbols = (a, b) => byText(a.base, b.base) || byText(a.quote, b.quote);

/** A pair without a price counts as 0. */
export function sortSymbols(
  symbols: readonly ExchangeSymbol[],
  sort: PickSort,
  exchange: string,
  tickers: TickerMap,
  byName: CompareSymbols = compareByName,
): ExchangeSymbol[] {
  const tickerOf = ({ base, quote }: ExchangeSymbol) =>
    tickers[tickerKey({ exchange, base, quote })];
  const priceOf = (symbol: ExchangeSymbol) => tickerOf(symbol)?.fiat ?? 0;
  const changeOf = (symbol: ExchangeSymbol) => tickerOf(symbol)?.changePercent ?? 0;

  const compareFunctions: Partial<Record<PickSort, CompareSymbols>> = {
    [PickSort.baseDesc]: (a, b) => byName(b, a),
    [PickSort.priceAsc]: (a, b) => priceOf(a) - priceOf(b),
    [PickSort.priceDesc]: (a, b) => priceOf(b) - priceOf(a),
    [PickSort.priceChangeAsc]: (a, b) => changeOf(a) - changeOf(b),
    [PickSort.priceChangeDesc]: (a, b) => changeOf(b) - changeOf(a),
  };
  return [...symbols].sort(compareFunctions[sort] ?? byName);
}

/** Finds pairs by the beginning of their coins: "eth/us" means ETH in dollars of any kind. */
export function matchSymbols(symbols: readonly ExchangeSymbol[], text: string): ExchangeSymbol[] {
  const [base = '', quote = ''] = text.trim().toUpperCase().split(/[ /:]/);
  return symbols.filter(
    (symbol) =>
      symbol.baseDisplay.toUpperCase().startsWith(base) &&
      symbol.quote.toUpperCase().startsWith(quote),
  );
}
