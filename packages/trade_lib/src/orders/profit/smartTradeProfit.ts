import { SmartTradeType } from '../../enums/tradeEnums';
import { SafeDecimal } from '../../numbers/SafeDecimal';
import type { ExchangeOrder } from '../ExchangeOrder';
import type { SmartTradeOrder } from '../records/SmartTradeOrder';

/** `investment` is counted in the coin of the profit. */
function fillProfit(
  trade: SmartTradeOrder,
  profit: SafeDecimal,
  investment: SafeDecimal | number,
): void {
  trade.profit = profit.toNumber();
  trade.profitPercent = profit.mul(100).div(investment).toNumber();
}

/**
 * Calculates the profit of a trailing purchase, in coins: how many more coins it gives than a
 * purchase at the price `buy`.
 */
function fillBuyOnlyProfit(trade: SmartTradeOrder, isRunning: boolean, price: number): void {
  const { amount, buy, buyAmountFilled } = trade;
  const bought = isRunning ? price && SafeDecimal.div(amount, price) : buyAmountFilled;
  if (!bought || amount === 0 || buy === 0) return;
  const expected = SafeDecimal.div(amount, buy);
  fillProfit(trade, SafeDecimal.sub(bought, expected), expected);
}

/**
 * Calculates the profit of a smart trade. Leaves it unchanged until the trade has bought coins and,
 * if it is stopped, sold them. Calculates with decimals: with a floating-point error, a trade
 * without a profit would seem to have a loss.
 *
 * After the sale, this is the profit that the service reports, because the record contains the fee
 * of the sale nowhere else. If the service reports none, the calculated profit lacks that fee.
 */
export function _calcSmartTradeProfit(order: ExchangeOrder, price: number): ExchangeOrder {
  const trade = order.exchangeSmartTradeOrder;
  if (!trade) return order;
  if (trade.smartType === SmartTradeType.smart_trade_buy_only) {
    fillBuyOnlyProfit(trade, order.isRunning, price);
    return order;
  }
  const { buyAmountFilled, buyCost, totalInvest, trailingStopProfit } = trade;
  if (!order.isRunning && trailingStopProfit) {
    fillProfit(trade, new SafeDecimal(trailingStopProfit), totalInvest);
    return order;
  }
  const valuationPrice = order.isRunning ? price : trade.sellPrice || undefined;
  if (!buyAmountFilled || valuationPrice === undefined) return order;
  const value = SafeDecimal.mul(buyAmountFilled, valuationPrice);
  const unspent = SafeDecimal.sub(trade.amount, buyAmountFilled).mul(trade.buy);
  const profit = buyCost ? value.sub(buyCost) : value.add(unspent).sub(totalInvest);
  fillProfit(trade, profit, totalInvest);
  return order;
}
