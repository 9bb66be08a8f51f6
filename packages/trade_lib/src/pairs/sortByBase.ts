import type { ExchangeSymbol } from './exchangeSymbols';

/**
 * Sorts the list itself by its coins. Most lists are sorted already; looking for that first spares
 * Hermes, which would compare each pair ten times to find out.
 */
export function sortByBase(symbols: ExchangeSymbol[]): ExchangeSymbol[] {
  const isSorted = symbols.every(({ base }, index) => (symbols[index - 1]?.base ?? '') <= base);
  if (isSorted) return symbols;
  return symbols.sort((a, b) => {
    if (a.base === b.base) return 0;
    return a.base < b.base ? -1 : 1;
  });
}
