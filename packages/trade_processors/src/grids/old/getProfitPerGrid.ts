import { SafeDecimal } from '@kestrelvane/trade_lib';

/** What the highest and the lowest step of an old grid earn, as fractions. */
export function getProfitPerGrid(
  top: number,
  bottom: number,
  count: number,
  fee: number,
): [lowest: number, highest: number] | undefined {
  if (!(bottom > 0) || !(bottom < top) || !(count >= 2)) return undefined;
  const range = SafeDecimal.sub(top, bottom);
  const steps = SafeDecimal.sub(count, 1);
  const profitAbove = (line: SafeDecimal) => {
    // Both prices times the number of steps: nothing is divided before the end.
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
