import { readDecimal } from './readDecimal';
import { DecimalExpNeg, type DecimalInput, type DecimalRounding, SafeDecimal } from './SafeDecimal';

const { ROUND_DOWN } = SafeDecimal;

/** The number of zeros between the decimal point and the first significant digit. */
const leadingZeros = (value: SafeDecimal) => -value.e - 1;

/**
 * Rounds to significant digits, but keeps all digits before the decimal point: a loss of 12,345
 * must not become 12,340.
 */
const shorten = (value: SafeDecimal, digits: number, rounding?: DecimalRounding) =>
  value.toSignificantDigits(Math.max(digits, value.e + 1), rounding);

/** Writes all digits, never an exponent: neither traders nor the service can read "1e-7". */
export const decimalText = (value: DecimalInput): string => new SafeDecimal(value).toFixed();

/** Formats a price with fewer decimals the larger it is. Always rounds down. */
export function toNormalPrice(value: DecimalInput, fallback: DecimalInput = 0): string {
  if (!value) return String(fallback);
  const price = readDecimal(value);
  if (!price) return '0';
  if (price.greaterThanOrEqualTo(100)) return price.toDecimalPlaces(2, ROUND_DOWN).toFixed();
  if (price.greaterThanOrEqualTo(1)) return price.toDecimalPlaces(4, ROUND_DOWN).toFixed();
  if (leadingZeros(price) > Math.abs(DecimalExpNeg)) return '0';
  return shorten(price, 4, ROUND_DOWN).toFixed();
}

export function toFiatPrice(value: DecimalInput): string {
  const price = readDecimal(value);
  if (!price || price.lessThan(0.00000001)) return '0';
  return price.greaterThanOrEqualTo(1)
    ? price.toDecimalPlaces(2, ROUND_DOWN).toFixed()
    : price.toSignificantDigits(2, ROUND_DOWN).toFixed();
}

/** Writes a value that is in percent already: 12.345 is "+12.34%". */
export function toPercent(
  value: DecimalInput,
  withSign = true,
  withPercentSign = true,
  decimals = 2,
): string {
  const percent = readDecimal(value);
  const sign = withSign && (!percent || percent.greaterThanOrEqualTo(0)) ? '+' : '';
  const digits = percent ? percent.toFixed(decimals, ROUND_DOWN) : '0';
  return `${sign}${digits}${withPercentSign ? '%' : ''}`;
}

/** Like `toPercent`, but without a "+": 12.345 is "12.34%". Negative values keep their "-". */
export const unsignedPercent = (value: DecimalInput, decimals?: number): string =>
  toPercent(value, false, true, decimals);

/** Writes a fraction as a percentage, cut like `toPercent`: 0.12999 is "12.99%". */
export const formatPercent = (
  fraction: DecimalInput,
  { decimals = 2, plus = false } = {},
): string => toPercent(SafeDecimal.mul(fraction, 100), plus, true, decimals);

/** Returns `part / whole`; 0 if `whole` is 0. */
export const fractionOf = (part: DecimalInput, whole: DecimalInput): SafeDecimal =>
  new SafeDecimal(whole).isZero() ? new SafeDecimal(0) : SafeDecimal.div(part, whole);

/**
 * Formats an amount with at most `digits` decimals. Values up to 1 are first rounded to as many
 * significant digits, and all are then cut: with four digits, 0.00008 becomes "0", as other host
 * apps expect.
 */
export function getFormatValueString(value: DecimalInput, digits: number): string {
  const decimal = readDecimal(value);
  if (!decimal) return '0';
  const shortened = decimal.greaterThan(1) ? decimal : shorten(decimal, digits);
  return shortened.toDecimalPlaces(digits, ROUND_DOWN).toFixed();
}
