import { tidy } from '../../core/amounts';
import type { BotLedger, MarketSnapshot } from '../ledger';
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
const FEE_RESERVE = 0.004;

const coinValue = (
  ledger: BotLedger,
  base: string,
  quote: string,
  { price }: MarketSnapshot,
): number => ledger.held(base) * price(base, quote);

export const basketValue = (
  ledger: BotLedger,
  coins: readonly BasketCoin[],
  quote: string,
  snapshot: MarketSnapshot,
): number =>
  coins
    .filter(({ base }) => base !== quote)
    .reduce((sum, { base }) => sum + coinValue(ledger, base, quote, snapshot), ledger.held(quote));

/** Brings every coin to its share of `whole`. Sales come first: they pay for the purchases. */
export function balanceBasket(
  ledger: BotLedger,
  coins: readonly BasketCoin[],
  quote: string,
  whole: number,
  snapshot: MarketSnapshot,
): BasketTrade[] {
  const targets = coins
    .filter(({ base }) => base !== quote)
    .map(({ base, percent, isDeleted }) => {
      const share = isDeleted ? 0 : percent * whole * (1 - FEE_RESERVE);
      const target = tidy(share / snapshot.price(base, quote));
      return { base, target, change: target - ledger.held(base) };
    });
  return targets
    .toSorted((one, other) => one.change - other.change)
    .flatMap(({ base, target }) => {
      const trade = tradeTowards(ledger, { base, quote }, target, snapshot);
      return trade ? [{ base, side: trade.side, amount: trade.amount, price: trade.price }] : [];
    });
}

/** The largest distance of a coin from its share, as a fraction of the whole. */
export function largestDrift(
  ledger: BotLedger,
  coins: readonly BasketCoin[],
  quote: string,
  snapshot: MarketSnapshot,
): number {
  const whole = basketValue(ledger, coins, quote, snapshot);
  const drifts = coins
    .filter(({ base, isDeleted }) => base !== quote && !isDeleted)
    .map(({ base, percent }) =>
      Math.abs(coinValue(ledger, base, quote, snapshot) / whole - percent),
    );
  return Math.max(0, ...drifts);
}
