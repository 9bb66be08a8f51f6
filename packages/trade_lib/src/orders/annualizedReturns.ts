import { fractionOf } from '../numbers/priceText';
import { type DecimalInput, SafeDecimal } from '../numbers/SafeDecimal';
import type { ArbitrageOrder } from './records/ArbitrageOrder';

const FUNDINGS_PER_YEAR = 3 * 365;

/**
 * Calculates the yearly returns of an arbitrage bot, in per cent, from its funding fees. `price`
 * converts the fees into quote coins; it is 1 when they are paid in quote coins.
 */
export function fillAnnualizedReturns(order: ArbitrageOrder, price: number): void {
  const annualPercent = (fundingFee: DecimalInput): number =>
    fractionOf(SafeDecimal.mul(fundingFee, price), order.investment)
      .mul(FUNDINGS_PER_YEAR * 100)
      .toNumber();
  order.annualizedReturn_1day = annualPercent(order.average_1day);
  order.annualizedReturn_7days = annualPercent(order.average_7days);
  const averageFee = fractionOf(order.totalFundingFee, order.fundingFeeTimes);
  order.annualizedReturn_30days = annualPercent(averageFee);
}
