import { type DecimalInput, isNonZeroNumber, SafeDecimal } from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import type { InvestState } from '../shared/InvestState';

/** Converts the user's percentage to a fraction: "-0.1" gives "-0.001". */
export const percentToFraction = (percent: string): string =>
  isNonZeroNumber(percent) ? SafeDecimal.div(percent, 100).toFixed() : '0';

/**
 * The minimum price gap, as a fraction. With a lower one, the bot would lose money as soon as it
 * opens.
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

/** The last checks of both kinds of arbitrage bots. Throws the message of the first that fails. */
export function checkInvestment(
  { invest, investState, balance, futureKeyId, priceDiffLimit }: Investment,
  unit: string,
  str: Str,
): void {
  const { state, min, max } = investState;
  if (state === 'small') throw str('trade_error_low_amount', { amount: `${min} ${unit}` });
  if (state === 'large') {
    // `max` is the balance, rounded down: an investment between the two has too many decimals.
    throw new SafeDecimal(invest).greaterThan(balance)
      ? str('trade_error_balance_not_enough')
      : str('trade_error_high_cost', { cost: `${max} ${unit}` });
  }
  if (!futureKeyId) throw str('trade_error_no_future_api_key');
  if (new SafeDecimal(priceDiffLimit).lessThan(MIN_GAP)) {
    throw str('fsa_create_order_price_diff_too_low', { min: '-50%' });
  }
}
