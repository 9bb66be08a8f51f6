/*
 * Checks that changing one quick interval keeps the four distinct: choosing an interval that
 * another slot holds swaps the two, and a new one only replaces the slot's own.
 */
import { expect, it } from 'vitest';
import { intervalSlots } from '../../device/chartTypes';
import { swapInterval } from './swapInterval';

const intervals = { default1: '15m', default2: '4h', default3: '1d', default4: '7d' } as const;

it.each([
  ['default1', '1d', ['1d', '4h', '15m', '7d']],
  ['default2', '1h', ['15m', '1h', '1d', '7d']],
  ['default3', '1d', ['15m', '4h', '1d', '7d']],
] as const)('%s becomes %s, and all four stay different', (slot, interval, expected) => {
  const changed = swapInterval(intervals, slot, interval);
  expect(intervalSlots.map((name) => changed[name])).toEqual(expected);
});
