import { type LeverageConfigure, type PositionLevel, SafeDecimal } from '@kestrelvane/trade_lib';

export const findLeverageConfigure = (
  configures: readonly LeverageConfigure[] | undefined,
  base: string,
  quote: string,
): LeverageConfigure | undefined =>
  configures?.find(({ symbols }) => symbols.includes(`${base}_${quote}`));

/**
 * The exchange's maximum for the value of a position with this leverage; `undefined` if the
 * leverage isn't allowed.
 */
export function maxPositionAt(
  levels: readonly PositionLevel[] | undefined,
  leverage: number,
): number | undefined {
  const allowing = (levels ?? []).filter((level) => Number(level.leverage) >= leverage);
  const lowest = allowing.sort((a, b) => Number(a.leverage) - Number(b.leverage))[0];
  return lowest && new SafeDecimal(lowest.value).toNumber();
}
