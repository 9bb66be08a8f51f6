import { isQuilmo } from '../../exchanges/capabilityQueries';
import { fractionOf } from '../../numbers/priceText';
import { SafeDecimal } from '../../numbers/SafeDecimal';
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
 * realised profit, for which the two types have different fields. Calculates with decimals, because
 * screens truncate these figures: 5.0999999 would be shown as 5.0999.
 */
function fillProfit(
  order: ExchangeOrder,
  grid: PairedGridOrder,
  { price, profitBeforeFees, puredProfitBeforeFees }: ProfitInputs,
): RealisedProfit {
  const { totalInvest, userDefineFeeRate: feeRate } = grid;
  const toPercent = (profit: SafeDecimal) => fractionOf(profit, totalInvest).mul(100).toNumber();
  const usesOwnRate = feeRate !== null && !isQuilmo(order.exchange);
  const fee = usesOwnRate ? SafeDecimal.mul(feeRate, grid.totalCost) : grid.totalFeeInQuote;
  const puredFee = usesOwnRate ? SafeDecimal.mul(feeRate, grid.puredCost) : grid.puredFeeInQuote;

  const holdsNothing = grid.latestBaseAmount === 0 && grid.latestQuoteAmount === 0;
  const totalProfit = holdsNothing
    ? new SafeDecimal(0)
    : SafeDecimal.mul(price, grid.latestBaseAmount).add(grid.latestQuoteAmount).sub(totalInvest);
  grid.totalProfit = totalProfit.toNumber();
  grid.totalProfitPercent = toPercent(totalProfit);
  const profit = SafeDecimal.sub(profitBeforeFees, fee).add(grid.totalFeeRefundInQuote);
  const unrealizedProfit = totalProfit.sub(profit);
  grid.unrealizedProfit = unrealizedProfit.toNumber();
  grid.unrealizedProfitPercent = toPercent(unrealizedProfit);

  const puredProfit =
    order.timestamp > PURED_COUNT_SINCE
      ? SafeDecimal.sub(puredProfitBeforeFees, puredFee).add(grid.puredFeeRefundInQuote)
      : profit;
  const puredUnrealizedProfit = totalProfit.sub(puredProfit);
  grid.puredTotalProfit = grid.totalProfit;
  grid.puredTotalProfitPercent = grid.totalProfitPercent;
  grid.puredUnrealizedProfit = puredUnrealizedProfit.toNumber();
  grid.puredUnrealizedProfitPercent = toPercent(puredUnrealizedProfit);

  return {
    profit: profit.toNumber(),
    percent: toPercent(profit),
    puredProfit: puredProfit.toNumber(),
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
