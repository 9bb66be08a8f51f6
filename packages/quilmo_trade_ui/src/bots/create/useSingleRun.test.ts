/*
 * Presses one button five times under fake timers, with an order that fails at once as a lost
 * answer.
 */
import { markLostAnswer } from '@kestrelvane/trade_lib/src/errors/refusal';
import { renderHook } from '@testing-library/react';
import { throwError } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { useSingleRun } from './useSingleRun';

it('sends an order again after a lost answer only when the user has paused for a second', () => {
  vi.useFakeTimers();
  const sendOrder = vi.fn(() => throwError(() => markLostAnswer({})));
  const { result } = renderHook(() => useSingleRun());
  // Each number is the wait since the press before, so the presses come at 0, 900, 1800, 2700 and
  // 3700 milliseconds.
  const pressAfter = (milliseconds: number) => {
    vi.advanceTimersByTime(milliseconds);
    return result.current(sendOrder);
  };
  expect([0, 900, 900, 900, 1000].map(pressAfter)).toEqual([true, false, false, false, true]);
  expect(sendOrder).toHaveBeenCalledTimes(2);
});
