import { type DecimalInput, SafeDecimal } from './SafeDecimal';

/** The number at the start of a text: "12.5 BTC" is 12.5. */
export function str2number(text: string | number | null | undefined, fallback = 0): number {
  const value = Number.parseFloat(String(text));
  return Number.isNaN(value) ? fallback : value;
}

/** Trims an amount that the user entered. Null unless it is a number above 0, "0" or empty. */
export function getValidNumberString(text: string): string | null {
  const trimmed = text.trim();
  if (trimmed === '' || trimmed === '0') return trimmed;
  return /^\d+(\.\d+)?$/.test(trimmed) && /[1-9]/.test(trimmed) ? trimmed : null;
}

/** Fills a number up with leading zeros: 7 with width 2 is "07". */
export function complementDigit(value: number | string, width: number): string {
  return String(value).padStart(width, '0');
}

export function handleDivide(dividend: DecimalInput, divisor: DecimalInput): number {
  return SafeDecimal.div(dividend, divisor).toNumber();
}

export function minus(minuend: DecimalInput, subtrahend: DecimalInput): number {
  return SafeDecimal.sub(minuend, subtrahend).toNumber();
}

/** How many decimals a number is written with: 3 for 0.125, 8 for 1.5e-7. */
export function getPrecision(value: DecimalInput, fallback = 0): number {
  const [mantissa = '', exponent] = String(value ?? '').split('e-');
  const decimals = mantissa.split('.')[1]?.length;
  if (exponent) return Number(exponent) + (decimals ?? 0);
  return decimals ?? fallback;
}

/** The number of digits before the decimal point; 0 for values below 1. */
export function getDigitsNumber(value: number): number {
  return value >= 1 ? new SafeDecimal(value).e + 1 : 0;
}
