import { type DecimalInput, SafeDecimal } from './SafeDecimal';

const zeroText = /^[+-]?(0+\.?0*|\.0+)(e[+-]?\d+)?$/i;

/**
 * The value as a decimal; undefined when it is no finite number. `SafeDecimal` alone would turn
 * such a value into 0, which displays must distinguish. An empty value is 0.
 */
export function readDecimal(value: DecimalInput): SafeDecimal | undefined {
  const decimal = new SafeDecimal(value);
  if (!decimal.isFinite()) return undefined;
  if (value && typeof value === 'string' && decimal.isZero() && !zeroText.test(value)) {
    return undefined;
  }
  return decimal;
}
