import { GRID_TREND } from '../enums/tradeEnums';
import { SafeDecimal } from '../numbers/SafeDecimal';
import type { GridOrderType } from './innerOrder';

/**
 * Whether a grid earns its base coin. Its cost and its profit must be counted in the same coin, so
 * both calculations use this function.
 */
export function earnsBase(
  type: GridOrderType,
  grid: { trend?: GRID_TREND; earnCoin?: string },
  base: string,
): boolean {
  switch (type) {
    case 'short_grid':
    case 'short_leverage_grid':
      return true;
    case 'grid_pro':
    case 'grid_v3':
    case 'leverage_grid':
      return grid.trend === GRID_TREND.short;
    case 'loan_grid':
      return grid.earnCoin === base.toUpperCase();
    case 'grid_classic':
    case 'future_grid':
      return false;
  }
}

/**
 * The investment in a grid, converted into quote coins at the trigger price (`condition`) or, if
 * the bot has none, at the opening price.
 */
export function _calcTotalCostByEarnQuote(
  initBaseAmount: number,
  initPrice: number,
  condition: number | undefined,
  initQuoteAmount: number,
): number {
  return new SafeDecimal(initBaseAmount)
    .mul(condition || initPrice)
    .add(initQuoteAmount)
    .toNumber();
}

/** The investment in a grid, converted into base coins; 0 while the bot has no opening price. */
export function _calcTotalCostByEarnBase(
  initBaseAmount: number,
  initPrice: number,
  condition: number | undefined,
  initQuoteAmount: number,
): number {
  if (initPrice === 0) return 0;
  return new SafeDecimal(initQuoteAmount)
    .div(condition || initPrice)
    .add(initBaseAmount)
    .toNumber();
}
