import type { ChartRange } from '@kestrelvane/quilmo_trade_ui';

/** The number of decimals that `count` evenly spaced labels need to differ from each other. */
export function axisDecimals([lowest, highest]: ChartRange, count: number): number {
  const step = (highest - lowest) / (count - 1);
  return step > 0 ? Math.min(Math.max(Math.ceil(-Math.log10(step)) + 1, 0), 12) : 2;
}

/** At most `maxCount` round values for an axis from 0 to `largest`, without the 0. */
export function niceTicks(largest: number, maxCount: number): number[] {
  const isPositive = largest > 0;
  if (!isPositive) return [];
  const power = 10 ** Math.floor(Math.log10(largest / maxCount));
  const step = [1, 2, 5, 10].map((size) => size * power).find((size) => largest / size <= maxCount);
  if (!step) return [];
  return Array.from({ length: Math.floor(largest / step) }, (_, index) => (index + 1) * step);
}
