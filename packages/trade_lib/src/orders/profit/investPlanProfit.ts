import { fractionOf } from '../../numbers/priceText';
import { SafeDecimal } from '../../numbers/SafeDecimal';
import type { ExchangeOrder } from '../ExchangeOrder';
import type { AIPOrder, TWAPOrder } from '../records/investPlans';

/**
 * The profit of a DCA or TWAP bot, in quote coins. `traded` counts what the bot received and
 * `investment` what it spent: base coins and quote coins for a purchase, the other way round for a
 * sale.
 */
function calcProfit({ side, traded, investment }: AIPOrder | TWAPOrder, price: number) {
  return side === 'sell'
    ? SafeDecimal.sub(traded, SafeDecimal.mul(investment, price))
    : SafeDecimal.mul(traded, price).sub(investment);
}

export function calcInvestPlanProfit(order: ExchangeOrder, price: number): ExchangeOrder {
  const { exchangeAIPOrder: aip, exchangeTWAPOrder: twap } = order;
  if (aip) {
    const profit = calcProfit(aip, price);
    aip.profit = profit.toNumber();
    aip.profitPercent = fractionOf(profit, aip.investment).mul(100).toNumber();
  }
  if (twap) twap.profit = calcProfit(twap, price).toNumber();
  return order;
}
