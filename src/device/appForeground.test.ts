/*
 * Shifts the system clock under fake timers to show which late ticks count as a sleep.
 */
import { expect, it, vi } from 'vitest';
import { moveApp } from '../../web/phone/AppState';
import { wakeEvents } from './appForeground';

it('emits after a sleep in the foreground, but not while browsers delay the timers of a hidden page', () => {
  vi.useFakeTimers();
  const onWake = vi.fn();
  const subscription = wakeEvents.subscribe(onWake);
  /** Lets the next timer run late, or early after the clock was set back. */
  const delayTimers = (ms: number) => {
    vi.setSystemTime(Date.now() + ms);
    vi.advanceTimersByTime(1000);
    return onWake.mock.calls.length;
  };
  vi.advanceTimersByTime(60_000);
  // This tick measures 5000 + 1000 = 6000 ms, below the limit of 10,000 ms.
  expect(delayTimers(5000)).toBe(0);
  expect(delayTimers(-3_600_000)).toBe(0);
  expect(delayTimers(3_600_000)).toBe(1);
  expect(delayTimers(0)).toBe(1);
  moveApp('background');
  expect(delayTimers(60_000)).toBe(1);
  moveApp('foreground');
  // The timer starts anew in the foreground, so the minute in the background isn't measured.
  expect(delayTimers(0)).toBe(1);
  subscription.unsubscribe();
});
