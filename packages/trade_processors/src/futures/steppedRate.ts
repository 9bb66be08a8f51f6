import { type DecimalInput, SafeDecimal } from '@kestrelvane/trade_lib';

interface RateSteps {
  firstRate: DecimalInput;
  /** How much the rate grows with every `step` of volume beyond `base`. */
  growth: DecimalInput;
  base: DecimalInput;
  step: DecimalInput;
}

/**
 * A margin rate that grows with the volume. The number of steps is calculated, since a loop would
 * freeze the app when somebody enters a huge investment.
 */
export function steppedRate(
  volume: SafeDecimal,
  { firstRate, growth, base, step }: RateSteps,
): SafeDecimal {
  const steps = new SafeDecimal(step).greaterThan(0)
    ? SafeDecimal.max(volume.sub(base).div(step).ceil(), 0)
    : new SafeDecimal(0);
  return steps.mul(growth).add(firstRate);
}
