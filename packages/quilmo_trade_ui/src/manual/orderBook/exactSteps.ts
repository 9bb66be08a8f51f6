import { SafeDecimal } from '@kestrelvane/trade_lib';

/*
 * What `SafeDecimal` would answer, many times faster: an order book of a thousand levels is merged
 * anew with each push. Plain numbers are exact while they count whole units; whatever has too many
 * digits for that goes on as a decimal.
 */
export type Exact = number | SafeDecimal;

/** From here on a number has no place for its last digits. */
const MAX_EXACT = 1e15;
/** Exchanges count amounts in steps of the eighth decimal, or larger ones. */
const UNITS_PER_COIN = 1e8;

const POWERS_OF_TEN = Array.from({ length: 23 }, (_, exponent) => Number(`1e${exponent}`));

export const { ROUND_CEIL, ROUND_FLOOR } = SafeDecimal;

export type Rounding = typeof ROUND_CEIL | typeof ROUND_FLOOR;

/** The next value up or down with at most that many decimals. */
export const roundTo = (value: Exact, decimals: number, rounding: Rounding): Exact => {
  if (typeof value === 'number') {
    const unit = POWERS_OF_TEN[decimals] ?? Number.NaN;
    const units = value * unit;
    const nearest = Math.round(units);
    if (nearest < MAX_EXACT && nearest / unit === value) return value;
    // The product has a rounding error: too close to a whole number, it can't tell on which side of
    // it the value lies.
    if (units > 0 && units < MAX_EXACT && Math.abs(units - nearest) > units * 2 ** -50) {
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
    if (!(units / UNITS_PER_COIN === value && sum < MAX_EXACT))
      return SafeDecimal.sum(0, ...values);
  }
  return sum / UNITS_PER_COIN;
};

/** In plain digits, never with an exponent. */
export const plainText = (value: Exact): string =>
  typeof value === 'number' && value > 1e-6 && value < MAX_EXACT
    ? String(value)
    : new SafeDecimal(value).toFixed();
