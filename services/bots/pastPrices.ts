import { type Prices, rateOf } from '../prices';
import { dollarCoins } from '../seed/coins';
import type { MarketSnapshot } from './ledger';

const HOUR = 3_600_000;

/**
 * The waves of the invented past prices, each with its period in hours and its height as a fraction
 * of the price.
 */
const waves = [
  [290, 0.03],
  [61, 0.02],
  [13, 0.01],
  [2.9, 0.005],
] as const;

/**
 * Past prices have risen by this fraction in the last weeks, so that most bots have made a profit.
 */
const RISE = 0.07;
const RISE_TIME = 40 * HOUR;

/**
 * The price of a coin `age` milliseconds ago, as a multiple of the current price. Each coin has an
 * invented history, which is always the same.
 */
export function pastPriceFactor(coin: string, age: number): number {
  const phase = [...coin].reduce((sum, char) => sum + char.charCodeAt(0), 0);
  const log = waves.reduce((sum, [period, height]) => {
    const angle = (2 * Math.PI * age) / (period * HOUR);
    return sum + height * (Math.sin(phase + angle) - Math.sin(phase));
  }, 0);
  return Math.exp(log - RISE * (1 - Math.exp(-age / RISE_TIME)));
}

/** The time and the invented prices `age` milliseconds before `present`. */
export function pastSnapshot(prices: Prices, present: number, age: number): MarketSnapshot {
  const factor = (coin: string): number =>
    dollarCoins.has(coin) ? 1 : pastPriceFactor(coin.replace(/\..*$/, ''), age);
  return {
    now: present - age,
    price: (base, quote) => (rateOf(prices, base, quote) * factor(base)) / factor(quote),
  };
}
