import { OrderInnerStatus } from '../../enums/tradeEnums';
import type { ExchangeOrder } from '../ExchangeOrder';
import type { TrailingStopLimitOrder } from '../records/stopOrders';

/**
 * The investment of a trailing stop, in quote coins. Without a buy price, the bot sells coins that
 * the user already had.
 */
export function trailingStopInvestment(order: TrailingStopLimitOrder): number {
  if (order.buy === 0) return order.trigger * order.amount;
  return order.buy_amount > 0
    ? (order.average_buy_price || order.buy) * order.buy_amount
    : order.buy * order.amount;
}

/**
 * The profit of a running trailing stop. It is 0 until the coins are bought or, for a bot that only
 * sells, until the sale is triggered.
 */
function calcRunningProfit(
  order: TrailingStopLimitOrder,
  investment: number,
  price: number,
): number {
  if (order.buy === 0) {
    const isTriggered = order.state === OrderInnerStatus.stateStopPriceTest;
    return isTriggered ? order.amount * price - investment : 0;
  }
  return order.buy_amount > 0 ? price * order.buy_amount - investment : 0;
}

export function _calcTrailingStopProfit(order: ExchangeOrder, price = 0): ExchangeOrder {
  const bot = order.exchangeTrailingStopLimitOrder;
  if (!bot) return order;
  const investment = trailingStopInvestment(bot);
  bot.investment = investment;
  bot.profit = order.isRunning
    ? calcRunningProfit(bot, investment, price)
    : bot.trailing_stop_profit;
  return order;
}

export function calcStopLimitProfit(order: ExchangeOrder): ExchangeOrder {
  const bot = order.exchangeStopLimitOrder;
  if (!bot) return order;
  bot.investment = bot.amount * bot.limit;
  if (bot.filled_value > 0) bot.profit = bot.filled_value - bot.investment;
  return order;
}
