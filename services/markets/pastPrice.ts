import { dollarCoins } from '../seed/coins';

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
 * Past prices have risen by this fraction in the last weeks, so that most bots have made a profit.
 */
const RISE = 0.07;
const RISE_TIME = 40 * HOUR;

/**
 * The price of a coin `age` milliseconds ago in the past of the demo's bots, as a multiple of the
 * current price. Each coin has an invented history, which is always the same.
 */
export function pastPriceFactor(coin: string, age: number): number {
  const phase = [...coin].reduce((sum, char) => sum + char.charCodeAt(0), 0);
  const log = waves.reduce((sum, [period, height]) => {
    const angle = (2 * Math.PI * age) / (period * HOUR);
    return sum + height * (Math.sin(phase + angle) - Math.sin(phase));
  }, 0);
  return Math.exp(log - RISE * (1 - Math.exp(-age / RISE_TIME)));
}

/**
 * Further waves, which only the prices in charts and market figures have. In the past of bots, the
 * large ones would move the price out of the range of most grids.
 */
const chartWaves = [
  [31_300, 0.5],
  [8900, 0.22],
  [2300, 0.09],
  [0.71, 0.0021],
  [0.23, 0.0012],
  [0.071, 0.0007],
] as const;

const phaseOf = (coin: string): number =>
  [...coin].reduce((sum, sign) => sum * 1.7 + sign.charCodeAt(0), 0);

function chartDetail(coin: string, age: number): number {
  const phase = phaseOf(coin);
  return chartWaves.reduce((sum, [period, height]) => {
    const angle = (2 * Math.PI * age) / (period * HOUR);
    return sum + height * (Math.sin(phase * period + angle) - Math.sin(phase * period));
  }, 0);
}

/**
 * Returns the invented price of a coin in charts and market figures, `age` milliseconds before the
 * live prices begin.
 */
export function pastPrice(
  { symbol, anchor }: { readonly symbol: string; readonly anchor: number },
  age: number,
): number {
  if (dollarCoins.has(symbol)) return anchor;
  const wick = 0.0012 * Math.sin(age / 997);
  return anchor * pastPriceFactor(symbol, age) * Math.exp(chartDetail(symbol, age) + wick);
}
