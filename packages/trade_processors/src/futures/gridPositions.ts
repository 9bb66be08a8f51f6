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
  /** The average opening price. */
  avgPrice: SafeDecimal;
  /** Base coins, a positive number for both trends. */
  position: SafeDecimal;
}

/**
 * The positions at all lines, the most dangerous one first. A grid opens with one unit for each line
 * between the opening price and its safe end, and adds one at each line on the way to the dangerous
 * end.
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

  // The cost of all open units, if each were one coin. The grid closes one unit at each line on the
  // way to the safe end.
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
