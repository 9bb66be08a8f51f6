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
import { getGridsEachAverageOpenPriceAndPositions } from './gridPositions';
import { maxPositionAt } from './leverageLevels';

/** Where a position with this margin would be closed by force, at one level of the exchange. */
function getLiquidationPrice(
  avgPrice: DecimalInput,
  position: DecimalInput,
  fee: DecimalInput,
  initMarginRate: DecimalInput,
  deduction: DecimalInput,
  { ratio, calc_n }: MarginLevel,
  trend: GRID_TREND,
): SafeDecimal {
  const direction = trend === GRID_TREND.long ? -1 : 1;
  const withShare = (share: DecimalInput) => SafeDecimal.mul(share, direction).add(1);
  const kept = SafeDecimal.sub(fee, deduction).sub(calc_n);
  return withShare(initMarginRate)
    .mul(avgPrice)
    .mul(position)
    .add(kept)
    .div(withShare(ratio).mul(position));
}

/** The level of a position depends on its value at the very price. */
function priceAtOwnLevel(
  avgPrice: DecimalInput,
  position: DecimalInput,
  fee: DecimalInput,
  initMarginRate: DecimalInput,
  deduction: DecimalInput,
  levels: readonly MarginLevel[],
  trend: GRID_TREND,
): SafeDecimal {
  const priceAt = (level: MarginLevel) =>
    getLiquidationPrice(avgPrice, position, fee, initMarginRate, deduction, level, trend);
  const [lowest, ...higher] = [...levels].sort((a, b) => Number(a.value) - Number(b.value));
  if (!lowest) return new SafeDecimal(0);
  const first = priceAt(lowest);
  const notional = SafeDecimal.abs(position).mul(first);
  const own = higher.findLast(({ value }) => notional.greaterThanOrEqualTo(value));
  return own ? priceAt(own) : first;
}

/** "" for a position that no price can close. */
const writePrice = (price: SafeDecimal): string =>
  price.isFinite() && price.greaterThan(0) ? price.toFixed() : '';

/** It tells its maintenance margins, and what it allows at which leverage, in a file. */
export class BinanceFutureMarginCalculator implements FutureMarginCalculator {
  isFullPosition = false;

  constructor(
    readonly symbol: ExchangeSymbol,
    /** What the file says of the pair; without it nothing can be told. */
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
    const positions = getGridsEachAverageOpenPriceAndPositions(plan, this.symbol);
    for (const { gridPrice, avgPrice, position } of positions) {
      if (position.isZero()) continue;
      const price = priceAtOwnLevel(avgPrice, position, fee, initMarginRate, 0, levels, trend);
      const isReached =
        trend === GRID_TREND.long
          ? price.lessThanOrEqualTo(gridPrice)
          : price.greaterThanOrEqualTo(gridPrice);
      if (isReached) {
        return writePrice(price.toDecimalPlaces(this.symbol.precision, SafeDecimal.ROUND_CEIL));
      }
    }
    return '';
  }

  static getLiquidationPrice = getLiquidationPrice;

  /** A decimal text; "" without levels, and for a position that nothing can close. */
  static getLiquidationPriceMatchMaintenances = (
    ...position: Parameters<typeof priceAtOwnLevel>
  ): string => writePrice(priceAtOwnLevel(...position));
}
