import { expect, it } from 'vitest';
import { percentagesOf } from './todayAssets';

it.each([
  [[7], [100]],
  [
    [1, 1, 1],
    [33.33, 33.33, 33.34],
  ],
  // A fraction of 0.29 must give exactly 29 percent, although 100 * 0.29 is 28.999999999999996 in
  // floating point.
  [
    [0.71, 0.29],
    [71, 29],
  ],
  [
    [0, 0],
    [0, 0],
  ],
  [[], []],
])('gives percentages of %j that add up', (investments, percentages) => {
  expect(percentagesOf(investments)).toEqual(percentages);
});
