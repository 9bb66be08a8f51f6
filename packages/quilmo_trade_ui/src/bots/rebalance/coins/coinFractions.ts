/*
 * Adds up a basket's fractions as decimals and divides 1 among several coins, so that 0.33, 0.33
 * and 0.34 count as exactly 1.
 */
import { type ExchangeSymbol, SafeDecimal } from '@kestrelvane/trade_lib';
import type { SRCoinEntry } from '@kestrelvane/trade_processors';
import { SRChooseCoinTools } from './SRChooseCoinTools';

/** The allowed range for the fraction of one coin in a basket. */
export const MIN_FRACTION = '0.05';
export const MAX_FRACTION = '0.95';

export const sumOfFractions = (coins: readonly SRCoinEntry[]): SafeDecimal =>
  SafeDecimal.sum(0, ...coins.map(({ percent }) => percent));

export const sumsToOne = (coins: readonly SRCoinEntry[]): boolean =>
  sumOfFractions(coins).equals(1);

export const splitEvenly = (symbols: readonly ExchangeSymbol[]): SRCoinEntry[] => {
  if (symbols.length === 0) return [];
  // The last coin gets its own share, because equal rounded shares can miss 1.
  const [each, last] = SRChooseCoinTools.calculateAvgPercent(symbols.length);
  return symbols.map((symbol, index) => ({
    index,
    symbol,
    percent: index === symbols.length - 1 ? last : each,
  }));
};
