/*
 * Checks with a fake clock that the running time changes exactly when a full minute since the
 * bot's start is over, not a minute after the first render.
 */
import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { InApp } from '../start/__fixtures__/InApp';
import { startApp } from '../start/__fixtures__/phone';
import { useRunTime } from './useRunTime';

beforeEach(() => {
  vi.useFakeTimers();
});

/**
 * The expected text for a number of minutes. The test loads no messages, so their ids appear
 * instead.
 */
const timeOf = (minutes: string) =>
  `lasting 00grid_order_lasting_day00grid_order_lasting_hour ${minutes}grid_order_lasting_minute`;

it('counts whole minutes since the start', () => {
  startApp();
  vi.setSystemTime(new Date('2026-05-01T10:05:10'));
  const show = (startedAt?: number) =>
    renderHook(() => useRunTime(startedAt), { wrapper: InApp }).result;
  // The hook takes seconds. At 10:05:10 the bot has run for 4 min 40 s, so the next change is due
  // in 20 s: nothing happens after 19, and one more second gives 05.
  const lasting = show(new Date('2026-05-01T10:00:30').getTime() / 1000);
  // `act` lets React render the update from the timer before the text is compared.
  const pass = (seconds: number) => act(() => vi.advanceTimersByTime(seconds * 1000));
  expect(lasting.current).toBe(timeOf('04'));
  pass(19);
  expect(lasting.current).toBe(timeOf('04'));
  pass(1);
  expect(lasting.current).toBe(timeOf('05'));
  pass(60);
  expect(lasting.current).toBe(timeOf('06'));
  expect(show().current).toBe('--');
});
