import { SmartTradeType } from '../../enums/tradeEnums';
import type { ExchangeOrder } from '../ExchangeOrder';
import type { SmartTradeOrder } from '../records/SmartTradeOrder';

/**
 * The profit in coins: how many more coins the trailing purchase gives than one at the buy price.
 */
function fillBuyOnlyProfit(trade: SmartTradeOrder, isRunning: boolean, price: number): void {
  const bought = isRunning ? price && trade.amount / price : trade.buyAmountFilled;
  if (!bought || trade.buy === 0) return;
  const expected = trade.amount / trade.buy;
  trade.profit = bought - expected;
  trade.profitPercent = (trade.profit * 100) / expected;
}

/** Leaves the profit unchanged until coins are bought and, for a stopped trade, sold. */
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
