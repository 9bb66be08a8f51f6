/*
 * Values newer grid bots at a given price and writes the results into the bot's inner order in
 * place. `_calcGridProProfit` picks the coin in which the bot earns; the function for that coin
 * works out a total profit and a grid profit, and `fillProfit` derives the unrealized part and the
 * percentages from them. Investment, balances and the original grid profit are read but not
 * overwritten, so the same bot can be valued again at another price.
 */
import { OrderInnerStatus } from '../../enums/tradeEnums';
import { fractionOf } from '../../numbers/priceText';
import { SafeDecimal } from '../../numbers/SafeDecimal';
import type { ExchangeOrder } from '../ExchangeOrder';
import { earnsBase } from '../gridEarnings';
import { getGridInnerOrder, isGridOrderType } from '../innerOrder';
import type { InnerOrderInfo } from '../records/InnerOrderInfo';

/**
 * Whether the server is still locking the funds of a new bot. Meanwhile, the bot's amounts say
 * nothing about its profit.
 */
function isSettingUp(innerStatus: OrderInnerStatus | undefined): boolean {
  return innerStatus === OrderInnerStatus.lockCurrency;
}

/** Calculates with decimals: cards truncate these figures, so a floating-point error would show. */
function fillProfit(
  grid: InnerOrderInfo,
  totalProfit: SafeDecimal,
  gridProfit: SafeDecimal,
): InnerOrderInfo {
  const { totalCost } = grid;
  const toPercent = (profit: SafeDecimal) => fractionOf(profit, totalCost).mul(100).toNumber();
  // A total of exactly 0 also stands for an unknown one, so the unrealized profit becomes 0
  // instead of the negated grid profit. The two parts therefore need not add up to the total.
  const unRealizedProfit =
    totalCost === 0 || totalProfit.isZero() ? new SafeDecimal(0) : totalProfit.sub(gridProfit);
  grid.totalProfit = totalProfit.toNumber();
  grid.gridProfit = gridProfit.toNumber();
  grid.unRealizedProfit = unRealizedProfit.toNumber();
  grid.gridProfitPercent = toPercent(gridProfit);
  grid.unrealizedProfitPercent = toPercent(unRealizedProfit);
  grid.totalProfitPercent = toPercent(totalProfit);
  return grid;
}

export function _calcGridProfitByEarnQuote(
  grid: InnerOrderInfo,
  innerStatus: OrderInnerStatus | undefined,
  price: number,
): InnerOrderInfo {
  const isUnknown = grid.totalCost === 0 || price === 0 || isSettingUp(innerStatus);
  const totalProfit = isUnknown
    ? new SafeDecimal(0)
    : new SafeDecimal(grid.latestBaseAmount)
        .mul(price)
        .add(grid.latestQuoteAmount)
        .sub(grid.totalCost);
  // Needs no price, so it stays known while the total is forced to 0: 8 earned less a fee of 1
  // gives 7.
  const gridProfit = new SafeDecimal(grid.gridProfitOriginal).sub(grid.pairedFeeInQuote);
  return fillProfit(grid, totalProfit, gridProfit);
}

export function _calcGridProfitByEarnBase(
  grid: InnerOrderInfo,
  innerStatus: OrderInnerStatus | undefined,
  price: number,
): InnerOrderInfo {
  const isUnknown =
    grid.totalCost === 0 || price === 0 || grid.initPrice === 0 || isSettingUp(innerStatus);
  const totalProfit = isUnknown
    ? new SafeDecimal(0)
    : new SafeDecimal(grid.latestQuoteAmount)
        .div(price)
        .add(grid.latestBaseAmount)
        .sub(grid.totalCost);
  // The original grid profit is in quote coins and is converted at this price, whereas the fee is
  // already in base coins: 8 / 120 - 0.01 is about 0.0567.
  const gridProfit =
    price === 0
      ? new SafeDecimal(0)
      : new SafeDecimal(grid.gridProfitOriginal).div(price).sub(grid.pairedFeeInBase);
  return fillProfit(grid, totalProfit, gridProfit);
}

/**
 * Calculates the profit of the eight newer grid types at this price. For a stopped bot, its closing
 * price is used instead.
 */
export function _calcGridProProfit(order: ExchangeOrder, price: number): ExchangeOrder {
  const grid = getGridInnerOrder(order);
  if (!grid || !isGridOrderType(order.orderType)) return order;
  const calcProfit = earnsBase(order.orderType, grid, order.base)
    ? _calcGridProfitByEarnBase
    : _calcGridProfitByEarnQuote;
  calcProfit(grid, order.innerStatus, order.isRunning ? price : grid.closedPrice || price);
  return order;
}
