/*
 * Checks the binary search with exact hits, gaps, values beyond both ends, and lists of one item
 * or none.
 */
import { expect, it } from 'vitest';
import { findTargetItem } from './findTargetItem';

it.each([
  [[1, 5, 10], 4, 1],
  [[1, 5, 10], 5, 5],
  [[1, 5, 10], 20, 10],
  [[1, 5, 10], 0, 1],
  [[1, 3], 2, 3],
  [[1, 3], 1, 1],
  [[7], 100, 7],
  [[], 1, undefined],
])('searches %j for %d and finds %s', (times, value, found) => {
  const items = times.map((time) => ({ time }));
  expect(findTargetItem(items, value, 'time')?.time).toBe(found);
});
