import { roundedDown, tidy } from '../../core/amounts';
import type { Books, Moment, Placed } from '../books';
import type { Account } from '../strategy';

interface PairOfCoins {
  readonly base: string;
  readonly quote: string;
}

/** Buys or sells at the market until the bot holds `target` base coins. */
export function tradeTowards(
  books: Books,
  { base, quote }: PairOfCoins,
  target: number,
  moment: Moment,
  tag?: string,
): Placed | undefined {
  const missing = tidy(target - books.held(base));
  if (missing === 0) return undefined;
  const side = missing > 0 ? 'buy' : 'sell';
  const price = moment.price(base, quote);
  const order = { side, base, quote, price, amount: Math.abs(missing) } as const;
  return books.trade(tag ? { ...order, tag } : order, moment.now);
}

/** How much `spending` quote coins buy, the fee included. */
export const amountFor = (books: Books, spending: number, price: number): number =>
  roundedDown(spending / (price * (1 + books.feeRate)), 8);

/** Buys for all of `spending` quote coins, their fee included. */
export function buyFor(
  books: Books,
  { base, quote }: PairOfCoins,
  spending: number,
  moment: Moment,
  tag?: string,
): Placed {
  const price = moment.price(base, quote);
  const amount = amountFor(books, spending, price);
  const order = { side: 'buy', base, quote, price, amount } as const;
  return books.trade(tag ? { ...order, tag } : order, moment.now);
}

export const CLOSE_POSITION = 'close_position';

/** Leaves the bot with one of its two coins, as a user wants who asks for that at the end. */
export function convertInto(books: Books, coin: string, pair: PairOfCoins, moment: Moment): void {
  if (coin !== pair.base) {
    tradeTowards(books, pair, 0, moment, CLOSE_POSITION);
  } else if (books.held(pair.quote) > 0) {
    buyFor(books, pair, books.held(pair.quote), moment, CLOSE_POSITION);
  }
}

/** Hands an open position to the user's account. What it has earned so far stays in the books. */
export function leavePosition(
  books: Books,
  account: Account,
  { base, quote }: PairOfCoins,
  moment: Moment,
): void {
  const amount = books.held(base);
  if (amount === 0) return;
  const price = moment.price(base, quote);
  account.takeOver?.(`${base}/${quote}`, amount, price);
  books.add(base, -amount);
  books.add(quote, amount * price);
}

/** Gets what is missing of the coin that was borrowed, and pays it back. */
export function payBack(books: Books, coin: string, pair: PairOfCoins, moment: Moment): void {
  const missing = books.owed(coin) - books.held(coin);
  const price = moment.price(pair.base, pair.quote);
  if (missing > 0 && coin === pair.base) {
    tradeTowards(books, pair, books.owed(coin), moment, CLOSE_POSITION);
  } else if (missing > 0) {
    const amount = tidy(missing / (price * (1 - books.feeRate)));
    tradeTowards(books, pair, books.held(pair.base) - amount, moment, CLOSE_POSITION);
  }
  books.repay(coin);
}

/** True once the price has come to `target` from the other side: 1 from below, -1 from above. */
export const hasReached = (price: number, target: number, direction: number): boolean =>
  direction > 0 ? price >= target : price <= target;
