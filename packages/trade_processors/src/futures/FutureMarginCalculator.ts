import type { DecimalInput, GRID_TREND } from '@kestrelvane/trade_lib';
import type { PriceLadder } from '../grids/priceLadder';

/** A futures grid that is not created yet. */
export interface FutureGridPlan {
  /** Absent while the range is incomplete. */
  ladder: PriceLadder | undefined;
  trend: GRID_TREND;
  /** The value of the whole position, with its leverage. */
  invest: string;
  openPrice: string;
  leverage: number;
  /** A fraction. */
  fee: DecimalInput;
  earnAvailable: string;
}

export interface FutureMarginInfo {
  /** The highest leverage that the exchange allows for the pair, where it tells. */
  maxLeverageRate?: number;
  /** The highest value of a position at the chosen leverage, in quote coins. */
  maxPosition?: number;
  /** A decimal text; "" when there is none. */
  liquidationPrice: string;
}

/** What one exchange makes of a grid's margin. */
export interface FutureMarginCalculator {
  isFullPosition: boolean;
  getFutureMarginInfo(plan: FutureGridPlan): FutureMarginInfo;
}
