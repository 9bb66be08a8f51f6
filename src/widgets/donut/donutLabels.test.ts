/*
 * Checks the label positions where space is tight: thin slices side by side, and labels pushed
 * apart until they could touch the ring.
 */
import { expect, test } from 'vitest';
import { donutLabels } from './donutLabels';

test('labels of thin slices do not overlap', () => {
  // The middle of the last slice lies at 3 + 48.5 = 51.5% of the circle, just left of the bottom,
  // so the filter keeps only the three thin slices.
  const slices = [1, 1, 1, 97].map((value) => ({ value, text: `${value}%` }));
  const heights = donutLabels(slices, { radius: 80, height: 200 })
    .filter(({ isLeft }) => !isLeft)
    .map(({ line }) => line[2]?.[1] ?? Number.NaN);
  expect(heights).toHaveLength(3);
  heights.slice(1).forEach((height, index) => {
    expect(height - (heights[index] ?? 0)).toBeGreaterThanOrEqual(13);
  });
});

test.each([
  [[90, 2.5, 2.4, 2.2, 2.1, 0.8]],
  [[3, 3, 3, 3, 40, 48]],
  [[40, 3, 3, 3, 3, 48]],
  [[0, 0, 100, 0, 0]],
])('no label overlaps the ring with the slices %j', (values) => {
  const radius = 61;
  const labels = donutLabels(
    values.map((value) => ({ value, text: `${value}%` })),
    { radius, height: 162 },
  );
  for (const { line } of labels) {
    const [x, y] = line.at(-1) ?? [0, 0];
    // The height of the text's edge nearest to the centre, or 0 when the text spans the centre's
    // height.
    const nearestY = Math.max(0, Math.abs(y) - 6);
    expect(Math.hypot(x, nearestY)).toBeGreaterThan(radius);
  }
});
