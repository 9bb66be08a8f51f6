import { Decimal } from 'decimal.js';

/** An amount from an input field, a server or a calculation. */
export type DecimalInput = Decimal.Value | null | undefined;

export type DecimalRounding = Decimal.Rounding;

/**
 * The type of every amount, price and balance: 20 significant digits, rounded half up.
 *
 * The constructor never throws, since forms pass incomplete input on every render and servers omit
 * figures: a value that is no number counts as 0. The texts "NaN" and "Infinity" keep their
 * meaning.
 */
export interface SafeDecimal extends Decimal {
  add(n: DecimalInput): SafeDecimal;
  plus(n: DecimalInput): SafeDecimal;
  sub(n: DecimalInput): SafeDecimal;
  minus(n: DecimalInput): SafeDecimal;
  mul(n: DecimalInput): SafeDecimal;
  times(n: DecimalInput): SafeDecimal;
  div(n: DecimalInput): SafeDecimal;
  dividedBy(n: DecimalInput): SafeDecimal;
  mod(n: DecimalInput): SafeDecimal;
  pow(n: DecimalInput): SafeDecimal;
  equals(n: DecimalInput): boolean;
  lessThan(n: DecimalInput): boolean;
  lessThanOrEqualTo(n: DecimalInput): boolean;
  greaterThan(n: DecimalInput): boolean;
  greaterThanOrEqualTo(n: DecimalInput): boolean;
  comparedTo(n: DecimalInput): number;

  /** Rounds to at most this many decimals. An invalid count (NaN, -1, 1.5) changes nothing. */
  toDecimalPlaces(decimals?: number, rounding?: DecimalRounding): SafeDecimal;
  toSignificantDigits(digits?: number, rounding?: DecimalRounding): SafeDecimal;
  /** Writes exactly this many decimals, filled up with zeros. */
  toFixed(decimals?: number, rounding?: DecimalRounding): string;
}

interface SafeDecimalConstructor {
  new (value?: DecimalInput): SafeDecimal;
  readonly prototype: SafeDecimal;

  min(...values: DecimalInput[]): SafeDecimal;
  max(...values: DecimalInput[]): SafeDecimal;
  sum(...values: DecimalInput[]): SafeDecimal;
  add(a: DecimalInput, b: DecimalInput): SafeDecimal;
  sub(a: DecimalInput, b: DecimalInput): SafeDecimal;
  mul(a: DecimalInput, b: DecimalInput): SafeDecimal;
  div(a: DecimalInput, b: DecimalInput): SafeDecimal;
  pow(base: DecimalInput, exponent: DecimalInput): SafeDecimal;
  sqrt(value: DecimalInput): SafeDecimal;
  abs(value: DecimalInput): SafeDecimal;

  /** Rounds away from zero. */
  readonly ROUND_UP: 0;
  /** Rounds towards zero. */
  readonly ROUND_DOWN: 1;
  /** Rounds towards positive infinity. */
  readonly ROUND_CEIL: 2;
  /** Rounds towards negative infinity. */
  readonly ROUND_FLOOR: 3;
  readonly ROUND_HALF_UP: 4;
  /** Rounds to the nearest value; a half goes towards positive infinity. */
  readonly ROUND_HALF_CEIL: 7;
}

/**
 * Values with this exponent or a smaller one are written in exponential notation: 1e-10 becomes
 * "1e-10", but 1e-9 becomes "0.000000001".
 */
export const DecimalExpNeg = -10;

/**
 * Values beyond the range of a double become Infinity or 0. Without this limit, the input
 * "1e999999999" would be written with a thousand million zeros.
 */
const MAX_EXPONENT = 308;

const PlainDecimal = Decimal.clone({
  precision: 20,
  rounding: Decimal.ROUND_HALF_UP,
  toExpNeg: DecimalExpNeg,
  toExpPos: MAX_EXPONENT + 1,
  maxE: MAX_EXPONENT,
  minE: -MAX_EXPONENT,
});

function isCount(value: number | undefined, min: number): value is number {
  return value !== undefined && Number.isInteger(value) && value >= min && value <= 1000;
}

class ForgivingDecimal extends PlainDecimal {
  // biome-ignore lint/correctness/noUnreachableSuper: a call that threw has made nothing yet
  constructor(value?: DecimalInput) {
    if (value === undefined || value === null || value === '') {
      super(0);
    } else {
      // Catch the error of an invalid text: checking the text first would parse every valid text
      // twice.
      try {
        super(value);
      } catch {
        super(0);
      }
    }
    // decimal.js creates operands and results with the constructor in this property.
    this.constructor = ForgivingDecimal;
  }

  override toDecimalPlaces(decimals?: number, rounding?: DecimalRounding): Decimal {
    if (!isCount(decimals, 0)) return this;
    return super.toDecimalPlaces(decimals, rounding ?? Decimal.ROUND_HALF_UP);
  }

  override toSignificantDigits(digits?: number, rounding?: DecimalRounding): Decimal {
    if (!isCount(digits, 1)) return this;
    return super.toSignificantDigits(digits, rounding ?? Decimal.ROUND_HALF_UP);
  }

  override toFixed(decimals?: number, rounding?: DecimalRounding): string {
    if (!isCount(decimals, 0)) return super.toFixed();
    return super.toFixed(decimals, rounding ?? Decimal.ROUND_HALF_UP);
  }
}

export const SafeDecimal: SafeDecimalConstructor = ForgivingDecimal;
