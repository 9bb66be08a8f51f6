import { tidy } from '../../core/amounts';
import type { Books, Moment } from '../books';
import { tradeTowards } from './trading';

export interface BasketCoin {
  readonly base: string;
  /** A fraction of the whole. */
  percent: number;
  readonly condition: number | undefined;
  readonly direction: number;
  triggeredAt: number | undefined;
  openPrice: number;
  openAmount: number;
  closedPrice: number;
  isDeleted: boolean;
}

export interface BasketTrade {
  readonly base: string;
  readonly side: 'buy' | 'sell';
  readonly amount: number;
  readonly price: number;
}

/** Stays in the quote coin, so that fees never eat into a coin's share. */
const FEES = 0.004;

const coinValue = (books: Books, base: string, quote: string, { price }: Moment): number =>
  books.held(base) * price(base, quote);

export const basketValue = (
  books: Books,
  coins: readonly BasketCoin[],
  quote: string,
  moment: Moment,
): number =>
  coins
    .filter(({ base }) => base !== quote)
    .reduce((sum, { base }) => sum + coinValue(books, base, quote, moment), books.held(quote));

/** Brings every coin to its share of `whole`. Sales come first: they pay for the purchases. */
export function balanceBasket(
  books: Books,
  coins: readonly BasketCoin[],
  quote: string,
  whole: number,
  moment: Moment,
): BasketTrade[] {
  const targets = coins
    .filter(({ base }) => base !== quote)
    .map(({ base, percent, isDeleted }) => {
      const share = isDeleted ? 0 : percent * whole * (1 - FEES);
      const target = tidy(share / moment.price(base, quote));
      return { base, target, change: target - books.held(base) };
    });
  return targets
    .toSorted((one, other) => one.change - other.change)
    .flatMap(({ base, target }) => {
      const trade = tradeTowards(books, { base, quote }, target, moment);
      return trade ? [{ base, side: trade.side, amount: trade.amount, price: trade.price }] : [];
    });
}

/** The largest distance of a coin from its share, as a fraction of the whole. */
export function largestDrift(
  books: Books,
  coins: readonly BasketCoin[],
  quote: string,
  moment: Moment,
): number {
  const whole = basketValue(books, coins, quote, moment);
  const drifts = coins
    .filter(({ base, isDeleted }) => base !== quote && !isDeleted)
    .map(({ base, percent }) => Math.abs(coinValue(books, base, quote, moment) / whole - percent));
  return Math.max(0, ...drifts);
}
