import type { MarketTradeType } from '../../bots/create/CheckMarketTradingCost';

/** Labels of the input of a market order: a quantity to buy or sell, or the cost of a purchase. */
export const marketQuantityNames: Readonly<Record<MarketTradeType, string>> = {
  cost: 'trade_cost_quantity',
  buy: 'trade_buy_quantity',
  sell: 'trade_sell_quantity',
};
