import type { ArbitrageOrder, ExchangeOrder } from '@kestrelvane/trade_lib';

/**
 * The data of an arbitrage bot: the fields that both kinds of these bots have. Undefined for other
 * bots.
 */
export const arbitrageOf = (order: ExchangeOrder): ArbitrageOrder | undefined =>
  order.exchangeFSAOrder ?? order.exchangeCMFSAOrder;
