import { seededRandom } from '../core/random';
import { amountDecimals, priceDecimals, type Ticker } from '../markets/prices';

export type Level = readonly [price: string, quantity: string];

export interface Trade {
  readonly id: string;
  readonly side: 'buy' | 'sell';
  readonly price: number;
  readonly amount: number;
  /** The time of the trade, in milliseconds since 1970. */
  readonly time: number;
}

const LEVELS = 40;

/** Returns a random amount worth 50 to 20,050 dollars, with the decimals of the coin. */
const quantityAt = (dollars: number, random: () => number): string =>
  ((50 + random() ** 3 * 20_000) / dollars).toFixed(amountDecimals(dollars));

/**
 * Invents the order book of a pair. It depends only on the price, so that all calls and sockets
 * send the same one.
 */
export function orderBookOf({ price, fiat }: Ticker): { bids: Level[]; asks: Level[] } {
  const decimals = priceDecimals(price);
  const priceStep = 10 ** -decimals;
  const random = seededRandom(Math.round(price / priceStep));
  const side = (direction: 1 | -1): Level[] => {
    let distance = 0;
    return Array.from({ length: LEVELS }, () => {
      distance += Math.max(priceStep, price * 0.0001 * random());
      const level = price + direction * distance;
      return [level.toFixed(decimals), quantityAt(fiat, random)] as const;
    });
  };
  return { bids: side(-1), asks: side(1) };
}

/** Invents the trades of the last seconds, one for each second, the newest first. */
export function tradesOf({ price, fiat }: Ticker, seconds: number, now = Date.now()): Trade[] {
  const last = Math.floor(now / 1000);
  return Array.from({ length: seconds }, (_, age) => {
    const random = seededRandom(last - age);
    return {
      id: String(last - age),
      side: random() < 0.5 ? ('buy' as const) : ('sell' as const),
      price: Number((price * (1 + (random() - 0.5) * 0.0002 * age)).toFixed(priceDecimals(price))),
      amount: Number(quantityAt(fiat, random)),
      time: (last - age) * 1000,
    };
  });
}
