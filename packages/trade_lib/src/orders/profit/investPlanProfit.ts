import { fractionOf } from '../../numbers/priceText';
import { SafeDecimal } from '../../numbers/SafeDecimal';
import type { ExchangeOrder } from '../ExchangeOrder';
import type { TWAPOrder } from '../records/investPlans';

/**
 * The profit of a TWAP bot. `traded` counts what the bot received and `investment` what it spent:
 * base coins and quote coins for a purchase, the other way round for a sale.
 */
function calcTWAPProfit({ side, traded, investment }: TWAPOrder, price: number): number {
  return side === 'sell' ? traded - investment * price : traded * price - investment;
}

export function calcInvestPlanProfit(order: ExchangeOrder, price: number): ExchangeOrder {
  const { exchangeAIPOrder: aip, exchangeTWAPOrder: twap } = order;
  if (aip) {
    const { traded, investment } = aip;
    const profit = SafeDecimal.mul(traded, price).sub(investment);
    aip.profit = profit.toNumber();
    aip.profitPercent = fractionOf(profit, investment).mul(100).toNumber();
  }
  if (twap) twap.profit = calcTWAPProfit(twap, price);
  return order;
}
