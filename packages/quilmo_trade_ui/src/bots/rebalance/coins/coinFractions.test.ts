/*
 * Checks that an even split leaves no remainder and that the sum of a basket is compared exactly.
 */
import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import { expect, test } from 'vitest';
import { splitEvenly, sumsToOne } from './coinFractions';

const coins = (count: number) =>
  Array.from({ length: count }, (_, index) => ({ base: `C${index}` }) as ExchangeSymbol);

// The last coin absorbs the rounding in either direction: for 6 coins, 5 * 0.17 is 0.85 and leaves
// 0.15; for 7, 6 * 0.14 is 0.84 and leaves 0.16.
test('an even split always adds up to exactly 1', () => {
  const splits = Array.from({ length: 10 }, (_, index) => splitEvenly(coins(index + 1)));
  expect(splits.map(sumsToOne)).toEqual(splits.map(() => true));
  expect(splits.map((split) => `${split[0]?.percent} ${split.at(-1)?.percent}`)).toEqual([
    '1 1',
    '0.5 0.5',
    '0.33 0.34',
    '0.25 0.25',
    '0.2 0.2',
    '0.17 0.15',
    '0.14 0.16',
    '0.13 0.09',
    '0.11 0.12',
    '0.1 0.1',
  ]);
  expect(splitEvenly([])).toEqual([]);
});

test('adds up fractions without the rounding errors of floats', () => {
  const of = (...percents: string[]) => percents.map((percent, index) => ({ index, percent }));
  expect(sumsToOne(of('0.57', '0.29', '0.14'))).toBe(true);
  // The sum is 1.005, which must not pass as 1.
  expect(sumsToOne(of('0.335', '0.33', '0.34'))).toBe(false);
});
