/*
 * Turns unknown request data into typed basket parameters or refuses it. `readBasketParams` runs
 * the record reader, which passes the coin list to `readPortfolio`, and then checks the investment
 * as a whole. The rule's fields are shared, so a rule sent alone is read just like one inside a
 * new basket.
 */
import { amount, positiveAmount, sumOf, tidy } from '../../core/amounts';
import { refusalCode, refuse } from '../../core/reply';
import { filledText, flag, list, oneOf, optional, record } from '../../core/shapes';
import { refusal } from '../refusals';
import type { BasketCoin } from './basket';

const MIN_PER_COIN = 100;
const MAX_INVESTMENT = 100_000;

const readCoins = list(
  record({
    base: filledText,
    percent: positiveAmount,
    condition: optional(positiveAmount),
    condition_direction: optional(amount),
  }),
);

const ruleShape = {
  rebalance_enabled: flag,
  rebalance_trigger_type: optional(oneOf('periodic', 'threshold')),
  /**
   * When to rebalance. For "periodic": the interval in seconds. For "threshold": the maximum drift
   * of a coin, where 0.05 is 5 %.
   */
  rebalance_param: optional(amount),
};

export const readRebalanceRule = record(ruleShape);
export type RebalanceRule = ReturnType<typeof readRebalanceRule>;

/** Reads the coins of a new basket. The bot hasn't bought any of them yet. */
export function readPortfolio(value: unknown, name: string): BasketCoin[] {
  const coins = readCoins(value, name);
  const sum = tidy(sumOf(coins, ({ percent }) => percent));
  // The tolerance is for shares that clients have rounded: three coins at 0.3333 make 0.9999 and
  // pass, while three at 0.33 make 0.99 and are refused.
  if (Math.abs(sum - 1) > 0.001) refuse(refusalCode.malformed, `the shares make ${sum}, not 1`);
  return coins.map(({ base, percent, condition, condition_direction }) => ({
    base,
    percent,
    condition,
    direction: condition_direction ?? 1,
    triggeredAt: undefined,
    openPrice: 0,
    openAmount: 0,
    closedPrice: 0,
    isDeleted: false,
  }));
}

const readParams = record({
  ...ruleShape,
  portfolio: readPortfolio,
  kv_order_sub_type: oneOf('double_coins', 'multi_coins'),
  quote_total_investment: positiveAmount,
});
export type BasketParams = ReturnType<typeof readParams>;

export function readBasketParams(data: unknown): BasketParams {
  const params = readParams(data, 'kv_order_data');
  if (params.quote_total_investment > MAX_INVESTMENT) {
    refuse(refusal.basketTooLarge, 'investment limit exceeded', {
      quote_total_investment_max: String(MAX_INVESTMENT),
    });
  }
  // The minimum is an average over the coins, not a check of each one. Three coins need 300 in
  // total, but a coin with a share of 0.05 then gets only about 15.
  if (params.quote_total_investment < MIN_PER_COIN * params.portfolio.length) {
    refuse(refusal.badParams, 'INSUFFICIENT_INVEST');
  }
  return params;
}
