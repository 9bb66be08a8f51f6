import { roundedDown, tidy } from '../../core/amounts';
import type { BotLedger, MarketSnapshot, SimulatedOrder } from '../ledger';
import type { Account } from '../strategy';

interface CoinPair {
  readonly base: string;
  readonly quote: string;
}

/** Buys or sells at the market price until the bot holds `target` base coins. */
export function tradeTowards(
  ledger: BotLedger,
  { base, quote }: CoinPair,
  { target, tag }: { readonly target: number; readonly tag?: string },
  snapshot: MarketSnapshot,
): SimulatedOrder | undefined {
  const missing = tidy(target - ledger.held(base));
  if (missing === 0) return undefined;
  const side = missing > 0 ? 'buy' : 'sell';
  const price = snapshot.price(base, quote);
  const order = { side, base, quote, price, amount: Math.abs(missing) } as const;
  return ledger.trade(tag ? { ...order, tag } : order, snapshot.now);
}

/**
 * Returns how many base coins a bot gets for `spending` quote coins, from which it also pays the
 * fee.
 */
export const amountFor = (ledger: BotLedger, spending: number, price: number): number =>
  roundedDown(spending / (price * (1 + ledger.feeRate)), 8);

/** Buys at the market price for `spending` quote coins, from which the bot also pays the fee. */
export function buyFor(
  ledger: BotLedger,
  { base, quote }: CoinPair,
  { spending, tag }: { readonly spending: number; readonly tag?: string },
  snapshot: MarketSnapshot,
): SimulatedOrder {
  const price = snapshot.price(base, quote);
  const amount = amountFor(ledger, spending, price);
  const order = { side: 'buy', base, quote, price, amount } as const;
  return ledger.trade(tag ? { ...order, tag } : order, snapshot.now);
}

export const CLOSE_POSITION = 'close_position';

/** Converts all that the bot holds into one of its two coins. */
export function convertInto(
  ledger: BotLedger,
  coin: string,
  pair: CoinPair,
  snapshot: MarketSnapshot,
): void {
  if (coin !== pair.base) {
    tradeTowards(ledger, pair, { target: 0, tag: CLOSE_POSITION }, snapshot);
  } else if (ledger.held(pair.quote) > 0) {
    buyFor(ledger, pair, { spending: ledger.held(pair.quote), tag: CLOSE_POSITION }, snapshot);
  }
}

/** Hands an open position over to the user's account. Its profit so far stays in the ledger. */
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

/** Repays the bot's loan. When it holds too little of the borrowed coin, it buys the rest first. */
export function repayLoan(
  ledger: BotLedger,
  coin: string,
  pair: CoinPair,
  snapshot: MarketSnapshot,
): void {
  const missing = ledger.owed(coin) - ledger.held(coin);
  const price = snapshot.price(pair.base, pair.quote);
  if (missing > 0 && coin === pair.base) {
    tradeTowards(ledger, pair, { target: ledger.owed(coin), tag: CLOSE_POSITION }, snapshot);
  } else if (missing > 0) {
    const amountToSell = tidy(missing / (price * (1 - ledger.feeRate)));
    const target = ledger.held(pair.base) - amountToSell;
    tradeTowards(ledger, pair, { target, tag: CLOSE_POSITION }, snapshot);
  }
  ledger.repay(coin);
}

/**
 * Whether the price has reached `target`. With `direction` 1, the price has to rise to it; with -1,
 * to fall.
 */
export const hasReached = (price: number, target: number, direction: number): boolean =>
  direction > 0 ? price >= target : price <= target;
