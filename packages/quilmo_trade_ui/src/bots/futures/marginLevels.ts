import { type FuturePosition, type LeverageConfigure, SafeDecimal } from '@kestrelvane/trade_lib';

type MarginLevel = LeverageConfigure['maintenance_margin_levels'][number];

/** The value of a long or short position at the mark price. Never negative. */
export const notionalOf = ({ position, mark_price }: FuturePosition): SafeDecimal =>
  SafeDecimal.abs(position).times(mark_price);

/**
 * The margin levels that a position has reached, lowest first: the last level is the position's
 * own. Empty if the exchange lists no levels for the pair, or the position is below the first
 * level.
 */
export function reachedLevels(
  position: FuturePosition,
  configures: readonly LeverageConfigure[],
): MarginLevel[] {
  const pair = `${position.base}_${position.quote}`;
  const levels = configures.find(({ symbols }) => symbols.includes(pair));
  const notional = notionalOf(position);
  return (levels?.maintenance_margin_levels ?? [])
    .filter(({ value }) => notional.greaterThanOrEqualTo(value))
    .sort((a, b) => Number(a.value) - Number(b.value));
}

/**
 * The maintenance margin of a position. The position's value is divided into the ranges between the
 * levels, and each range counts at the rate of its level.
 */
export function maintenanceMargin(notional: SafeDecimal, levels: readonly MarginLevel[]) {
  return levels.reduce((sum, { value, ratio }, index) => {
    const nextLevel = levels[index + 1];
    // When a position has reached the second level, the first range includes everything below the
    // first level, too.
    const start = index === 0 && nextLevel ? 0 : value;
    const band = new SafeDecimal(nextLevel ? nextLevel.value : notional).sub(start);
    return sum.add(band.times(ratio));
  }, new SafeDecimal(0));
}
