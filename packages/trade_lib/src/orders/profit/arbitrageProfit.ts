import { fillAnnualizedReturns } from '../annualizedReturns';
import type { ExchangeOrder } from '../ExchangeOrder';
import type { ArbitrageOrder } from '../records/ArbitrageOrder';

/**
 * The profit of the open spot and swap positions, in quote coins. `swapUnit` converts the profit of
 * the swap position into quote coins.
 */
function calcOpenProfit(
  bot: ArbitrageOrder,
  { price, swapPrice, swapUnit }: { price: number; swapPrice: number; swapUnit: number },
): number {
  return (
    (price - bot.spotOpenPrice) * bot.spotPosition +
    (swapPrice - bot.swapOpenPrice) * bot.swapPosition * swapUnit
  );
}

function fillTotals(bot: ArbitrageOrder): void {
  bot.accumulatedFee =
    bot.spotRealizedPnl +
    bot.swapRealizedPnl +
    bot.insuranceFee -
    bot.spotFee -
    bot.swapFee -
    bot.insuranceDeductTotal -
    bot.strategyDeductTotal;
  bot.totalProfit = bot.gridProfit + bot.unRealizedProfit + bot.accumulatedFee;
  bot.gridProfitPercent = (bot.gridProfit / bot.investment) * 100;
  bot.unrealizedProfitPercent = (bot.unRealizedProfit / bot.investment) * 100;
  bot.totalProfitPercent = (bot.totalProfit / bot.investment) * 100;
}

export function _calcFSAProfit(
  order: ExchangeOrder,
  price: number,
  swapPrice?: number,
): ExchangeOrder {
  const bot = order.exchangeFSAOrder;
  if (!bot) return order;
  const isPriced = order.isRunning && price && swapPrice;
  bot.unRealizedProfit = isPriced ? calcOpenProfit(bot, { price, swapPrice, swapUnit: 1 }) : 0;
  fillTotals(bot);
  return order;
}

/**
 * Calculates the profit of a coin-margined arbitrage bot. The profit of its swap position and the
 * funding fees are paid in coins, which are converted at the spot price.
 */
export function _calcCMFSAProfit(
  order: ExchangeOrder,
  price: number,
  swapPrice?: number,
): ExchangeOrder {
  const bot = order.exchangeCMFSAOrder;
  if (!bot) return order;
  const isPriced = order.isRunning && price && swapPrice;
  bot.unRealizedProfit = isPriced
    ? calcOpenProfit(bot, { price, swapPrice, swapUnit: price / swapPrice })
    : 0;
  bot.gridProfit = bot.totalFundingFee * price;
  fillAnnualizedReturns(bot, price);
  fillTotals(bot);
  return order;
}
