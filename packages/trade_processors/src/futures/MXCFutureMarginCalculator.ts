import { isNonZeroNumber, SafeDecimal } from '@kestrelvane/trade_lib';
import { SingleFutureMarginCalculator } from './SingleFutureMarginCalculator';
import { steppedRate } from './steppedRate';

export class MXCFutureMarginCalculator extends SingleFutureMarginCalculator {
  /**
   * Calculates the margin rate from the rules that the exchange publishes with each pair. The rules
   * count positions in contracts.
   */
  getMaintenanceMarginRate(position: SafeDecimal, avgPrice: SafeDecimal): SafeDecimal {
    const { maintenanceMarginRate, contractSize, riskBaseVol, riskIncrVol, riskIncrMmr } =
      this.symbol;
    const rules = [maintenanceMarginRate, contractSize, riskBaseVol, riskIncrVol];
    if (!rules.every(isNonZeroNumber)) return new SafeDecimal(0);
    const volume = position.mul(avgPrice).div(contractSize).abs();
    return steppedRate(volume, {
      firstRate: maintenanceMarginRate,
      growth: riskIncrMmr,
      base: riskBaseVol,
      step: riskIncrVol,
    });
  }
}
