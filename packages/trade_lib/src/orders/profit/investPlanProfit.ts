import type { ExchangeOrder } from '../ExchangeOrder';

export function calcInvestPlanProfit(order: ExchangeOrder, price: number): ExchangeOrder {
  const { exchangeAIPOrder: aip, exchangeTWAPOrder: twap } = order;
  if (aip) {
    aip.profit = aip.traded * price - aip.investment;
    aip.profitPercent = aip.investment === 0 ? 0 : (aip.profit / aip.investment) * 100;
  }
  if (twap) twap.profit = twap.traded * price - twap.investment;
  return order;
}
