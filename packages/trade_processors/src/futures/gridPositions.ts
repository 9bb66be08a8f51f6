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

/** What a futures grid holds while the price stands at one of its lines. */
export interface GridLevelPosition {
  gridPrice: SafeDecimal;
  /** What was paid for one coin on average. */
  avgPrice: SafeDecimal;
  /** Base coins, above 0 for both trends. */
  position: SafeDecimal;
}

/**
 * The positions at all lines, the most dangerous one first. A grid begins with one quantity for
 * each line between the opening price and its far end, and takes one more at each line on the way
 * to the dangerous end.
 */
export function* getGridsEachAverageOpenPriceAndPositions(
  { ladder, trend, invest, openPrice }: FutureGridPlan,
  { amount }: ExchangeSymbol,
): Generator<GridLevelPosition> {
  const perGrid = formatterDecimal(volumePerGrid(ladder, 0, invest, openPrice), amount);
  if (!ladder || !perGrid.greaterThan(0)) return;
  const isLong = trend === GRID_TREND.long;
  const prices = isLong ? ladder.all() : ladder.all().reverse();
  const opened = nearestLine(ladder, openPrice);
  const grids = prices.length - 1;
  const taken = isLong ? opened : grids - opened;

  // What one coin a grid has cost; each line on the way back gives one of them away.
  let paid = SafeDecimal.mul(openPrice, grids - taken).add(
    SafeDecimal.sum(0, ...prices.slice(0, taken)),
  );
  for (const [line, gridPrice] of prices.entries()) {
    const held = grids - line;
    const avgPrice = line < taken ? paid.div(held) : new SafeDecimal(openPrice);
    yield { gridPrice, avgPrice, position: perGrid.mul(held) };
    paid = paid.sub(gridPrice);
  }
}
