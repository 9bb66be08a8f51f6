import type { ExchangeSymbol } from './exchangeSymbols';

/**
 * Sorts the list in place by base coin. Most lists are sorted already: without the check, Hermes
 * would still compare each pair ten times.
 */
export function sortByBase(symbols: ExchangeSymbol[]): ExchangeSymbol[] {
  const isSorted = symbols.every(({ base }, index) => (symbols[index - 1]?.base ?? '') <= base);
  if (isSorted) return symbols;
  return symbols.sort((a, b) => {
    if (a.base === b.base) return 0;
    return a.base < b.base ? -1 : 1;
  });
}
