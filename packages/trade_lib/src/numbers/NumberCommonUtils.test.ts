/*
 * Pins the exact texts and numbers that the helpers in `NumberCommonUtils` return, along with
 * `formatPercent` and `fractionOf`, which come straight from `priceText`. The tables concentrate
 * on the limits where a formatter changes its rule, and on input that is empty or no number.
 */
import { describe, expect, it, test } from 'vitest';
import { NumberCommonUtils as utils } from './NumberCommonUtils';
import { formatPercent, fractionOf } from './priceText';
import { SafeDecimal } from './SafeDecimal';

describe('prices', () => {
  // From 100 on, two decimals remain, from 1 on four, and below that four significant digits.
  // Negative prices take the last path too, but keep their whole part: -1234567.89 gets seven
  // digits. Ten zeros after the point are still written, eleven give "0".
  it.each([
    ['1234.5678', '1234.56'],
    [12.345678, '12.3456'],
    ['0.000123456', '0.0001234'],
    ['0.00000123', '0.00000123'],
    ['0.00000000001', '0.00000000001'],
    ['0.000000000001', '0'],
    ['-5', '-5'],
    ['-250.129', '-250.1'],
    ['-1234567.89', '-1234567'],
    ['abc', '0'],
    ['', '0'],
    // Input fields accept any number of digits. Beyond the range of a double, a value is invalid.
    ['1e999', '0'],
  ])('formats the price %s as %s', (value, text) => {
    expect(utils.toNormalPrice(value)).toBe(text);
  });

  it('uses the fallback for an empty price', () => {
    expect(utils.toNormalPrice('', 5)).toBe('5');
  });

  // Anything below 0.00000001 becomes "0", which includes all negative prices.
  it.each([
    [0.0123, '0.012'],
    ['12.349', '12.34'],
    [-3, '0'],
    ['0.000000001', '0'],
    ['x', '0'],
  ])('formats the fiat price %s as %s', (value, text) => {
    expect(utils.toFiatPrice(value)).toBe(text);
  });

  // Only values above 1 skip the first rounding. Negative ones don't, so -12345.67 is rounded to
  // its five whole digits, -12346, rather than cut.
  it.each([
    ['12.349', 2, '12.34'],
    // The value is first rounded to two significant digits, half up (0.056), and then cut to two
    // decimals.
    ['0.0555', 2, '0.05'],
    ['0.996', 2, '1'],
    ['-0.0555', 2, '-0.05'],
    ['-12345.67', 4, '-12346'],
    ['x', 2, '0'],
  ])('formats %s with %i digits as %s', (value, digits, text) => {
    expect(utils.getFormatValueString(value, digits)).toBe(text);
  });
});

describe('percentages', () => {
  // An empty value is formatted as a zero with decimals, whereas a text that is no number yields a
  // bare "0".
  it.each([
    [12.345, '+12.34%'],
    [-0.5, '-0.50%'],
    ['', '+0.00%'],
    ['abc', '+0%'],
  ])('formats %s as %s', (value, text) => {
    expect(utils.toPercent(value)).toBe(text);
  });

  it('can omit both signs', () => {
    expect(utils.toPercent(3, false, false)).toBe('3.00');
  });
});

// The product must be decimal: in doubles, 0.29 * 100 is 28.999999999999996, which would be cut to
// 28.99%. A tiny loss keeps its minus even when all its digits are cut.
test.each([
  [0, '0.00%', '+0.0%'],
  [-0.00001, '-0.00%', '-0.0%'],
  [0.29, '29.00%', '+29.0%'],
  [0.12999, '12.99%', '+12.9%'],
  [undefined, '0.00%', '+0.0%'],
])('the fraction %s is %s', (fraction, text, oneDecimal) => {
  expect(formatPercent(fraction)).toBe(text);
  expect(formatPercent(fraction, { decimals: 1, plus: true })).toBe(oneDecimal);
});

test('the fraction of nothing is 0', () => {
  expect(fractionOf(3, 4).toNumber()).toBe(0.75);
  expect(fractionOf(3, 0).toNumber()).toBe(0);
});

describe('rounding', () => {
  it('cuts decimals by default, and keeps trailing zeros only in toFix', () => {
    expect(utils.toBalance('1.123456789')).toBe('1.12345678');
    expect(utils.toFix(1.5, 3)).toBe('1.500');
    expect(utils.toFix('x', 2)).toBe('0.00');
    expect(utils.toFix(-0.009, 2)).toBe('0.00');
    expect(utils.formatterDecimalToStr('1.50')).toBe('1.5');
    // Cutting leaves 1e-10, which `toString` would write with an exponent.
    expect(utils.formatterDecimalToStr('0.00000000012', 10)).toBe('0.0000000001');
    expect(utils.effectiveDecimal('1.231', 2, SafeDecimal.ROUND_UP)).toBe('1.24');
    expect(utils.toDecimalPlaces('1.239', '2').toNumber()).toBe(1.23);
    // The third argument replaces a value that can't be read.
    expect(utils.toDecimalPlaces('x', 2, 7).toNumber()).toBe(7);
  });
});

describe('numerals', () => {
  // Valid text is only trimmed, so leading zeros stay. "0.0" has the right form but no digit above
  // 0, and "0" is the one zero accepted.
  it.each([
    ['007', '007'],
    ['00.5', '00.5'],
    [' 0 ', '0'],
    ['0.0', null],
    ['1.', null],
    ['.5', null],
    ['-1', null],
    ['1e5', null],
  ])('validates the input %j as %j', (text, valid) => {
    expect(utils.getValidNumberString(text)).toBe(valid);
  });

  // For 1.5e-7, the one decimal of the mantissa and the exponent add up to 8. Without decimals or
  // a negative exponent, the fallback of 4 applies.
  it.each([
    [0.125, 3],
    [1.5e-7, 8],
    [1e-7, 7],
    [100, 4],
    [undefined, 4],
  ])('%s has %i decimals', (value, decimals) => {
    expect(utils.getPrecision(value, 4)).toBe(decimals);
  });

  it('counts digits, and reads the number at the start of a text', () => {
    expect([100, 99.9, 0.5].map(utils.getDigitsNumber)).toEqual([3, 2, 0]);
    expect(utils.str2number('12.5 BTC')).toBe(12.5);
    expect(utils.str2number('BTC', 3)).toBe(3);
    expect(utils.complementDigit(7, 2)).toBe('07');
    expect(utils.minus(0.3, 0.1)).toBe(0.2);
  });
});
