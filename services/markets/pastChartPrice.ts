import { dollarCoins } from '../seed/coins';
import { botPriceFactor } from './pastBotRate';

const HOUR = 3_600_000;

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
export function pastChartPrice(
  { symbol, anchor }: { readonly symbol: string; readonly anchor: number },
  age: number,
): number {
  if (dollarCoins.has(symbol)) return anchor;
  const wick = 0.0012 * Math.sin(age / 997);
  return anchor * botPriceFactor(symbol, age) * Math.exp(chartDetail(symbol, age) + wick);
}
