import { dollarCoins } from '../seed/coins';
import { pastPriceFactor } from './pastPrice';
import { type Prices, rateOf } from './prices';

/**
 * The invented price of a pair `age` milliseconds ago, at which the demo's bots have traded. The
 * prices of the charts differ from it: see `pastPrice`.
 */
export function pastRate(prices: Prices, base: string, quote: string, age: number): number {
  const factor = (coin: string): number =>
    dollarCoins.has(coin) ? 1 : pastPriceFactor(coin.replace(/\..*$/, ''), age);
  return (rateOf(prices, base, quote) * factor(base)) / factor(quote);
}
