import {
  type DecimalInput,
  type ExchangeSymbol,
  GRID_TREND,
  type GRID_TYPE,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { volumePerGrid } from '../grids/gridVolume';
import { startPriceOf } from '../grids/startPrice';
import type { FutureMarginCalculator, FutureMarginInfo } from './FutureMarginCalculator';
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

  getGridsEachAverageOpenPriceAndPositions = getGridsEachAverageOpenPriceAndPositions;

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
    _fee: DecimalInput,
    earnAvailable: string,
  ): FutureMarginInfo {
    const { amount, precision } = this.symbol;
    const openPrice = startPriceOf(triggerPrice, currentPrice);
    const volume = volumePerGrid(top, bottom, count, 0, invest, openPrice, gridType);
    const positions = getGridsEachAverageOpenPriceAndPositions(
      top,
      bottom,
      count,
      trend,
      gridType,
      openPrice,
      NumberCommonUtils.formatterDecimal(volume, amount),
    );
    const isLong = trend === GRID_TREND.long;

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
          ? NumberCommonUtils.formatterDecimalToStr(price, precision, rounding)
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
