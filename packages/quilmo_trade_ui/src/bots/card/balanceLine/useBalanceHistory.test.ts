/*
 * Drives the hook with fake timers through a failed request, a successful one and another failure,
 * and checks which history it returns.
 */
import { createFakeAPI, type GridBalanceHistory } from '@kestrelvane/trade_lib';
import { act, renderHook } from '@testing-library/react';
import { of } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { useBalanceHistory } from './useBalanceHistory';

test('loads the history again after a failure, and keeps it when a later request fails', () => {
  vi.useFakeTimers();
  const history: GridBalanceHistory = { period_type: 1, previous_history_trx: 0, sequence: [] };
  // The trade API answers undefined after a failure.
  const answers = [undefined, history, undefined];
  const tradeApi = createFakeAPI('kucoin');
  // The answer is taken when the query is called, so each attempt uses up one entry.
  tradeApi.queryGridProBalanceSequence = () => of(answers.shift());
  const { result, rerender } = renderHook(
    (isRunning) =>
      useBalanceHistory(
        tradeApi,
        { orderType: 'grid_v3', orderId: 'bot', isRunning },
        { enabled: true },
      ),
    { initialProps: true },
  );
  // Long enough for the initial delay of 200 ms and the wait before the second attempt.
  act(() => vi.advanceTimersByTime(2000));
  expect(result.current).toBe(history);
  // A change of `isRunning` restarts the effect and so requests the history again.
  rerender(false);
  act(() => vi.advanceTimersByTime(500));
  // An empty list proves that the third request was really sent.
  expect(answers).toEqual([]);
  expect(result.current).toBe(history);
});
