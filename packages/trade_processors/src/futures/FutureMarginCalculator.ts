import type { DecimalInput, GRID_TREND, GRID_TYPE } from '@kestrelvane/trade_lib';

export interface FutureMarginInfo {
  /** The highest leverage that the exchange allows for the pair, where it tells. */
  maxLeverageRate?: number;
  /** The highest value of a position at the chosen leverage, in quote coins. */
  maxPosition?: number;
  /** A decimal text; "" when there is none. */
  liquidationPrice: string;
}

/** What one exchange makes of a futures grid that is not created yet. */
export interface FutureMarginCalculator {
  isFullPosition: boolean;
  getFutureMarginInfo(
    top: string,
    bottom: string,
    count: string,
    trend: GRID_TREND,
    gridType: GRID_TYPE,
    invest: string,
    currentPrice: string,
    triggerPrice: string,
    leverage: number,
    fee: DecimalInput,
    earnAvailable: string,
  ): FutureMarginInfo;
}
