/*
 * Derives past prices from the present rates by scaling both coins of a pair.
 */
import { pastPriceFactor } from '../pastPrice';
import { type Prices, rateOf } from '../prices';
import { dollarCoins } from '../seed/coins';
import type { MarketSnapshot } from './ledger';

/** The time and the invented prices `age` milliseconds before `present`. */
export function pastSnapshot(prices: Prices, present: number, age: number): MarketSnapshot {
  // Dollar coins stay at 1. BTC.SWAP loses its suffix and shares the factor of BTC.
  const factor = (coin: string): number =>
    dollarCoins.has(coin) ? 1 : pastPriceFactor(coin.replace(/\..*$/, ''), age);
  return {
    now: present - age,
    price: (base, quote) => (rateOf(prices, base, quote) * factor(base)) / factor(quote),
  };
}
