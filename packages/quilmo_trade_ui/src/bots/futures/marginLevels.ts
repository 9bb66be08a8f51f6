import { type FuturePosition, type LeverageConfigure, SafeDecimal } from '@kestrelvane/trade_lib';

type MarginLevel = LeverageConfigure['maintenance_margin_levels'][number];

/** The value of a position at the mark price, whichever side it is on. */
export const notionalOf = ({ position, mark_price }: FuturePosition): SafeDecimal =>
  SafeDecimal.abs(position).times(mark_price);

/**
 * The margin levels that a position has reached, the lowest first: the last one is its own. None
 * for pairs that the exchange names no levels for, and for positions below the first level.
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

/** What must be covered: each band of the position's value at the rate of its own level. */
export function maintenanceMargin(notional: SafeDecimal, levels: readonly MarginLevel[]) {
  return levels.reduce((sum, { value, ratio }, index) => {
    const nextLevel = levels[index + 1];
    // The lowest band is reckoned from 0 once the position has grown beyond it.
    const start = index === 0 && nextLevel ? 0 : value;
    const band = new SafeDecimal(nextLevel ? nextLevel.value : notional).sub(start);
    return sum.add(band.times(ratio));
  }, new SafeDecimal(0));
}
