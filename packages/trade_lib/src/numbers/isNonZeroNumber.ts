import { type DecimalInput, SafeDecimal } from './SafeDecimal';

/** Whether a field holds a figure to reckon with: it is neither empty, nor half typed, nor 0. */
export function isNonZeroNumber(value: DecimalInput): boolean {
  const decimal = new SafeDecimal(value);
  return decimal.isFinite() && !decimal.isZero();
}
