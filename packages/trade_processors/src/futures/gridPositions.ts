import {
  type ExchangeSymbol,
  GRID_TREND,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { volumePerGrid } from '../grids/gridVolume';
import { nearestLine } from '../grids/priceLadder';
import type { FutureGridPlan } from './FutureMarginCalculator';

const { formatterDecimal } = NumberCommonUtils;

/** The position of a futures grid while the price is at one of its lines. */
export interface GridLevelPosition {
  gridPrice: SafeDecimal;
  avgPrice: SafeDecimal;
  /** The size of the position in base coins, positive for long and for short grids. */
  position: SafeDecimal;
}

/**
 * The position of a futures grid at each of its lines. Begins with the largest position, which is
 * the nearest to liquidation: at the bottom of a long grid, and at the top of a short one. From
 * there the grid closes an equal part at each line, until nothing is left at the other end.
 */
export function* getGridsEachAverageOpenPriceAndPositions(
  { ladder, trend, invest, openPrice }: FutureGridPlan,
  { amount }: ExchangeSymbol,
): Generator<GridLevelPosition> {
  const perGrid = formatterDecimal(volumePerGrid(ladder, 0, invest, openPrice), amount);
  if (!ladder || !perGrid.greaterThan(0)) return;
  const isLong = trend === GRID_TREND.long;
  const prices = isLong ? ladder.all() : ladder.all().reverse();
  const openLine = nearestLine(ladder, openPrice);
  const grids = prices.length - 1;
  const linesToAdd = isLong ? openLine : grids - openLine;

  // The cost of all open parts, as if each were one coin. Each pass of the loop goes one line
  // further, where the grid closes one part.
  let cost = SafeDecimal.mul(openPrice, grids - linesToAdd).add(
    SafeDecimal.sum(0, ...prices.slice(0, linesToAdd)),
  );
  for (const [line, gridPrice] of prices.entries()) {
    const units = grids - line;
    const avgPrice = line < linesToAdd ? cost.div(units) : new SafeDecimal(openPrice);
    yield { gridPrice, avgPrice, position: perGrid.mul(units) };
    cost = cost.sub(gridPrice);
  }
}

/**
 * Finds the liquidation price of a futures grid, whose position changes at each line. Begins with
 * the largest position. The first line at which the position isn't liquidated yet gives the price.
 * `priceOf` calculates the liquidation price of a single position.
 */
export function gridLiquidationPrice(
  plan: FutureGridPlan,
  symbol: ExchangeSymbol,
  priceOf: (level: GridLevelPosition) => SafeDecimal,
): SafeDecimal | undefined {
  for (const level of getGridsEachAverageOpenPriceAndPositions(plan, symbol)) {
    if (level.position.isZero()) continue;
    const price = priceOf(level);
    const survivesLine =
      plan.trend === GRID_TREND.long
        ? price.lessThanOrEqualTo(level.gridPrice)
        : price.greaterThanOrEqualTo(level.gridPrice);
    if (survivesLine) return price;
  }
  return undefined;
}
