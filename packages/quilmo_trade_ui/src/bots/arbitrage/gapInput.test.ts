/*
 * Checks how price gap limits are suggested, validated and cut to length while typing. The cases
 * sit on the edges of the rules: rounding across zero, the exact bounds, and unfinished input.
 */
import { expect, test } from 'vitest';
import {
  calcSpeedGapValue,
  closingSuggestion,
  gapValidationError,
  maxGapTextLength,
} from './gapInput';

// For -0.050%, rounding up gives a negative zero, which has to appear as "0.0" and not as "-0.0".
test.each([
  ['0.123%', '0.2', '0.1'],
  ['-0.370%', '-0.3', '-0.4'],
  ['-0.050%', '0.0', '-0.1'],
])('rounds a gap of %s to the limit %s for closing and %s for opening', (gap, closing, opening) => {
  expect(calcSpeedGapValue(gap).speedGapValue).toBe(closing);
  expect(calcSpeedGapValue(gap, true).speedGapValue).toBe(opening);
});

test('suggests a limit of at least 0.1 %, and warns only of a wider gap', () => {
  expect(closingSuggestion('0.100%')).toEqual({ limitPercent: '0.1', isWide: false });
  expect(closingSuggestion('0.101%')).toEqual({ limitPercent: '0.2', isWide: true });
  expect(closingSuggestion('-3.000%')).toEqual({ limitPercent: '0.1', isWide: false });
});

// Both bounds count as valid. An empty text and a lone minus sign pass too, so no error appears
// while the user is still typing.
test.each([
  ['100', undefined],
  ['100.01', 'fsa_order_gap_change_max'],
  ['-100.5', 'fsa_order_gap_change_min'],
  ['abc', 'fsa_order_gap_change_range'],
  ['', undefined],
  ['-', undefined],
])('validates the limit %j: %s', (text, expected) => {
  expect(gapValidationError(text, (id) => id)).toBe(expected);
});

test('limits the input to three digits and two decimals', () => {
  // Simulates typing: a key is dropped once the text has reached the length allowed for what is
  // already there.
  const type = (input: string) =>
    [...input].reduce(
      (text, key) => (text.length < maxGapTextLength(text) ? text + key : text),
      '',
    );
  expect(['12.345', '-1000', '0.123', '1000'].map(type)).toEqual(['12.34', '-100', '0.12', '100']);
});
