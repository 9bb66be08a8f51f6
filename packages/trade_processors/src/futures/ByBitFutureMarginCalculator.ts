/*
 * Supplies a maintenance margin rate that grows with the position's value, whose sign does not
 * matter.
 */
import type { SafeDecimal } from '@kestrelvane/trade_lib';
import { SingleFutureMarginCalculator } from './SingleFutureMarginCalculator';
import { steppedRate } from './steppedRate';

const FIRST_RATE = 0.005;
const STEP = 1_000_000;

export class ByBitFutureMarginCalculator extends SingleFutureMarginCalculator {
  getMaintenanceMarginRate(position: SafeDecimal, avgPrice: SafeDecimal): SafeDecimal {
    // Up to 1,000,000 the rate is 0.005; a value of 2,500,000 reaches 0.015.
    return steppedRate(position.mul(avgPrice).abs(), {
      firstRate: FIRST_RATE,
      growth: FIRST_RATE,
      base: STEP,
      step: STEP,
    });
  }
}
