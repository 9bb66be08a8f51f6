import { type ExchangeSymbol, sortByBase } from '@kestrelvane/trade_lib';

/** An exchange's tradable pairs, ready for lists and look-ups. */
export interface SymbolData {
  /** All pairs, sorted by base. */
  allSymbols: ExchangeSymbol[];
  /** The pairs by name; the keys look like "BTC_USDT". */
  symbolMap: Map<string, ExchangeSymbol>;
  quotes: string[];
}

const FIRST_QUOTES = ['USDT', 'BTC', 'ETH'];

function sortQuotes(symbols: readonly ExchangeSymbol[]): string[] {
  const quotes = new Set(symbols.map(({ quote }) => quote));
  const others = [...quotes].filter((quote) => !FIRST_QUOTES.includes(quote)).sort();
  return [...FIRST_QUOTES.filter((quote) => quotes.has(quote)), ...others];
}

/**
 * Prepares a list of pairs for screens. Changes the list itself, which the provider keeps, so that
 * it needn't be sorted again next time.
 */
export function toSymbolData(symbols: ExchangeSymbol[]): SymbolData;
export function toSymbolData(symbols: ExchangeSymbol[] | undefined): SymbolData | undefined;
export function toSymbolData(symbols: ExchangeSymbol[] | undefined): SymbolData | undefined {
  if (!symbols) return undefined;
  sortByBase(symbols);
  for (const symbol of symbols) symbol.baseDisplay ||= symbol.base;
  return {
    allSymbols: symbols,
    symbolMap: new Map(symbols.map((symbol) => [`${symbol.base}_${symbol.quote}`, symbol])),
    quotes: sortQuotes(symbols),
  };
}
