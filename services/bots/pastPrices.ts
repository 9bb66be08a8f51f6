import { type Prices, rateOf } from '../prices';
import { dollarCoins } from '../seed/coins';
import type { MarketSnapshot } from './ledger';

const HOUR = 3_600_000;

/** Periods in hours, and how far the price swings with each. */
const waves = [
  [290, 0.03],
  [61, 0.02],
  [13, 0.01],
  [2.9, 0.005],
] as const;

/** Markets have risen by this much in the last weeks, so that most bots have earned something. */
const RISE = 0.07;
const RISE_TIME = 40 * HOUR;

/** Each coin moves in a way of its own, and all of them end at the present price. */
export function pastPriceFactor(coin: string, age: number): number {
  const phase = [...coin].reduce((sum, sign) => sum + sign.charCodeAt(0), 0);
  const log = waves.reduce((sum, [period, height]) => {
    const angle = (2 * Math.PI * age) / (period * HOUR);
    return sum + height * (Math.sin(phase + angle) - Math.sin(phase));
  }, 0);
  return Math.exp(log - RISE * (1 - Math.exp(-age / RISE_TIME)));
}

/** A moment before the services started, with prices that are made up but always the same. */
export function pastSnapshot(prices: Prices, present: number, age: number): MarketSnapshot {
  const factor = (coin: string): number =>
    dollarCoins.has(coin) ? 1 : pastPriceFactor(coin.replace(/\..*$/, ''), age);
  return {
    now: present - age,
    price: (base, quote) => (rateOf(prices, base, quote) * factor(base)) / factor(quote),
  };
}
