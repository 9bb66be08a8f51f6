import {
  type DecimalInput,
  type ExchangeSymbol,
  GRID_TREND,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import type {
  FutureGridPlan,
  FutureMarginCalculator,
  FutureMarginInfo,
} from './FutureMarginCalculator';
import { getGridsEachAverageOpenPriceAndPositions } from './gridPositions';

/**
 * Finds where a grid's position would be closed by force: each line is asked, from the dangerous
 * end, which price the position held there would not survive. How that follows from the margin is
 * each exchange's own matter.
 */
export abstract class SingleFutureMarginCalculator implements FutureMarginCalculator {
  /** The whole balance backs the position, not only its own margin. */
  isFullPosition = false;

  constructor(readonly symbol: ExchangeSymbol) {}

  /** Which share of a position must stay covered. */
  abstract getMaintenanceMarginRate(
    position: SafeDecimal,
    avgPrice: SafeDecimal,
    leverage: number,
  ): SafeDecimal;

  getLiquidationPrice(
    initMargin: SafeDecimal,
    avgPrice: SafeDecimal,
    position: SafeDecimal,
    leverage: number,
    trend: GRID_TREND,
  ): SafeDecimal {
    return SingleFutureMarginCalculator.CalculateLiquidationPriceFunctionOne(
      this.getMaintenanceMarginRate(position, avgPrice, leverage),
      initMargin,
      avgPrice,
      position,
      trend,
    );
  }

  getInitMargin(
    position: SafeDecimal,
    avgPrice: SafeDecimal,
    leverage: number,
    earnAvailable: DecimalInput,
  ): SafeDecimal {
    return this.isFullPosition
      ? new SafeDecimal(earnAvailable)
      : avgPrice.mul(position).div(leverage);
  }

  getFutureMarginInfo(plan: FutureGridPlan): FutureMarginInfo {
    const { trend, leverage, earnAvailable } = plan;
    const isLong = trend === GRID_TREND.long;
    const positions = getGridsEachAverageOpenPriceAndPositions(plan, this.symbol);
    for (const { gridPrice, avgPrice, position } of positions) {
      if (position.isZero()) continue;
      const margin = this.getInitMargin(position, avgPrice, leverage, earnAvailable);
      const price = SafeDecimal.max(
        this.getLiquidationPrice(margin, avgPrice, position, leverage, trend),
        0,
      );
      const isReached = isLong
        ? price.lessThanOrEqualTo(gridPrice)
        : price.greaterThanOrEqualTo(gridPrice);
      if (isReached) {
        const rounding = isLong ? SafeDecimal.ROUND_CEIL : SafeDecimal.ROUND_FLOOR;
        const liquidationPrice = price.isFinite()
          ? NumberCommonUtils.formatterDecimalToStr(price, this.symbol.precision, rounding)
          : '';
        return { liquidationPrice };
      }
    }
    return { liquidationPrice: '' };
  }

  /** The price may move until only the maintenance margin is left. */
  static CalculateLiquidationPriceFunctionOne(
    mmr: DecimalInput,
    initMargin: SafeDecimal,
    avgPrice: SafeDecimal,
    position: SafeDecimal,
    trend: GRID_TREND,
  ): SafeDecimal {
    const maintenance = avgPrice.mul(position).mul(mmr);
    const distance = initMargin.sub(maintenance).div(position).abs();
    return trend === GRID_TREND.long ? avgPrice.sub(distance) : avgPrice.add(distance);
  }
}
