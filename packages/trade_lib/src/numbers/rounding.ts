import { readDecimal } from './readDecimal';
import { type DecimalInput, type DecimalRounding, SafeDecimal } from './SafeDecimal';

/** A number of decimals; some records hold it as text. */
type Places = number | string;

export function toDecimalPlaces(
  value: DecimalInput,
  places: Places,
  fallback: DecimalInput = 0,
  rounding: DecimalRounding = SafeDecimal.ROUND_DOWN,
): SafeDecimal {
  const decimal = value ? readDecimal(value) : undefined;
  return decimal
    ? decimal.toDecimalPlaces(Number(places), rounding)
    : (readDecimal(fallback) ?? new SafeDecimal(0));
}

export function formatterDecimal(
  value: DecimalInput,
  places: Places = 2,
  rounding: DecimalRounding = SafeDecimal.ROUND_DOWN,
): SafeDecimal {
  return toDecimalPlaces(value, places, 0, rounding);
}

export function formatterDecimalToStr(
  value: DecimalInput,
  places: Places = 2,
  rounding: DecimalRounding = SafeDecimal.ROUND_DOWN,
): string {
  // Never with an exponent: the text also fills input fields, which take digits only.
  return formatterDecimal(value, places, rounding).toFixed();
}

export function toFix(
  value: DecimalInput,
  places: Places = 0,
  rounding: DecimalRounding = SafeDecimal.ROUND_DOWN,
): string {
  // Rounded first: what is left of a tiny loss is 0.00, not -0.00.
  return formatterDecimal(value, places, rounding).toFixed(Number(places));
}

export function toBalance(
  value: DecimalInput,
  rounding: DecimalRounding = SafeDecimal.ROUND_DOWN,
): string {
  return formatterDecimalToStr(value, 8, rounding);
}
