import { GRID_TYPE } from '../enums/tradeEnums';
import { isNonZeroNumber } from './isNonZeroNumber';
import { readDecimal } from './readDecimal';
import { formatterDecimal } from './rounding';
import { type DecimalInput, SafeDecimal } from './SafeDecimal';

/** The profits of the highest and of the lowest step of a grid with equal price steps. */
function arithmeticProfits(
  high: DecimalInput,
  low: DecimalInput,
  count: DecimalInput,
  fee: SafeDecimal,
): SafeDecimal[] {
  const zero = new SafeDecimal(0);
  const range = SafeDecimal.sub(high, low);
  const steps = SafeDecimal.sub(count, 1);
  if (range.lessThanOrEqualTo(0) || steps.lessThan(1)) return [zero, zero];

  const profitOfStep = (index: DecimalInput) => {
    // Both prices are multiplied by the number of steps. So the only division comes last, and a
    // profit of exactly 0.2 isn't cut to 0.19999999.
    const price = steps.mul(low).add(range.mul(index));
    const priceBelow = price.sub(range);
    if (priceBelow.lessThanOrEqualTo(0)) return zero;
    const earned = price.mul(SafeDecimal.sub(1, fee)).sub(priceBelow.mul(fee.add(1)));
    return earned.div(priceBelow);
  };
  // Profits fall as prices rise, so the highest step earns the least and the lowest step the most.
  const smallest = profitOfStep(steps.ceil());
  const largest = profitOfStep(1);
  return [smallest, largest.greaterThan(0) ? largest : smallest];
}

/** The profit of each step of a grid with equal price ratios, as a fraction after fees. */
export function calcProfitPerGridOnGeometric(
  high: DecimalInput,
  low: DecimalInput,
  count: DecimalInput,
  feeRate: DecimalInput,
): number {
  const steps = SafeDecimal.sub(count, 1);
  if (![high, low, count].every(isNonZeroNumber) || steps.lessThan(1)) return 0;
  const feesOfStep = SafeDecimal.mul(2, readDecimal(feeRate));
  const ratio = SafeDecimal.div(high, low).pow(SafeDecimal.div(1, steps));
  return ratio.sub(feesOfStep.add(1)).toNumber();
}

/**
 * The profit of a grid step as a fraction: the smallest and the largest profit for equal price
 * steps, a single one for equal price ratios. Undefined while a field is empty.
 */
export function calcProfitPerGrid(
  gridType: GRID_TYPE,
  high: DecimalInput,
  low: DecimalInput,
  count: DecimalInput,
  feeRate: DecimalInput,
): number[] | undefined {
  if (![high, low, count].every(isNonZeroNumber)) return undefined;
  const profits =
    gridType === GRID_TYPE.arithmetic
      ? arithmeticProfits(high, low, count, new SafeDecimal(readDecimal(feeRate)))
      : [calcProfitPerGridOnGeometric(high, low, count, feeRate)];
  return profits.map((profit) => formatterDecimal(profit, 8).toNumber());
}
