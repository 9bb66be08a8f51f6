import { refusalCode, refuse } from './reply';
import type { Reader } from './shapes';

/**
 * Rounds an amount to ten decimals. Amounts are binary fractions here, so calculations leave small
 * errors.
 */
export const tidy = (amount: number): number => Math.round(amount * 1e10) / 1e10 || 0;

export function sumOf<T>(items: Iterable<T>, figure: (item: T) => number): number {
  let sum = 0;
  for (const item of items) sum += figure(item);
  return sum;
}

/** A binary number has at least so many exact digits. More would show its rounding error. */
const EXACT_DIGITS = 15;

/**
 * Writes a number with twelve digits, or with eight decimals if these are more digits. Never writes
 * "1e-7", so that every client can read the text.
 */
export function decimalText(value: number): string {
  const digitsBeforePoint = value === 0 ? 1 : Math.floor(Math.log10(Math.abs(value))) + 1;
  const decimals = Math.max(12 - digitsBeforePoint, Math.min(8, EXACT_DIGITS - digitsBeforePoint));
  const text = value.toFixed(Math.min(20, Math.max(0, decimals)));
  return text.includes('.') ? text.replace(/\.?0+$/, '') : text;
}

export const decimalOrNull = (value: number | undefined): string | null =>
  value === undefined ? null : decimalText(value);

export function roundedDown(value: number, decimals: number): number {
  const cut = Number(value.toFixed(decimals));
  return cut > value ? Number((cut - 10 ** -decimals).toFixed(decimals)) : cut;
}

export const roundedUp = (value: number, decimals: number): number =>
  -roundedDown(-value, decimals);

/**
 * Reads an amount: a number, or a decimal text in plain notation. Refuses exponents and empty
 * texts.
 */
export const amount: Reader<number> = (value, name) => {
  if (typeof value === 'number' && Number.isFinite(value)) return value;
  if (typeof value === 'string' && /^-?(\d+\.?\d*|\.\d+)$/.test(value)) return Number(value);
  refuse(refusalCode.malformed, `${name} must be a plain decimal number`);
};

export const positiveAmount: Reader<number> = (value, name) => {
  const read = amount(value, name);
  return read > 0 ? read : refuse(refusalCode.malformed, `${name} must be above 0`);
};
