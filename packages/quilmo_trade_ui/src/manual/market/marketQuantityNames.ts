import type { MarketTradeType } from '../../bots/create/CheckMarketTradingCost';

/** What a market order is told: how much to buy or sell, or what a purchase may cost. */
export const marketQuantityNames: Readonly<Record<MarketTradeType, string>> = {
  cost: 'trade_cost_quantity',
  buy: 'trade_buy_quantity',
  sell: 'trade_sell_quantity',
};
