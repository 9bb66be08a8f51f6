import type { ExchangeSymbol } from './exchangeSymbols';

type NamedBase = Pick<ExchangeSymbol, 'base' | 'baseDisplay'>;

/** Returns a function that finds a coin's display name in these pairs, or else returns the coin. */
export function coinNameLookup(symbols: readonly NamedBase[]): (coin: string) => string {
  const names = new Map<string, string>();
  for (const { base, baseDisplay } of symbols) {
    if (!names.has(base)) names.set(base, baseDisplay);
  }
  return (coin) => names.get(coin) ?? coin;
}
