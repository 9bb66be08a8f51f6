/*
 * Checks the order, the size and the uniqueness of the country codes for each platform.
 */
import { expect, it } from 'vitest';
import { getCountryList } from './getCountryList';

it.each([
  ['quilmo', ['CN', 'HK', 'MAC', 'TW', 'AFG', 'DZA', 'AND', 'ATA'], 124],
  ['quilmo_lite', ['CN', 'USA', 'HK', 'MAC', 'TW', 'SGP', 'AFG'], 124],
  ['another', [], 0],
])('lists each country of %s once, its main markets first', (platform, first, count) => {
  const codes = getCountryList(platform).map(({ code }) => code);
  expect(codes.slice(0, first.length)).toEqual(first);
  // A main country repeated among the remaining ones would leave this set smaller than the list.
  expect(new Set(codes).size).toBe(count);
  expect(codes).toHaveLength(count);
});
