/*
 * Checks how long price lists are thinned out and where a range starts.
 */
import { expect, it } from 'vitest';
import { PriceLineRange, spanOf, thinPrices } from './historyPrices';

/**
 * Each `open` equals its index, so the result shows which points were kept.
 */
const hours = (count: number) =>
  Array.from({ length: count }, (_, index) => ({ date: index * 3600, open: index }));
const indexes = (count: number, range: PriceLineRange) =>
  thinPrices(hours(count), range).map(({ open }) => open);

// With 170 prices and step 4, index 168 is kept by the step and 169 is added as the last. With
// 2161 and step 12, the last index, 2160, is a multiple itself and must not appear twice.
it('keeps up to 169 prices, and thins out longer lists but keeps the last price', () => {
  expect(indexes(169, PriceLineRange._7d)).toHaveLength(169);
  const thinned = indexes(170, PriceLineRange._7d);
  expect(thinned.slice(0, 3)).toEqual([0, 4, 8]);
  expect(thinned.slice(-2)).toEqual([168, 169]);
  expect(indexes(2161, PriceLineRange._90d).slice(-2)).toEqual([2148, 2160]);
});

it('starts at midnight of the first day', () => {
  const { start, end } = spanOf(PriceLineRange._30d, new Date(2026, 11, 30, 15, 20).getTime());
  expect(new Date(start * 1000)).toEqual(new Date(2026, 10, 30));
  expect(new Date(end * 1000)).toEqual(new Date(2026, 11, 30, 15, 20));
});
