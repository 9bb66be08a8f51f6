/*
 * Checks `calcProfitPerGrid` against worked tables, one for equal price steps and one for equal
 * price ratios, down to the eighth decimal.
 */
import { describe, expect, it } from 'vitest';
import { calcProfitPerGrid } from './profitPerStep';

describe('calcProfitPerGrid', () => {
  it.each([
    ['one step', 2, 1, 2, 0, [1, 1]],
    // The highest step is from 5/3 to 2: its profit must be exactly 0.2, although 5/3 can't be
    // written as a decimal.
    ['three steps', '2', '1', '4', '0', [0.2, 0.33333333]],
    ['a fee that eats the profit', 1.001, 1, 3, 0.001, [-0.00150074, -0.00150074]],
    ['an entered count of any size', 2, 1, 99999999, 0, [0, 0.00000001]],
    ['a fee that is no number', 2, 1, 2, 'x', [1, 1]],
    ['low above high', 1, 2, 5, 0, [0, 0]],
    ['a single line', 2, 1, 1, 0, [0, 0]],
    ['an empty field', '', 1, 5, 0, undefined],
  ])('equal steps: %s', (_, high, low, count, fee, profits) => {
    expect(calcProfitPerGrid('arithmetic', high, low, count, fee)).toEqual(profits);
  });

  // Three prices make two steps, so 4 over 1 gives a ratio of 4^(1/2) = 2 and a profit of 1. The
  // fee counts twice, for buying and selling: 2 - 1.002 = 0.998.
  it.each([
    [4, 1, 3, 0, [1]],
    [1000, 1, 4, 0, [9]],
    [4, 1, 3, 0.001, [0.998]],
    [4, 1, 1, 0, [0]],
    [0, 1, 3, 0, undefined],
  ])('equal ratios: %s to %s', (high, low, count, fee, profits) => {
    expect(calcProfitPerGrid('geometric', high, low, count, fee)).toEqual(profits);
  });
});
