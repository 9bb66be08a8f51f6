import { type DecimalInput, SafeDecimal } from './SafeDecimal';

/** Whether the value of an input field can be used: it isn't empty, incomplete or 0. */
export function isNonZeroNumber(value: DecimalInput): boolean {
  const decimal = new SafeDecimal(value);
  return decimal.isFinite() && !decimal.isZero();
}
