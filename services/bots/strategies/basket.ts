import { tidy } from '../../core/amounts';
import type { BotLedger, MarketSnapshot } from '../ledger';
import { tradeTowards } from './trading';

export interface BasketCoin {
  readonly base: string;
  /** The coin's part of the basket, as a fraction: 0.25 is 25 %. */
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

export interface Basket {
  readonly ledger: BotLedger;
  readonly coins: readonly BasketCoin[];
  readonly quote: string;
}

/** The fraction of the basket that stays in the quote coin and pays the fees. */
const FEE_RESERVE = 0.004;

const coinValue = ({ ledger, quote }: Basket, base: string, { price }: MarketSnapshot): number =>
  ledger.held(base) * price(base, quote);

export const basketValue = (basket: Basket, snapshot: MarketSnapshot): number =>
  basket.coins
    .filter(({ base }) => base !== basket.quote)
    .reduce(
      (sum, { base }) => sum + coinValue(basket, base, snapshot),
      basket.ledger.held(basket.quote),
    );

/**
 * Buys and sells until each coin has its percentage of `totalValue`. The sales come first, because
 * they pay for the purchases.
 */
export function balanceBasket(
  { ledger, coins, quote }: Basket,
  totalValue: number,
  snapshot: MarketSnapshot,
): BasketTrade[] {
  const targets = coins
    .filter(({ base }) => base !== quote)
    .map(({ base, percent, isDeleted }) => {
      const value = isDeleted ? 0 : percent * totalValue * (1 - FEE_RESERVE);
      const target = tidy(value / snapshot.price(base, quote));
      return { base, target, change: target - ledger.held(base) };
    });
  return targets
    .toSorted((one, other) => one.change - other.change)
    .flatMap(({ base, target }) => {
      const trade = tradeTowards(ledger, { base, quote }, { target }, snapshot);
      return trade ? [{ base, side: trade.side, amount: trade.amount, price: trade.price }] : [];
    });
}

/** The largest deviation of a coin from its percentage: 0.05 is 5 % of the basket. */
export function largestDrift(basket: Basket, snapshot: MarketSnapshot): number {
  const totalValue = basketValue(basket, snapshot);
  const drifts = basket.coins
    .filter(({ base, isDeleted }) => base !== basket.quote && !isDeleted)
    .map(({ base, percent }) => Math.abs(coinValue(basket, base, snapshot) / totalValue - percent));
  return Math.max(0, ...drifts);
}
