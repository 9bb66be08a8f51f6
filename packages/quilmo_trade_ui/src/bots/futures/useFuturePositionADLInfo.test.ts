/*
 * Drives the polling hook with a fake clock and counts its requests through one sequence:
 * disabled, enabled, new key, unmounted.
 */
import { createFakeFutureAPI, type FutureADLInfo } from '@kestrelvane/trade_lib';
import { act, renderHook } from '@testing-library/react';
import { type Observable, of, throwError } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { useFuturePositionADLInfo } from './useFuturePositionADLInfo';

beforeEach(() => {
  vi.useFakeTimers();
});

/**
 * `act` lets React apply the state updates that the timers cause before the next check.
 */
const advance = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));

it('fetches the ranks every 15 minutes, again after a failure, and at once for a new key', async () => {
  const rank: FutureADLInfo = { base: 'BTC', quote: 'USDT', adlQuantile: { long: 1 } };
  // Only the first request fails; once the list is used up, the others get the rank.
  const responses: Observable<FutureADLInfo[]>[] = [throwError(() => 'down')];
  const queryFutureADL = vi.fn(() => responses.shift() ?? of([rank]));
  const futureAPI = Object.assign(createFakeFutureAPI('quilmo.v2'), { queryFutureADL });
  const { result, rerender, unmount } = renderHook(
    ({ isEnabled, key }) => useFuturePositionADLInfo(futureAPI, isEnabled, key),
    { initialProps: { isEnabled: false, key: 0 } },
  );
  // Longer than the interval of 900,000 ms, so a timer running while disabled would show up.
  await advance(1_000_000);
  expect(queryFutureADL).not.toHaveBeenCalled();
  expect(result.current).toEqual([[], true]);

  rerender({ isEnabled: true, key: 0 });
  // Leaves time for the failed request and its retry, which make two of the three calls counted
  // below.
  await advance(1010);
  expect(result.current).toEqual([[rank], false]);
  await advance(900_000);
  expect(queryFutureADL).toHaveBeenCalledTimes(3);
  rerender({ isEnabled: true, key: 1 });
  await advance(10);
  expect(queryFutureADL).toHaveBeenCalledTimes(4);
  unmount();
  await advance(2_000_000);
  expect(queryFutureADL).toHaveBeenCalledTimes(4);
});
