import { type ExchangeOrderType, isNonZeroNumber, SafeDecimal } from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import type { FundingFeeRateHistory } from '../quotations/fundingRates';
import type { InvestState } from '../shared/InvestState';

/** Converts the user's percentage to a fraction: "-0.1" gives "-0.001". */
export const percentToFraction = (percent: string): string =>
  isNonZeroNumber(percent) ? SafeDecimal.div(percent, 100).toFixed() : '0';

/** The lowest price gap that a user may allow for the opening of a bot, as a fraction. */
const MIN_GAP = -0.5;

/** The values that the forms of both kinds of arbitrage bots show and send. */
export interface ArbitrageInvestment {
  invest: string;
  investPercent: number | undefined;
  investState: InvestState;
  balance: number | string;
  precision: number;
  orderType: ExchangeOrderType;
  minInvest: string;
  maxInvest: string;
  futureKeyId: string;
  /**
   * How far the swap's price lies above the spot price, as a percentage: "0.492%". It is "--%"
   * until both prices are known.
   */
  priceOffsetRate: string;
  /** Lowest price gap between swap and spot at which the bot may open, as a fraction. */
  priceDiffLimit: string;
  fundingRate: string;
  fundingFeeRateHistory: FundingFeeRateHistory | undefined;
}

/**
 * Checks the investment, the futures account and the price gap of a new arbitrage bot. Throws the
 * user's message for the first check that fails.
 */
export function checkInvestment(
  { invest, investState, balance, futureKeyId, priceDiffLimit }: ArbitrageInvestment,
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
    throw str('fsa_create_order_price_diff_too_low', { min: `${MIN_GAP * 100}%` });
  }
}
