import { expect, test } from 'vitest';
import { NumberInputParseValue } from './NumberInputParseValue';

test.each<[text: string, negative: boolean, precision: number | undefined, clean: string]>([
  ['', false, undefined, ''],
  ['12.345', false, 2, '12.34'],
  ['12.345', false, 0, '12'],
  ['12.', false, 0, '12'],
  ['12.', false, 2, '12.'],
  ['1a2b', false, undefined, '12'],
  ['1e-7', false, undefined, '0.0000001'],
  ['0..5', false, undefined, '0.5'],
  // A leading point is the beginning of a fraction.
  ['.5', false, undefined, '0.5'],
  ['..5', false, 1, '0.5'],
  ['.', false, 0, ''],
  ['a.5', false, undefined, '.5'],
  // The next inputs have the decimal marks or digits of other languages.
  ['1,5', false, undefined, '1.5'],
  ['1。5', false, undefined, '1.5'],
  ['１２．５', false, undefined, '12.5'],
  ['１，５', false, undefined, '1.5'],
  ['12.5,0', false, undefined, '12.50'],
  ['1,234,567', false, undefined, '1.234567'],
  ['٤٠٠٫٥', false, undefined, '400.5'],
  ['۱۲۳٬۴', false, undefined, '1234'],
  ['१०.५', false, 1, '10.5'],
  // The next inputs are pasted numbers with grouping marks.
  ['1,234.5', false, undefined, '1234.5'],
  [' 1.234,5\n', false, undefined, '1234.5'],
  ['12,345,678.90', false, 1, '12345678.9'],
  ['-1,234.5', true, undefined, '-1234.5'],
  ['0.123,4', false, undefined, '0.1234'],
  // The next inputs are pasted numbers with a currency sign or a unit.
  ['10,500.00 USDT', false, undefined, '10500.00'],
  ['1.234,50\u00a0€', false, undefined, '1234.50'],
  ['Rs. 97,000.5', false, undefined, '97000.5'],
  ['-$1,234.5', true, undefined, '-1234.5'],
  ['12.5 C98', false, undefined, '12.5'],
  ['1,234.5 1INCH', false, undefined, '1234.5'],
  ['USDT 5k', false, undefined, '5'],
  ['C98 12.5', false, undefined, '12.5'],
  ['1INCH 5', false, undefined, '5'],
  // The next inputs are pasted from a spreadsheet.
  ['9.5E-06', false, undefined, '0.0000095'],
  ['9,50E-06\n', false, 6, '0.000009'],
  ['1E+07', false, 0, '10000000'],
  ['-1.25E+3', true, undefined, '-1250'],
  ['9.5E-06 BTC', false, undefined, '0.0000095'],
  ['C98 9.5E-06', false, undefined, '0.0000095'],
  ['-$9.5E-06', true, undefined, '-0.0000095'],
  // The next inputs contain a minus, which only some fields allow.
  ['-3.2', false, undefined, '3.2'],
  ['-3.2', true, undefined, '-3.2'],
  ['−3,2', true, undefined, '-3.2'],
  ['-', true, undefined, '-'],
  ['5-', true, undefined, '5'],
  ['--1', true, undefined, '-1'],
])('%j (negative %s, precision %s) is read as %j', (text, negative, precision, clean) => {
  expect(NumberInputParseValue(text, negative, precision)).toBe(clean);
});
