import { SmartTradeType } from '../../enums/tradeEnums';
import type { ExchangeOrder } from '../ExchangeOrder';
import type { SmartTradeOrder } from '../records/SmartTradeOrder';

/**
 * Calculates the profit of a trailing purchase, in coins: how many more coins it gives than a
 * purchase at the price `buy`.
 */
function fillBuyOnlyProfit(trade: SmartTradeOrder, isRunning: boolean, price: number): void {
  const bought = isRunning ? price && trade.amount / price : trade.buyAmountFilled;
  if (!bought || trade.buy === 0) return;
  const expected = trade.amount / trade.buy;
  trade.profit = bought - expected;
  trade.profitPercent = (trade.profit * 100) / expected;
}

/**
 * Calculates the profit of a smart trade. Leaves it unchanged until the trade has bought coins and,
 * if it is stopped, sold them.
 */
export function _calcSmartTradeProfit(order: ExchangeOrder, price: number): ExchangeOrder {
  const trade = order.exchangeSmartTradeOrder;
  if (!trade) return order;
  if (trade.smartType === SmartTradeType.smart_trade_buy_only) {
    fillBuyOnlyProfit(trade, order.isRunning, price);
    return order;
  }
  const { buyAmountFilled, buyCost } = trade;
  const valuationPrice = order.isRunning ? price : trade.sellPrice || undefined;
  if (!buyAmountFilled || valuationPrice === undefined) return order;
  const value = buyAmountFilled * valuationPrice;
  trade.profit = buyCost
    ? value - buyCost
    : value + (trade.amount - buyAmountFilled) * trade.buy - trade.totalInvest;
  trade.profitPercent = (trade.profit * 100) / trade.totalInvest;
  return order;
}
