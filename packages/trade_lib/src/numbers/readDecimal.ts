import { type DecimalInput, SafeDecimal } from './SafeDecimal';

const zeroText = /^[+-]?(0+\.?0*|\.0+)(e[+-]?\d+)?$/i;

/**
 * The value as a decimal, or nothing when it is no number. `SafeDecimal` by itself reads such a
 * value as 0, and displays must tell the two apart. An empty value is 0 for both; an infinite one is
 * no number either.
 */
export function readDecimal(value: DecimalInput): SafeDecimal | undefined {
  const decimal = new SafeDecimal(value);
  if (!decimal.isFinite()) return undefined;
  if (value && typeof value === 'string' && decimal.isZero() && !zeroText.test(value)) {
    return undefined;
  }
  return decimal;
}
