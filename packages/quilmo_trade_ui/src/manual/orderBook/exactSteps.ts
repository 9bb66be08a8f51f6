import { decimalText, SafeDecimal } from '@kestrelvane/trade_lib';

/*
 * A number without rounding errors. The functions below give the same results as `SafeDecimal`, but
 * many times faster: each push merges an order book of a thousand levels again. Plain numbers are
 * exact as long as they are whole. Values with too many digits for that are computed as
 * `SafeDecimal`.
 */
export type Exact = number | SafeDecimal;

/** Plain numbers above this limit lose their last digits. */
const MAX_EXACT = 1e15;
/** Amounts have at most eight decimals on exchanges, so they are whole numbers in this unit. */
const UNITS_PER_COIN = 1e8;

const POWERS_OF_TEN = Array.from({ length: 23 }, (_, exponent) => Number(`1e${exponent}`));

export const { ROUND_CEIL, ROUND_FLOOR } = SafeDecimal;

export type Rounding = typeof ROUND_CEIL | typeof ROUND_FLOOR;

export const roundTo = (value: Exact, decimals: number, rounding: Rounding): Exact => {
  if (typeof value === 'number') {
    const unit = POWERS_OF_TEN[decimals] ?? Number.NaN;
    const units = value * unit;
    const nearest = Math.round(units);
    if (nearest < MAX_EXACT && nearest / unit === value) return value;
    // `units` has a rounding error. Very close to a whole number, the error could hide whether the
    // exact value lies above or below this number.
    const isSideKnown = Math.abs(units - nearest) > units * 2 ** -50;
    if (units > 0 && units < MAX_EXACT && isSideKnown) {
      return (rounding === ROUND_FLOOR ? Math.floor(units) : Math.ceil(units)) / unit;
    }
  }
  return new SafeDecimal(value).toDecimalPlaces(decimals, rounding);
};

export const sumExactly = (values: readonly Exact[]): Exact => {
  let sum = 0;
  for (const value of values) {
    const units = typeof value === 'number' ? Math.round(value * UNITS_PER_COIN) : Number.NaN;
    sum += units;
    const isExact = units / UNITS_PER_COIN === value && sum < MAX_EXACT;
    if (!isExact) return SafeDecimal.sum(0, ...values);
  }
  return sum / UNITS_PER_COIN;
};

/** Writes all digits: "0.0000001", not "1e-7". */
export const plainText = (value: Exact): string =>
  typeof value === 'number' && value > 1e-6 && value < MAX_EXACT
    ? String(value)
    : decimalText(value);
