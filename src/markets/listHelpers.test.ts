/*
 * Checks the arithmetic of three independent helpers: a binary search, the layout of a section
 * list and the mapping of a number between two ranges.
 */
import { expect, it } from 'vitest';
import { findTargetItem } from './findTargetItem';
import { getSectionItemLayout } from './getSectionItemLayout';
import { transformNumber } from './numberMaps';

// For 4, the search compares the middle item 5, continues below it and ends at 1, though 5 is
// nearer. At equal distance, as for 2, the later item wins.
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

it('computes offset and height of each element of a section list', () => {
  const layout = getSectionItemLayout<string>({
    getItemHeight: () => 65,
    getSeparatorHeight: () => 1,
    getSectionHeaderHeight: () => 24,
    getSectionFooterHeight: () => 10,
    listHeaderHeight: 70,
    listFooterHeight: 48,
  });
  const sections = [{ data: ['a', 'b'] }, { data: [] }];
  const layouts = [0, 1, 2, 3, 4, 5, 6].map((position) => layout(sections, position));
  // Item "a" takes 66, its own 65 and the separator of 1. The last item, "b", has no separator.
  expect(layouts.map(({ offset, length }) => [offset, length])).toEqual([
    [0, 70],
    [70, 24],
    [94, 66],
    [160, 65],
    [225, 24],
    [249, 10],
    [259, 48],
  ]);
  expect(layouts.map(({ index }) => index)).toEqual([0, 1, 2, 3, 4, 5, 6]);
});

// Values outside the source range aren't clamped: 20 lies at twice the range and gives 320.
it.each([
  [5, 0, 10, 80],
  [0, -10, 10, 80],
  [20, 0, 10, 320],
])('maps %d from %d…%d onto 0…160', (x, from, to, mapped) => {
  expect(transformNumber(x, from, to, 0, 160)).toBe(mapped);
});
