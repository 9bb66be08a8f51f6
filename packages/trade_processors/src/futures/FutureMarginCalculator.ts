import type { DecimalInput, GRID_TREND } from '@kestrelvane/trade_lib';
import type { PriceLadder } from '../grids/priceLadder';

export interface FutureGridPlan {
  /** The grid's lines; absent while its range is incomplete. */
  ladder: PriceLadder | undefined;
  trend: GRID_TREND;
  /** The investment: the value of the whole position, with its leverage. */
  invest: string;
  openPrice: string;
  leverage: number;
  /** The trading fee as a fraction. */
  fee: DecimalInput;
  earnAvailable: string;
}

export interface FutureMarginInfo {
  /** The highest leverage that the exchange allows for the pair, if it is known. */
  maxLeverageRate?: number;
  /** The highest value of a position at the chosen leverage, in quote coins. */
  maxPosition?: number;
  /** The liquidation price as a decimal text; "" when there is none. */
  liquidationPrice: string;
}

/**
 * The margin rules of one exchange, from which the liquidation price of a futures grid is
 * estimated.
 */
export interface FutureMarginCalculator {
  /** Whether the whole balance backs the position, not only its own margin. */
  readonly isFullPosition: boolean;
  getFutureMarginInfo(plan: FutureGridPlan): FutureMarginInfo;
}
