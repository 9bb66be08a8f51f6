import { isQuilmo } from '../../exchanges/capabilityQueries';
import type { ExchangeOrder } from '../ExchangeOrder';
import type { PairedGridOrder } from '../records/PairedGridOrder';

/**
 * 9 August 2019, 04:00 UTC. For bots that were created later, the server sends a second value of
 * each profit, in fields that begin with "pured".
 */
const PURED_COUNT_SINCE = 1565323200000;

interface ProfitInputs {
  price: number;
  profitBeforeFees: number;
  puredProfitBeforeFees: number;
}

interface RealisedProfit {
  profit: number;
  percent: number;
  puredProfit: number;
  puredPercent: number;
}

/**
 * Writes the profits into the fields that the old grid and the infinity grid share. Returns the
 * realised profit, for which the two types have different fields.
 */
function fillProfit(
  order: ExchangeOrder,
  grid: PairedGridOrder,
  { price, profitBeforeFees, puredProfitBeforeFees }: ProfitInputs,
): RealisedProfit {
  const { totalInvest, userDefineFeeRate: feeRate } = grid;
  const toPercent = (profit: number) => (totalInvest === 0 ? 0 : (profit * 100) / totalInvest);
  const usesOwnRate = feeRate !== null && !isQuilmo(order.exchange);
  const fee = usesOwnRate ? feeRate * grid.totalCost : grid.totalFeeInQuote;
  const puredFee = usesOwnRate ? feeRate * grid.puredCost : grid.puredFeeInQuote;

  const holdsNothing = grid.latestBaseAmount === 0 && grid.latestQuoteAmount === 0;
  grid.totalProfit = holdsNothing
    ? 0
    : price * grid.latestBaseAmount + grid.latestQuoteAmount - totalInvest;
  grid.totalProfitPercent = toPercent(grid.totalProfit);
  const profit = profitBeforeFees - fee + grid.totalFeeRefundInQuote;
  grid.unrealizedProfit = grid.totalProfit - profit;
  grid.unrealizedProfitPercent = toPercent(grid.unrealizedProfit);

  const puredProfit =
    order.timestamp > PURED_COUNT_SINCE
      ? puredProfitBeforeFees - puredFee + grid.puredFeeRefundInQuote
      : profit;
  grid.puredTotalProfit = grid.totalProfit;
  grid.puredTotalProfitPercent = grid.totalProfitPercent;
  grid.puredUnrealizedProfit = grid.puredTotalProfit - puredProfit;
  grid.puredUnrealizedProfitPercent = toPercent(grid.puredUnrealizedProfit);

  return {
    profit,
    percent: toPercent(profit),
    puredProfit,
    puredPercent: toPercent(puredProfit),
  };
}

/** Calculates the profit of an old grid or an infinity grid at this price. */
export function _calcGridProfit(order: ExchangeOrder, price: number): ExchangeOrder {
  const { exchangeGridOrder: oldGrid, exchangeIGOrder: infinityGrid } = order;
  const grid = oldGrid ?? infinityGrid;
  if (!grid) return order;
  const valuationPrice = order.isRunning ? price : grid.closedPrice || grid.latestPrice || price;
  if (oldGrid) {
    const realised = fillProfit(order, oldGrid, {
      price: valuationPrice,
      profitBeforeFees: oldGrid.gridProfitOriginal,
      puredProfitBeforeFees: oldGrid.puredGridProfitOriginal,
    });
    oldGrid.gridProfit = realised.profit;
    oldGrid.gridProfitPercent = realised.percent;
    oldGrid.puredGridProfit = realised.puredProfit;
    oldGrid.puredGridProfitPercent = realised.puredPercent;
  } else if (infinityGrid) {
    const realised = fillProfit(order, infinityGrid, {
      price: valuationPrice,
      profitBeforeFees: infinityGrid.profitOriginal,
      puredProfitBeforeFees: infinityGrid.puredProfitOrigin,
    });
    infinityGrid.profit = realised.profit;
    infinityGrid.profitPercent = realised.percent;
    infinityGrid.puredProfit = realised.puredProfit;
    infinityGrid.puredProfitPercent = realised.puredPercent;
  }
  return order;
}
