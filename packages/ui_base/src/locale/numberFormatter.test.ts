/*
 * Checks the number of digits that figures get by size or on request, and the decimal point in all
 * tested locales.
 */
import { expect, test } from 'vitest';
import { createNumberFormat, createNumberFormatter, type Stn } from './numberFormatter';

// A single count is both maximum and minimum. A minimum above the maximum is lowered to it: 5 with
// the counts 2 and 4 gives "5.00".
test.each<[args: Parameters<Stn>, text: string]>([
  [[1234.5], '1,234.50'],
  [[12.5], '12.5000'],
  [[0.000123456], '0.0001235'],
  [[0], '0'],
  [['abc'], '0'],
  [[undefined, 2], '0.00'],
  [['0.125', 2], '0.13'],
  [[-0.125, 2], '-0.13'],
  [[5, 2, 0], '5'],
  [[5, 8], '5.00000000'],
  [[5, 2, 4], '5.00'],
  // Losses keep all digits before the decimal point.
  [[-1234.5], '-1,235'],
  [[-12345.67], '-12,346'],
  [[-12.3456], '-12.35'],
])('formats %j in English as %s', (args, text) => {
  expect(createNumberFormatter(createNumberFormat('en'))(...args)).toBe(text);
});

// German and French write a decimal comma, so they fall back to English, while "en-IN" keeps its
// own grouping.
test.each([
  ['de', '1,234,567.50'],
  ['zh-CN', '1,234,567.50'],
  ['fr', '1,234,567.50'],
  ['en-IN', '12,34,567.50'],
])('a number in %s has a decimal point, like entered amounts', (locale, text) => {
  expect(createNumberFormatter(createNumberFormat(locale))(1234567.5)).toBe(text);
});
