import { expect, test } from 'vitest';
import { donutLabels } from './donutLabels';

test('shares of slices that are too thin for their texts stand below each other', () => {
  const slices = [1, 1, 1, 97].map((value) => ({ value, text: `${value}%` }));
  const heights = donutLabels(slices, 80, 200)
    .filter(({ isLeft }) => !isLeft)
    .map(({ line }) => line[2]?.[1] ?? Number.NaN);
  expect(heights).toHaveLength(3);
  heights.slice(1).forEach((height, index) => {
    expect(height - (heights[index] ?? 0)).toBeGreaterThanOrEqual(13);
  });
});
