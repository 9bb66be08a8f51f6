/*
 * Checks how `SafeDecimal` differs from a plain decimal.js number: unreadable input counts as 0,
 * the exponent is limited, and invalid digit counts are ignored instead of throwing.
 */
import { describe, expect, it } from 'vitest';
import { SafeDecimal } from './SafeDecimal';

describe('SafeDecimal', () => {
  it.each(['', '-', '.', '1,5', ' 1 ', 'abc', null, undefined])('reads %j as 0', (input) => {
    expect(new SafeDecimal(input).toString()).toBe('0');
    // Operands may be incomplete, too, since they come from the same input fields.
    expect(new SafeDecimal(2).add(input).toString()).toBe('2');
    expect(new SafeDecimal(2).greaterThan(input)).toBe(true);
    // The maximum is 0, not -1, so an unreadable operand takes part as 0 rather than being
    // skipped.
    expect(SafeDecimal.max(input, -1).toString()).toBe('0');
  });

  // Exponents start at 1e-10, and values beyond a double's range turn into Infinity. "NaN" is
  // valid text to decimal.js, so it isn't replaced by 0.
  it.each([
    ['0.000000001', '0.000000001'],
    ['0.0000000001', '1e-10'],
    ['1e25', '10000000000000000000000000'],
    ['1e999999999', 'Infinity'],
    ['NaN', 'NaN'],
  ])('writes %s as %s', (input, text) => {
    expect(new SafeDecimal(input).toString()).toBe(text);
  });

  it('rounds half up at 20 digits by default', () => {
    expect(SafeDecimal.div(2, 3).toString()).toBe('0.66666666666666666667');
    expect(new SafeDecimal('2.5').toDecimalPlaces(0).toString()).toBe('3');
    // The default rounding would give -3, since it moves halves away from zero.
    expect(new SafeDecimal('-2.5').toDecimalPlaces(0, SafeDecimal.ROUND_CEIL).toString()).toBe(
      '-2',
    );
  });

  it('leaves a value unchanged when the number of decimals is invalid', () => {
    const value = new SafeDecimal('1.25');
    for (const decimals of [Number.NaN, -1, 0.5]) {
      expect(value.toDecimalPlaces(decimals).toString()).toBe('1.25');
      expect(value.toFixed(decimals)).toBe('1.25');
      expect(value.toSignificantDigits(decimals).toString()).toBe('1.25');
    }
  });
});
