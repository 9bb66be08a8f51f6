/*
 * Solves for the price at which a position's margin, plus its profit or loss, just covers the
 * maintenance margin and the closing fee.
 */
import { GRID_TREND, SafeDecimal } from '@kestrelvane/trade_lib';
import { SingleFutureMarginCalculator } from './SingleFutureMarginCalculator';

const MAINTENANCE_RATE = new SafeDecimal(0.005);
const CLOSING_FEE = 0.0006;

export class BitgetFutureMarginCalculator extends SingleFutureMarginCalculator {
  getMaintenanceMarginRate(): SafeDecimal {
    return MAINTENANCE_RATE;
  }

  override getLiquidationPrice(
    initMargin: SafeDecimal,
    avgPrice: SafeDecimal,
    position: SafeDecimal,
    _leverage: number,
    trend: GRID_TREND,
  ): SafeDecimal {
    const cost = position.mul(avgPrice);
    const marginAndFee = MAINTENANCE_RATE.add(CLOSING_FEE);
    // A long that cost 1945 with a margin of 389 and 20 coins gives 1556 ÷ (0.9944 × 20), about
    // 78.24.
    return trend === GRID_TREND.long
      ? cost.sub(initMargin).div(SafeDecimal.sub(1, marginAndFee).mul(position))
      : cost.add(initMargin).div(SafeDecimal.add(1, marginAndFee).mul(position));
  }
}
