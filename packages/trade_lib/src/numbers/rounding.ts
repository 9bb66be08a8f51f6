import { readDecimal } from './readDecimal';
import { type DecimalInput, type DecimalRounding, SafeDecimal } from './SafeDecimal';

/** A number of decimals; some records hold it as text. */
type Decimals = number | string;

export function toDecimalPlaces(
  value: DecimalInput,
  decimals: Decimals,
  fallback: DecimalInput = 0,
  rounding: DecimalRounding = SafeDecimal.ROUND_DOWN,
): SafeDecimal {
  const decimal = value ? readDecimal(value) : undefined;
  return decimal
    ? decimal.toDecimalPlaces(Number(decimals), rounding)
    : (readDecimal(fallback) ?? new SafeDecimal(0));
}

export function formatterDecimal(
  value: DecimalInput,
  decimals: Decimals = 2,
  rounding: DecimalRounding = SafeDecimal.ROUND_DOWN,
): SafeDecimal {
  return toDecimalPlaces(value, decimals, 0, rounding);
}

/** Leaves out zeros at the end: 1.5 with two decimals is "1.5". */
export function formatterDecimalToStr(
  value: DecimalInput,
  decimals: Decimals = 2,
  rounding: DecimalRounding = SafeDecimal.ROUND_DOWN,
): string {
  // Avoid exponential notation: the text also fills input fields, which accept digits only.
  return formatterDecimal(value, decimals, rounding).toFixed();
}

/** Keeps zeros at the end: 1.5 with two decimals is "1.50". */
export function toFix(
  value: DecimalInput,
  decimals: Decimals = 0,
  rounding: DecimalRounding = SafeDecimal.ROUND_DOWN,
): string {
  // Round the value before it is written, so that a tiny loss becomes 0.00, not -0.00.
  return formatterDecimal(value, decimals, rounding).toFixed(Number(decimals));
}

/** Formats an amount of coins with at most eight decimals. */
export function toBalance(
  value: DecimalInput,
  rounding: DecimalRounding = SafeDecimal.ROUND_DOWN,
): string {
  return formatterDecimalToStr(value, 8, rounding);
}
