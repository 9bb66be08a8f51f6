import { type DecimalInput, SafeDecimal } from '../../numbers/SafeDecimal';
import { fillAnnualizedReturns } from '../annualizedReturns';
import type { ExchangeOrder } from '../ExchangeOrder';
import type { ArbitrageOrder } from '../records/ArbitrageOrder';

interface Prices {
  price: number;
  swapPrice: number;
  /** Converts the profit of the swap position into quote coins. */
  swapUnit: DecimalInput;
}

/** The profit of the open spot and swap positions, in quote coins. */
function calcOpenProfit(bot: ArbitrageOrder, { price, swapPrice, swapUnit }: Prices): number {
  const spotProfit = SafeDecimal.sub(price, bot.spotOpenPrice).mul(bot.spotPosition);
  const swapProfit = SafeDecimal.sub(swapPrice, bot.swapOpenPrice).mul(bot.swapPosition);
  return spotProfit.add(swapProfit.mul(swapUnit)).toNumber();
}

function fillTotals(bot: ArbitrageOrder): void {
  const { gridProfit, unRealizedProfit, investment } = bot;
  const toPercent = (profit: DecimalInput) =>
    SafeDecimal.mul(profit, 100).div(investment).toNumber();
  const accumulatedFee = SafeDecimal.sum(bot.spotRealizedPnl, bot.swapRealizedPnl, bot.insuranceFee)
    .sub(bot.spotFee)
    .sub(bot.swapFee)
    .sub(bot.insuranceDeductTotal)
    .sub(bot.strategyDeductTotal);
  const totalProfit = accumulatedFee.add(gridProfit).add(unRealizedProfit);
  bot.accumulatedFee = accumulatedFee.toNumber();
  bot.totalProfit = totalProfit.toNumber();
  bot.gridProfitPercent = toPercent(gridProfit);
  bot.unrealizedProfitPercent = toPercent(unRealizedProfit);
  bot.totalProfitPercent = toPercent(totalProfit);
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
    ? calcOpenProfit(bot, { price, swapPrice, swapUnit: SafeDecimal.div(price, swapPrice) })
    : 0;
  bot.gridProfit = SafeDecimal.mul(bot.totalFundingFee, price).toNumber();
  fillAnnualizedReturns(bot, price);
  fillTotals(bot);
  return order;
}
