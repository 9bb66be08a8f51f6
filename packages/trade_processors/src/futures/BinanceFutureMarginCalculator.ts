import {
  type DecimalInput,
  type ExchangeSymbol,
  GRID_TREND,
  type LeverageConfigure,
  type MarginLevel,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import type {
  FutureGridPlan,
  FutureMarginCalculator,
  FutureMarginInfo,
} from './FutureMarginCalculator';
import { gridLiquidationPrice } from './gridPositions';
import { maxPositionAt } from './leverageLevels';

interface LeveragedPosition {
  avgPrice: DecimalInput;
  position: DecimalInput;
  /**
   * The trading fee as a fraction. The formula adds it to amounts of money, which hardly changes the
   * price.
   */
  fee: DecimalInput;
  initMarginRate: DecimalInput;
  deduction: DecimalInput;
  trend: GRID_TREND;
}

function liquidationPriceAtLevel(
  { avgPrice, position, fee, initMarginRate, deduction, trend }: LeveragedPosition,
  { ratio, calc_n }: MarginLevel,
): SafeDecimal {
  const direction = trend === GRID_TREND.long ? -1 : 1;
  const onePlus = (rate: DecimalInput) => SafeDecimal.mul(rate, direction).add(1);
  const costs = SafeDecimal.sub(fee, deduction).sub(calc_n);
  return onePlus(initMarginRate)
    .mul(avgPrice)
    .mul(position)
    .add(costs)
    .div(onePlus(ratio).mul(position));
}

/**
 * Calculates the liquidation price twice. The margin level depends on the position's value at this
 * price, so the first result, for the lowest level, only serves to find the right level.
 */
function liquidationPriceOf(
  leveraged: LeveragedPosition,
  levels: readonly MarginLevel[],
): SafeDecimal {
  const [lowest, ...higher] = [...levels].sort((a, b) => Number(a.value) - Number(b.value));
  if (!lowest) return new SafeDecimal(0);
  const estimate = liquidationPriceAtLevel(leveraged, lowest);
  const value = SafeDecimal.abs(leveraged.position).mul(estimate);
  const level = higher.findLast((each) => value.greaterThanOrEqualTo(each.value));
  return level ? liquidationPriceAtLevel(leveraged, level) : estimate;
}

/** Formats a liquidation price; "" for a position that is never liquidated. */
const writePrice = (price: SafeDecimal): string =>
  price.isFinite() && price.greaterThan(0) ? price.toFixed() : '';

/**
 * Binance's margin rules. The exchange publishes its maintenance margins and its limits for each
 * leverage in a file.
 */
export class BinanceFutureMarginCalculator implements FutureMarginCalculator {
  readonly isFullPosition = false;

  constructor(
    readonly symbol: ExchangeSymbol,
    /**
     * The pair's entry in the file of margins. Without it, no limit and no liquidation price is
     * known.
     */
    readonly symbolConfigure?: LeverageConfigure,
  ) {}

  getMaxLeverage(): number | undefined {
    return this.symbolConfigure && Number(this.symbolConfigure.max_leverage);
  }

  getMaxPosition(leverage: number): number | undefined {
    return maxPositionAt(this.symbolConfigure?.max_position_levels, leverage);
  }

  getFutureMarginInfo(plan: FutureGridPlan): FutureMarginInfo {
    return {
      maxLeverageRate: this.getMaxLeverage(),
      maxPosition: this.getMaxPosition(plan.leverage),
      liquidationPrice: this.calculateGridLiquidationPrice(plan),
    };
  }

  calculateGridLiquidationPrice(plan: FutureGridPlan): string {
    const levels = this.symbolConfigure?.maintenance_margin_levels;
    if (!levels?.length) return '';
    const { trend, leverage, fee } = plan;
    const initMarginRate = SafeDecimal.div(1, leverage);
    const price = gridLiquidationPrice(plan, this.symbol, ({ avgPrice, position }) =>
      liquidationPriceOf({ avgPrice, position, fee, initMarginRate, deduction: 0, trend }, levels),
    );
    return price
      ? writePrice(price.toDecimalPlaces(this.symbol.precision, SafeDecimal.ROUND_CEIL))
      : '';
  }

  static getLiquidationPrice = (
    avgPrice: DecimalInput,
    position: DecimalInput,
    fee: DecimalInput,
    initMarginRate: DecimalInput,
    deduction: DecimalInput,
    level: MarginLevel,
    trend: GRID_TREND,
  ): SafeDecimal =>
    liquidationPriceAtLevel({ avgPrice, position, fee, initMarginRate, deduction, trend }, level);

  /**
   * The liquidation price as a decimal text; "" without margin levels, and for a position that is
   * never liquidated.
   */
  static getLiquidationPriceMatchMaintenances = (
    avgPrice: DecimalInput,
    position: DecimalInput,
    fee: DecimalInput,
    initMarginRate: DecimalInput,
    deduction: DecimalInput,
    levels: readonly MarginLevel[],
    trend: GRID_TREND,
  ): string =>
    writePrice(
      liquidationPriceOf({ avgPrice, position, fee, initMarginRate, deduction, trend }, levels),
    );
}
