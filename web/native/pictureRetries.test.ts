/*
 * Checks with a fake clock when `pictureRetries` emits after the browser is online again.
 */
import { expect, it, vi } from 'vitest';
import { pictureRetries } from './pictureRetries';

it('retries three times after an interruption, and starts over when the next one ends', () => {
  vi.useFakeTimers({ now: 0 });
  const times: number[] = [];
  pictureRetries.subscribe(() => times.push(Date.now()));
  window.dispatchEvent(new Event('online'));
  vi.advanceTimersByTime(1000);
  window.dispatchEvent(new Event('online'));
  vi.advanceTimersByTime(60_000);
  // The second event, at 1000, replaces the retries still due from the first; its own follow after
  // 0, 1500 and 5000 ms.
  expect(times).toEqual([0, 1000, 2500, 6000]);
});
