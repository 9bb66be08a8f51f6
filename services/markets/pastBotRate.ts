import { dollarCoins } from '../seed/coins';
import { type Prices, rateOf } from './prices';

const HOUR = 3_600_000;

/**
 * The waves of all invented past prices, each with its period in hours and its height as a fraction
 * of the price.
 */
const waves = [
  [290, 0.03],
  [61, 0.02],
  [13, 0.01],
  [2.9, 0.005],
] as const;

/**
 * Past prices have risen by this fraction in the last days, so that most bots have made a profit.
 */
const RISE = 0.07;
const RISE_TIME = 40 * HOUR;

/**
 * The price of a coin `age` milliseconds ago in the past of the demo's bots, as a multiple of the
 * current price. Each coin has an invented history, which is always the same.
 */
export function botPriceFactor(coin: string, age: number): number {
  const phase = [...coin].reduce((sum, char) => sum + char.charCodeAt(0), 0);
  const log = waves.reduce((sum, [period, height]) => {
    const angle = (2 * Math.PI * age) / (period * HOUR);
    return sum + height * (Math.sin(phase + angle) - Math.sin(phase));
  }, 0);
  return Math.exp(log - RISE * (1 - Math.exp(-age / RISE_TIME)));
}

/**
 * The invented price of a pair `age` milliseconds ago, at which the demo's bots have traded. The
 * prices of the charts differ from it: see `pastChartPrice`.
 */
export function pastBotRate(prices: Prices, base: string, quote: string, age: number): number {
  const factor = (coin: string): number =>
    dollarCoins.has(coin) ? 1 : botPriceFactor(coin.replace(/\..*$/, ''), age);
  return (rateOf(prices, base, quote) * factor(base)) / factor(quote);
}
