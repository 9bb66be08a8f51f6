import { OrderInnerStatus } from '../../enums/tradeEnums';
import { SafeDecimal } from '../../numbers/SafeDecimal';
import type { ExchangeOrder } from '../ExchangeOrder';
import type { TrailingStopLimitOrder } from '../records/stopOrders';

const times = (price: number, amount: number) => SafeDecimal.mul(price, amount).toNumber();

/**
 * The investment of a trailing stop, in quote coins. Without a buy price, the bot sells coins that
 * the user already had.
 */
export function trailingStopInvestment(order: TrailingStopLimitOrder): number {
  if (order.buy === 0) return times(order.trigger, order.amount);
  return order.buy_amount > 0
    ? times(order.average_buy_price || order.buy, order.buy_amount)
    : times(order.buy, order.amount);
}

/**
 * The amount of coins that a trailing stop sells. It is 0 until the coins are bought or, for a bot
 * that only sells, until the sale is triggered.
 */
function amountForSale({ buy, buy_amount, amount, state }: TrailingStopLimitOrder): number {
  if (buy !== 0) return buy_amount;
  return state === OrderInnerStatus.stateStopPriceTest ? amount : 0;
}

export function _calcTrailingStopProfit(order: ExchangeOrder, price = 0): ExchangeOrder {
  const bot = order.exchangeTrailingStopLimitOrder;
  if (!bot) return order;
  const investment = trailingStopInvestment(bot);
  bot.investment = investment;
  if (order.isRunning) {
    const amount = amountForSale(bot);
    bot.profit = amount > 0 ? SafeDecimal.mul(price, amount).sub(investment).toNumber() : 0;
  } else {
    bot.profit = bot.trailing_stop_profit;
  }
  return order;
}

export function calcStopLimitProfit(order: ExchangeOrder): ExchangeOrder {
  const bot = order.exchangeStopLimitOrder;
  if (!bot) return order;
  bot.investment = times(bot.limit, bot.amount);
  if (bot.filled_value > 0) {
    bot.profit = SafeDecimal.sub(bot.filled_value, bot.investment).toNumber();
  }
  return order;
}
