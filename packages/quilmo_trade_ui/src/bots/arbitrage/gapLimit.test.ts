/*
 * Sets out the expected behaviour of price gap limits as tables: the suggestion for each
 * direction, the message for a rejected limit, and the longest text that can be typed. Limits are
 * texts in per cent, and gaps carry a trailing per cent sign.
 */
import { expect, test } from 'vitest';
import { calcSpeedGapValue, closingSuggestion, gapObjection, longestGapText } from './gapLimit';

test.each([
  ['0.123%', '0.2', '0.1'],
  ['-0.370%', '-0.3', '-0.4'],
  ['-0.050%', '0.0', '-0.1'],
])('a gap of %s is met by %s when closing and by %s when opening', (gap, closing, opening) => {
  expect(calcSpeedGapValue(gap).speedGapValue).toBe(closing);
  expect(calcSpeedGapValue(gap, true).speedGapValue).toBe(opening);
});

test('only a gap that costs something is worth a word', () => {
  expect(closingSuggestion('0.100%')).toEqual({ limit: '0.1', isWide: false });
  expect(closingSuggestion('0.101%')).toEqual({ limit: '0.2', isWide: true });
  expect(closingSuggestion('-3.000%')).toEqual({ limit: '0.1', isWide: false });
});

test.each([
  ['100', undefined],
  ['100.01', 'fsa_order_gap_change_max'],
  ['-100.5', 'fsa_order_gap_change_min'],
  ['abc', 'fsa_order_gap_change_range'],
  ['', undefined],
  ['-', undefined],
])('a limit of %j: %s', (text, objection) => {
  // The translator is replaced by a function that returns the message id, so the expectations
  // don't depend on any language.
  expect(gapObjection(text, (id) => id)).toBe(objection);
});

test('a limit has three digits and two decimals', () => {
  // The allowed length is asked again before each key, because a minus sign or a decimal point
  // changes it.
  const type = (wanted: string) =>
    [...wanted].reduce((text, key) => (text.length < longestGapText(text) ? text + key : text), '');
  expect(['12.345', '-1000', '0.123', '1000'].map(type)).toEqual(['12.34', '-100', '0.12', '100']);
});
