/*
 * Runs the resend countdown on a fake clock, first normally and then across a backward jump of one
 * hour.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { InApp } from '../../start/__fixtures__/InApp';
import { startApp } from '../../start/__fixtures__/phone';
import { useCodeSending } from './useCodeSending';

it('lets the user send another code after a minute, also when the clock is set back', () => {
  startApp();
  // Must come before the hook is rendered, which reads the clock and starts its interval.
  vi.useFakeTimers();
  const { result } = renderHook(() => useCodeSending('login', undefined, () => {}), {
    wrapper: InApp,
  });
  act(() => void vi.advanceTimersByTime(20_000));
  expect(result.current.secondsLeft).toBe(40);
  vi.setSystemTime(Date.now() - 3_600_000);
  // This tick notices the jump and restarts the pause. It needs its own `act`, so that the effect
  // runs again with the new start before the minute passes.
  act(() => void vi.advanceTimersByTime(1000));
  act(() => void vi.advanceTimersByTime(60_000));
  expect(result.current.secondsLeft).toBe(0);
});
