import type { ArbitrageOrder } from './records/ArbitrageOrder';

/** Converts an average funding fee into a yearly return in per cent, with three fundings a day. */
function toAnnualPercent(fundingFee: number, investment: number): number {
  return ((fundingFee * 365 * 3) / investment) * 100;
}

/**
 * Calculates the yearly returns of an arbitrage bot from its funding fees. `price` converts the
 * fees into quote coins; it is 1 when they are paid in quote coins.
 */
export function fillAnnualizedReturns(order: ArbitrageOrder, price: number): void {
  const { investment, fundingFeeTimes } = order;
  order.annualizedReturn_1day = investment
    ? toAnnualPercent(order.average_1day * price, investment)
    : 0;
  order.annualizedReturn_7days = investment
    ? toAnnualPercent(order.average_7days * price, investment)
    : 0;
  order.annualizedReturn_30days =
    investment && fundingFeeTimes
      ? toAnnualPercent((order.totalFundingFee * price) / fundingFeeTimes, investment)
      : 0;
}
