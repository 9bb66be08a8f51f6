import { OrderInnerStatus } from '../../enums/tradeEnums';
import type { ExchangeOrder } from '../ExchangeOrder';
import { earnsBase } from '../gridEarnings';
import { getGridInnerOrder, isGridOrderType } from '../innerOrder';
import type { InnerOrderInfo } from '../records/InnerOrderInfo';

/** While the server still locks the funds, the amounts held say nothing about the profit. */
function isSettingUp(innerStatus: OrderInnerStatus | undefined): boolean {
  return innerStatus === OrderInnerStatus.lockCurrency;
}

function fillProfit(grid: InnerOrderInfo, totalProfit: number, gridProfit: number): InnerOrderInfo {
  const { totalCost } = grid;
  const toPercent = (profit: number) => (totalCost === 0 ? 0 : (profit * 100) / totalCost);
  grid.totalProfit = totalProfit;
  grid.gridProfit = gridProfit;
  grid.unRealizedProfit = totalCost === 0 || totalProfit === 0 ? 0 : totalProfit - gridProfit;
  grid.gridProfitPercent = toPercent(gridProfit);
  grid.unrealizedProfitPercent = toPercent(grid.unRealizedProfit);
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
    ? 0
    : grid.latestBaseAmount * price + grid.latestQuoteAmount - grid.totalCost;
  return fillProfit(grid, totalProfit, grid.gridProfitOriginal - grid.pairedFeeInQuote);
}

export function _calcGridProfitByEarnBase(
  grid: InnerOrderInfo,
  innerStatus: OrderInnerStatus | undefined,
  price: number,
): InnerOrderInfo {
  const isUnknown =
    grid.totalCost === 0 || price === 0 || grid.initPrice === 0 || isSettingUp(innerStatus);
  const totalProfit = isUnknown
    ? 0
    : grid.latestQuoteAmount / price + grid.latestBaseAmount - grid.totalCost;
  const gridProfit = price === 0 ? 0 : grid.gridProfitOriginal / price - grid.pairedFeeInBase;
  return fillProfit(grid, totalProfit, gridProfit);
}

/** The eight newer grid types. A stopped bot is valued at the price at which it closed. */
export function _calcGridProProfit(order: ExchangeOrder, price: number): ExchangeOrder {
  const grid = getGridInnerOrder(order);
  if (!grid || !isGridOrderType(order.orderType)) return order;
  const calcProfit = earnsBase(order.orderType, grid, order.base)
    ? _calcGridProfitByEarnBase
    : _calcGridProfitByEarnQuote;
  calcProfit(grid, order.innerStatus, order.isRunning ? price : grid.closedPrice || price);
  return order;
}
