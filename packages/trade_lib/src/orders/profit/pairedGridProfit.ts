import { isQuilmo } from '../../exchanges/capabilityQueries';
import { fractionOf } from '../../numbers/priceText';
import { SafeDecimal } from '../../numbers/SafeDecimal';
import type { ExchangeOrder } from '../ExchangeOrder';
import type { InfinityGridOrder, OldGridOrder, PairedGridOrder } from '../records/PairedGridOrder';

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

/**
 * Calculates all profits of an old grid or an infinity grid, under the names that they have in an
 * infinity grid. Calculates with decimals, because screens truncate these figures: 5.0999999 would
 * be shown as 5.0999.
 */
function calcProfits(
  order: ExchangeOrder,
  grid: PairedGridOrder,
  { price, profitBeforeFees, puredProfitBeforeFees }: ProfitInputs,
) {
  const { totalInvest, userDefineFeeRate: feeRate } = grid;
  const toPercent = (profit: SafeDecimal) => fractionOf(profit, totalInvest).mul(100).toNumber();
  const usesOwnRate = feeRate !== null && !isQuilmo(order.exchange);
  const fee = usesOwnRate ? SafeDecimal.mul(feeRate, grid.totalCost) : grid.totalFeeInQuote;
  const puredFee = usesOwnRate ? SafeDecimal.mul(feeRate, grid.puredCost) : grid.puredFeeInQuote;

  const valuationPrice = order.isRunning ? price : grid.closedPrice || grid.latestPrice || price;
  const holdsNothing = grid.latestBaseAmount === 0 && grid.latestQuoteAmount === 0;
  // Until a new bot trades, its investment counts as 0, and all its coins would look like a profit.
  const totalProfit =
    holdsNothing || totalInvest === 0
      ? new SafeDecimal(0)
      : SafeDecimal.mul(valuationPrice, grid.latestBaseAmount)
          .add(grid.latestQuoteAmount)
          .sub(totalInvest);
  const profit = SafeDecimal.sub(profitBeforeFees, fee).add(grid.totalFeeRefundInQuote);
  const puredProfit =
    order.timestamp > PURED_COUNT_SINCE
      ? SafeDecimal.sub(puredProfitBeforeFees, puredFee).add(grid.puredFeeRefundInQuote)
      : profit;
  const unrealizedProfit = totalProfit.sub(profit);
  const puredUnrealizedProfit = totalProfit.sub(puredProfit);
  return {
    totalProfit: totalProfit.toNumber(),
    totalProfitPercent: toPercent(totalProfit),
    profit: profit.toNumber(),
    profitPercent: toPercent(profit),
    unrealizedProfit: unrealizedProfit.toNumber(),
    unrealizedProfitPercent: toPercent(unrealizedProfit),
    puredTotalProfit: totalProfit.toNumber(),
    puredTotalProfitPercent: toPercent(totalProfit),
    puredProfit: puredProfit.toNumber(),
    puredProfitPercent: toPercent(puredProfit),
    puredUnrealizedProfit: puredUnrealizedProfit.toNumber(),
    puredUnrealizedProfitPercent: toPercent(puredUnrealizedProfit),
  } satisfies Partial<InfinityGridOrder>;
}

/** Calculates the profit of an old grid or an infinity grid at this price. */
export function _calcGridProfit(order: ExchangeOrder, price: number): ExchangeOrder {
  const { exchangeGridOrder: oldGrid, exchangeIGOrder: infinityGrid } = order;
  if (oldGrid) {
    const profits = calcProfits(order, oldGrid, {
      price,
      profitBeforeFees: oldGrid.gridProfitOriginal,
      puredProfitBeforeFees: oldGrid.puredGridProfitOriginal,
    });
    const { profit, profitPercent, puredProfit, puredProfitPercent, ...sharedFields } = profits;
    Object.assign(oldGrid, sharedFields, {
      gridProfit: profit,
      gridProfitPercent: profitPercent,
      puredGridProfit: puredProfit,
      puredGridProfitPercent: puredProfitPercent,
    } satisfies Partial<OldGridOrder>);
  } else if (infinityGrid) {
    const profits = calcProfits(order, infinityGrid, {
      price,
      profitBeforeFees: infinityGrid.profitOriginal,
      puredProfitBeforeFees: infinityGrid.puredProfitOrigin,
    });
    Object.assign(infinityGrid, profits);
  }
  return order;
}
