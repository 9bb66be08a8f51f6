/*
 * Checks when `useKeyBalance` repeats a failed request: it goes on after an ordinary failure, but
 * stops at once when the exchange refuses the key. Fake timers let the pauses between the attempts
 * pass without waiting.
 */
import { act, renderHook } from '@testing-library/react';
import { defer, of, throwError } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { startApp } from '../../start/__fixtures__/phone';
import { keyOf } from '../../trade/__fixtures__/selection';
import { mockKeyApis } from '../__fixtures__/keyApis';
import { useKeyBalance } from './useKeyBalance';

vi.mock('../../navigation/usePageActive', () => ({ usePageActive: () => true }));

it.each([
  ['until the exchange answers', { code: -7 }, 6],
  ['only once if the exchange refuses the key', { code: -14 }, 1],
])('requests the balance %s', (_, failure, requests) => {
  startApp();
  vi.useFakeTimers();
  const balance = { trade: [], swap: [] };
  // Each request takes one of five failures, and the sixth gets the balance, hence the 6 requests
  // in the first case.
  const failures = Array(5).fill(failure);
  const fetch = vi.fn(() => (failures.length > 0 ? throwError(() => failures.pop()) : of(balance)));
  // `defer` calls `fetch` on every subscription, so repeated attempts are counted.
  mockKeyApis(() => ({ fetchFullBalanceObservable: () => defer(fetch) }));
  const key = keyOf('kucoin');
  const { result } = renderHook(() => useKeyBalance(key));
  act(() => vi.advanceTimersByTime(60_000));
  expect(fetch).toHaveBeenCalledTimes(requests);
  expect(result.current).toBe(requests === 1 ? undefined : balance);
});
