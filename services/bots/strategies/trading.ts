import { roundedDown, tidy } from '../../core/amounts';
import type { BotLedger, MarketSnapshot, SimulatedOrder } from '../ledger';
import type { Account } from '../strategy';

interface CoinPair {
  readonly base: string;
  readonly quote: string;
}

/** Buys or sells at the market until the bot holds `target` base coins. */
export function tradeTowards(
  ledger: BotLedger,
  { base, quote }: CoinPair,
  target: number,
  snapshot: MarketSnapshot,
  tag?: string,
): SimulatedOrder | undefined {
  const missing = tidy(target - ledger.held(base));
  if (missing === 0) return undefined;
  const side = missing > 0 ? 'buy' : 'sell';
  const price = snapshot.price(base, quote);
  const order = { side, base, quote, price, amount: Math.abs(missing) } as const;
  return ledger.trade(tag ? { ...order, tag } : order, snapshot.now);
}

/** How much `spending` quote coins buy, the fee included. */
export const amountFor = (ledger: BotLedger, spending: number, price: number): number =>
  roundedDown(spending / (price * (1 + ledger.feeRate)), 8);

/** Buys for all of `spending` quote coins, their fee included. */
export function buyFor(
  ledger: BotLedger,
  { base, quote }: CoinPair,
  spending: number,
  snapshot: MarketSnapshot,
  tag?: string,
): SimulatedOrder {
  const price = snapshot.price(base, quote);
  const amount = amountFor(ledger, spending, price);
  const order = { side: 'buy', base, quote, price, amount } as const;
  return ledger.trade(tag ? { ...order, tag } : order, snapshot.now);
}

export const CLOSE_POSITION = 'close_position';

/** Leaves the bot with one of its two coins, as a user wants who asks for that at the end. */
export function convertInto(
  ledger: BotLedger,
  coin: string,
  pair: CoinPair,
  snapshot: MarketSnapshot,
): void {
  if (coin !== pair.base) {
    tradeTowards(ledger, pair, 0, snapshot, CLOSE_POSITION);
  } else if (ledger.held(pair.quote) > 0) {
    buyFor(ledger, pair, ledger.held(pair.quote), snapshot, CLOSE_POSITION);
  }
}

/** Hands an open position to the user's account. What it has earned so far stays in the ledger. */
export function handOverPosition(
  ledger: BotLedger,
  account: Account,
  { base, quote }: CoinPair,
  snapshot: MarketSnapshot,
): void {
  const amount = ledger.held(base);
  if (amount === 0) return;
  const price = snapshot.price(base, quote);
  account.takeOver?.(`${base}/${quote}`, amount, price);
  ledger.add(base, -amount);
  ledger.add(quote, amount * price);
}

/** Gets what is missing of the coin that was borrowed, and pays it back. */
export function payBack(
  ledger: BotLedger,
  coin: string,
  pair: CoinPair,
  snapshot: MarketSnapshot,
): void {
  const missing = ledger.owed(coin) - ledger.held(coin);
  const price = snapshot.price(pair.base, pair.quote);
  if (missing > 0 && coin === pair.base) {
    tradeTowards(ledger, pair, ledger.owed(coin), snapshot, CLOSE_POSITION);
  } else if (missing > 0) {
    const amount = tidy(missing / (price * (1 - ledger.feeRate)));
    tradeTowards(ledger, pair, ledger.held(pair.base) - amount, snapshot, CLOSE_POSITION);
  }
  ledger.repay(coin);
}

/** True once the price has come to `target` from the other side: 1 from below, -1 from above. */
export const hasReached = (price: number, target: number, direction: number): boolean =>
  direction > 0 ? price >= target : price <= target;
