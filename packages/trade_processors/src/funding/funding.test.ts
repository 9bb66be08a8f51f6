/*
 * Checks the countdown to the next funding and its format.
 */
import { expect, test, vi } from 'vitest';
import { FormatSeconds } from './FormatSeconds';
import { calculateTimeOffsetCountDown, FUNDING_PERIOD } from './fundingRate';

// Part seconds are dropped, and hours run past 24 instead of becoming days.
test.each([
  [45_999, '00:00:45'],
  [60_000, '00:01:00'],
  [3_600_000, '01:00:00'],
  [360_000_000, '100:00:00'],
])('formats %d ms as %s', (milliseconds, text) => {
  expect(FormatSeconds(milliseconds)).toBe(text);
});

test('fundings are due at midnight, 08:00 and 16:00 UTC', () => {
  // The clock is fixed 30 seconds before 16:00 UTC.
  vi.useFakeTimers({ now: new Date('2026-12-30T15:59:30Z') });
  expect(calculateTimeOffsetCountDown(FUNDING_PERIOD)).toBe('00:00:30');
});
