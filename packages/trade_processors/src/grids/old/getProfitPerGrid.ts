import { SafeDecimal } from '@kestrelvane/trade_lib';

/**
 * The profits that a grid earns between its two highest lines and between its two lowest lines, as
 * fractions.
 */
export function getProfitPerGrid(
  top: number,
  bottom: number,
  count: number,
  fee: number,
): [lowest: number, highest: number] | undefined {
  const isValid = bottom > 0 && top > bottom && count >= 2;
  if (!isValid) return undefined;
  const range = SafeDecimal.sub(top, bottom);
  const steps = SafeDecimal.sub(count, 1);
  const profitAbove = (line: SafeDecimal) => {
    // Multiplies both prices by the number of steps, so that only the last calculation divides.
    const below = steps.mul(bottom).add(range.mul(line));
    const above = below.add(range);
    return above
      .mul(SafeDecimal.sub(1, fee))
      .sub(below.mul(SafeDecimal.add(1, fee)))
      .div(below)
      .toNumber();
  };
  return [profitAbove(steps.sub(1)), profitAbove(new SafeDecimal(0))];
}
