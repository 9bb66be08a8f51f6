/*
 * Estimates the liquidation price of a futures grid. getFutureMarginInfo hands
 * gridLiquidationPrice a callback, which calculates the margin and then the liquidation price for
 * one position at a time, beginning with the largest. Subclasses supply the maintenance margin
 * rate, which may differ with the size of each position.
 */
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
import { gridLiquidationPrice } from './gridPositions';

/**
 * Margin rules with one maintenance margin rate for a whole position. How high the rate is depends
 * on the exchange.
 */
export abstract class SingleFutureMarginCalculator implements FutureMarginCalculator {
  readonly isFullPosition: boolean = false;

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
    // When the whole balance backs the position, the margin doesn't depend on its size. Otherwise
    // 0.5 coins at 40000 with leverage 10 need 2000.
    return this.isFullPosition
      ? new SafeDecimal(earnAvailable)
      : avgPrice.mul(position).div(leverage);
  }

  getFutureMarginInfo(plan: FutureGridPlan): FutureMarginInfo {
    const { trend, leverage, earnAvailable } = plan;
    const price = gridLiquidationPrice(plan, this.symbol, ({ avgPrice, position }) => {
      const margin = this.getInitMargin(position, avgPrice, leverage, earnAvailable);
      // A large margin can push the result for a long position below zero, which is no possible
      // price.
      return SafeDecimal.max(
        this.getLiquidationPrice(margin, avgPrice, position, leverage, trend),
        0,
      );
    });
    // Rounds towards the opening price, so the shown price is never further away than the
    // calculated one.
    const rounding = trend === GRID_TREND.long ? SafeDecimal.ROUND_CEIL : SafeDecimal.ROUND_FLOOR;
    return {
      liquidationPrice: price?.isFinite()
        ? NumberCommonUtils.formatterDecimalToStr(price, this.symbol.precision, rounding)
        : '',
    };
  }

  /** The price at which only the maintenance margin is left. */
  static CalculateLiquidationPriceFunctionOne(
    mmr: DecimalInput,
    initMargin: SafeDecimal,
    avgPrice: SafeDecimal,
    position: SafeDecimal,
    trend: GRID_TREND,
  ): SafeDecimal {
    // With a rate of 0.005, 0.5 coins at 40000 and a margin of 2000, maintenance is 100 and the
    // distance 1900 ÷ 0.5 = 3800: 36200 for long, 43800 for short. The position must not be zero;
    // gridLiquidationPrice skips such lines.
    const maintenance = avgPrice.mul(position).mul(mmr);
    const distance = initMargin.sub(maintenance).div(position).abs();
    return trend === GRID_TREND.long ? avgPrice.sub(distance) : avgPrice.add(distance);
  }
}
