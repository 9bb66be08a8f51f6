/*
 * Checks the layout computed for a section list against offsets added up by hand.
 */
import { expect, it } from 'vitest';
import { getSectionItemLayout } from './getSectionItemLayout';

it('computes offset and height of each element of a section list', () => {
  const layout = getSectionItemLayout<string>({
    getItemHeight: () => 65,
    getSeparatorHeight: () => 1,
    getSectionHeaderHeight: () => 24,
    getSectionFooterHeight: () => 10,
    listHeaderHeight: 70,
    listFooterHeight: 48,
  });
  // Row "a" is 66 high because it includes its separator, and the last row "b" is only 65. The
  // empty section has a header at 225 and then a footer at 249.
  const sections = [{ data: ['a', 'b'] }, { data: [] }];
  const layouts = [0, 1, 2, 3, 4, 5, 6].map((position) => layout(sections, position));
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
