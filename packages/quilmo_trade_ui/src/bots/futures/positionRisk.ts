import {
  type FutureADLInfo,
  FutureMarginType,
  type FuturePosition,
  type LeverageConfigure,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { AdlQuantileType } from '../types/tradeEnums';
import { maintenanceMargin, notionalOf, reachedLevels } from './marginLevels';

export interface FuturePositionRisk extends FuturePosition {
  /**
   * The risk of a liquidation: the maintenance margin in per cent of the present margin. At 100,
   * the position is liquidated.
   */
  riskPercent: number;
  /** The initial margin of the position at its leverage, as a decimal text. */
  crossInitMargin: string;
  /**
   * How soon the exchange would reduce this position to cover the losses of others
   * (auto-deleveraging). "--" if that is unknown for the pair.
   */
  adlQuantile: AdlQuantileType | '--';
}

const quantiles = new Map<number | undefined, AdlQuantileType>([
  [4, AdlQuantileType.extraHigh],
  [3, AdlQuantileType.high],
  [2, AdlQuantileType.middle],
]);

function quantileOf(
  { base, quote, position_side }: FuturePosition,
  ranks: readonly FutureADLInfo[],
): FuturePositionRisk['adlQuantile'] {
  const rank = ranks.find((each) => each.base === base && each.quote === quote);
  if (!rank) return '--';
  const side = Object.entries(rank.adlQuantile).find(
    ([name]) => name === position_side.toLowerCase(),
  );
  return quantiles.get(side?.[1]) ?? AdlQuantileType.low;
}

const initMarginOf = (position: FuturePosition): SafeDecimal =>
  notionalOf(position).div(position.leverage);

const sum = (values: readonly SafeDecimal[]): SafeDecimal => SafeDecimal.sum(0, ...values);

interface Coverage {
  maintenance: SafeDecimal;
  margin: SafeDecimal;
  /** Whether the position is large enough to need a maintenance margin. */
  hasLevel: boolean;
}

/**
 * The risk of a liquidation in per cent. It is 100 when no margin is left, except for positions
 * that need none.
 */
function riskPercentOf({ maintenance, margin, hasLevel }: Coverage): number {
  if (margin.greaterThan(0)) return maintenance.div(margin).times(100).toNumber();
  return hasLevel ? 100 : 0;
}

/**
 * The open positions with their risk of a liquidation. Positions with cross margin share one
 * margin, so their risk is the same.
 */
export function futurePositionRiskInfo(
  positions: readonly FuturePosition[],
  availableBalance: number | string,
  configures: readonly LeverageConfigure[],
  ranks: readonly FutureADLInfo[],
): FuturePositionRisk[] {
  const open = positions
    .filter(({ position }) => !new SafeDecimal(position).isZero())
    .map((position) => {
      const levels = reachedLevels(position, configures);
      return {
        position,
        initMargin: initMarginOf(position),
        maintenance: maintenanceMargin(notionalOf(position), levels),
        hasLevel: levels.length > 0,
      };
    });
  const cross = open.filter(({ position }) => position.margin_type === FutureMarginType.CROSS);
  const crossMaintenance = sum(cross.map(({ maintenance }) => maintenance));
  const crossMargin = sum(cross.map(({ initMargin }) => initMargin)).add(availableBalance);
  const crossRisk = riskPercentOf({
    maintenance: crossMaintenance,
    margin: crossMargin,
    hasLevel: cross.some(({ hasLevel }) => hasLevel),
  });

  return open.map(({ position, initMargin, maintenance, hasLevel }) => {
    const margin = SafeDecimal.add(position.init_margin, position.unrealized_profit);
    return {
      ...position,
      riskPercent:
        position.margin_type === FutureMarginType.CROSS
          ? crossRisk
          : riskPercentOf({ maintenance, margin, hasLevel }),
      crossInitMargin: initMargin.toFixed(),
      adlQuantile: quantileOf(position, ranks),
    };
  });
}

/**
 * The liquidation price of an isolated position if its margin were `margin`, as a decimal text.
 * Empty for a position that no price can liquidate.
 */
export function calcLiquidatePriceAfterMargin(
  position: FuturePosition,
  margin: number | string,
  configures: readonly LeverageConfigure[],
): string {
  const amount = new SafeDecimal(position.position);
  if (amount.isZero()) return '';
  const level = reachedLevels(position, configures).at(-1);
  if (!level) return String(position.liquidate_price ?? '');
  // At the liquidation price, margin + amount × (price − open price) = |amount| × price × ratio. This
  // holds for short positions, too: their amount is negative.
  const numerator = SafeDecimal.sub(margin, amount.times(position.open_price));
  const denominator = SafeDecimal.abs(amount).times(level.ratio).sub(amount);
  const price = numerator.div(denominator);
  return price.greaterThan(0) ? price.toFixed() : '';
}
