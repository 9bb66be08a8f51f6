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

test.each([
  [[90, 2.5, 2.4, 2.2, 2.1, 0.8]],
  [[3, 3, 3, 3, 40, 48]],
  [[40, 3, 3, 3, 3, 48]],
  [[0, 0, 100, 0, 0]],
])('no text lies over the ring of %j', (values) => {
  const radius = 61;
  const labels = donutLabels(
    values.map((value) => ({ value, text: `${value}%` })),
    radius,
    162,
  );
  for (const { line } of labels) {
    const [x, y] = line.at(-1) ?? [0, 0];
    const nearestY = Math.max(0, Math.abs(y) - 6);
    expect(Math.hypot(x, nearestY)).toBeGreaterThan(radius);
  }
});
