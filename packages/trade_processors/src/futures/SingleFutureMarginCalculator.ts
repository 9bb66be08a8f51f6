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
 * Finds the liquidation price of a futures grid, whose position changes at each line. Checks the
 * lines from the end of the range where the position is largest: the bottom of a long grid, the top
 * of a short one. The first line at which the position isn't liquidated yet gives the price. The
 * formula for a single position depends on the exchange.
 */
export abstract class SingleFutureMarginCalculator implements FutureMarginCalculator {
  isFullPosition = false;

  constructor(readonly symbol: ExchangeSymbol) {}

  /** The fraction of the position's value that must remain as margin. */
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
      const survivesLine = isLong
        ? price.lessThanOrEqualTo(gridPrice)
        : price.greaterThanOrEqualTo(gridPrice);
      if (survivesLine) {
        const rounding = isLong ? SafeDecimal.ROUND_CEIL : SafeDecimal.ROUND_FLOOR;
        const liquidationPrice = price.isFinite()
          ? NumberCommonUtils.formatterDecimalToStr(price, this.symbol.precision, rounding)
          : '';
        return { liquidationPrice };
      }
    }
    return { liquidationPrice: '' };
  }

  /** The price at which only the maintenance margin is left. */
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
