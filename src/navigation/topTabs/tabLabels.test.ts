/*
 * Checks the scroll targets and the fit of four equal labels.
 */
import { expect, it } from 'vitest';
import { getScrollTarget, isTooWide } from './tabLabels';

const labels = Array.from({ length: 4 }, () => ({ width: 100, focusedWidth: 120 }));
const barWidth = 250;

// The numbers are index, scroll offset and target. In the first case the label ends at 300 + 120 =
// 420, and 420 - 250 = 170.
it.each([
  ['the last label beyond the right edge: its end meets the edge', 3, 0, 170],
  ['the first label again: back to the start', 0, 170, 0],
  ['a label right of the middle with no room for the next one', 2, 0, 70],
  ['a label left of the middle with no room for the one before', 1, 170, 100],
  ['a label that is in view already', 1, 0, undefined],
  ['a label that does not exist', 4, 0, undefined],
])('focusing %s', (_, index, scrollOffset, target) => {
  expect(getScrollTarget(labels, { index, barWidth, scrollOffset, gap: 0 })).toBe(target);
});

// 4 × 100 plus a growth of 20 is 420: an exact fit isn't too wide.
it.each([
  [419, true],
  [420, false],
])('in a bar %i wide the labels are too wide: %s', (width, tooWide) => {
  expect(isTooWide(labels, width)).toBe(tooWide);
});
