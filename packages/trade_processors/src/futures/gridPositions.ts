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
export function getGridsEachAverageOpenPriceAndPositions(
  { ladder, trend, invest, openPrice }: FutureGridPlan,
  { amount }: ExchangeSymbol,
): GridLevelPosition[] {
  const perGrid = formatterDecimal(volumePerGrid(ladder, 0, invest, openPrice), amount);
  if (!ladder || !perGrid.greaterThan(0)) return [];
  const opened = nearestLine(ladder, openPrice);
  const isLong = trend === GRID_TREND.long;
  const prices = isLong ? ladder.all() : ladder.all().reverse();
  const open = isLong ? opened : prices.length - 1 - opened;

  // Seen from the far end each line adds one quantity, at the line's price once it is past the
  // opening one.
  const positions: GridLevelPosition[] = [];
  let paid = new SafeDecimal(0);
  for (let line = prices.length - 1; line >= 0; line -= 1) {
    const held = prices.length - 1 - line;
    const gridPrice = prices[line] ?? new SafeDecimal(0);
    if (held > 0) paid = paid.add(line >= open ? openPrice : gridPrice);
    positions.push({
      gridPrice,
      avgPrice: held > 0 ? paid.div(held) : new SafeDecimal(openPrice),
      position: perGrid.mul(held),
    });
  }
  return positions.reverse();
}
