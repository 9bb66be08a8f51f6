import type { ArbitrageOrder } from './records/ArbitrageOrder';

/** What an average funding fee brings in a year of three fundings a day, in per cent. */
function toAnnualPercent(fundingFee: number, investment: number): number {
  return ((fundingFee * 365 * 3) / investment) * 100;
}

/** `price` turns the funding fees into quote coins: 1 where they are paid in them. */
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
