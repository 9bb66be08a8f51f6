import { type DecimalInput, isNonZeroNumber, SafeDecimal } from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import type { InvestState } from '../shared/InvestState';

/** Converts the user's percentage to a fraction: "-0.1" gives "-0.001". */
export const percentToFraction = (percent: string): string =>
  isNonZeroNumber(percent) ? SafeDecimal.div(percent, 100).toFixed() : '0';

/**
 * The lowest price gap that a user may allow for the opening of a bot, as a fraction: -0.5 is -50
 * %.
 */
const MIN_GAP = -0.5;

interface Investment {
  invest: string;
  investState: InvestState;
  balance: DecimalInput;
  futureKeyId: string;
  /** Lowest price gap between swap and spot at which the bot may open, as a fraction. */
  priceDiffLimit: string;
}

/**
 * Checks the investment, the futures account and the price gap of a new arbitrage bot. Throws the
 * user's message for the first check that fails.
 */
export function checkInvestment(
  { invest, investState, balance, futureKeyId, priceDiffLimit }: Investment,
  unit: string,
  str: Str,
): void {
  const { state, min, max } = investState;
  if (state === 'small') throw str('trade_error_low_amount', { amount: `${min} ${unit}` });
  if (state === 'large') {
    // `max` is the balance, rounded down to the decimals of the pair. So an investment above `max`
    // may still be within the balance.
    throw new SafeDecimal(invest).greaterThan(balance)
      ? str('trade_error_balance_not_enough')
      : str('trade_error_high_cost', { cost: `${max} ${unit}` });
  }
  if (!futureKeyId) throw str('trade_error_no_future_api_key');
  if (new SafeDecimal(priceDiffLimit).lessThan(MIN_GAP)) {
    throw str('fsa_create_order_price_diff_too_low', { min: '-50%' });
  }
}
