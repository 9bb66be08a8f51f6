import { type DecimalInput, SafeDecimal } from '@kestrelvane/trade_lib';

/**
 * A margin rate that grows by `growth` with every `step` of volume beyond `base`. Typed investments
 * have any size, so the steps are counted, not walked.
 */
export function steppedRate(
  rate: DecimalInput,
  volume: SafeDecimal,
  base: DecimalInput,
  step: DecimalInput,
  growth: DecimalInput,
): SafeDecimal {
  const steps = new SafeDecimal(step).greaterThan(0)
    ? SafeDecimal.max(volume.sub(base).div(step).ceil(), 0)
    : new SafeDecimal(0);
  return steps.mul(growth).add(rate);
}
