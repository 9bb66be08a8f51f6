import type { ExchangeSymbol } from './exchangeSymbols';

type NamedBase = Pick<ExchangeSymbol, 'base' | 'baseDisplay'>;

/** Names coins as the first pair with that base shows them, and others by themselves. */
export function coinNames(symbols: readonly NamedBase[]): (coin: string) => string {
  const names = new Map<string, string>();
  for (const { base, baseDisplay } of symbols) {
    if (!names.has(base)) names.set(base, baseDisplay);
  }
  return (coin) => names.get(coin) ?? coin;
}
