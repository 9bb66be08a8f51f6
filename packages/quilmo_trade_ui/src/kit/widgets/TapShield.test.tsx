/*
 * Runs the shield on fake timers, whose clock also drives `Date.now` and the animation frames.
 */
import { act, render } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { TapShield } from './TapShield';

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

test('on a slow phone the shield stays until the delayed taps have arrived', () => {
  const { container } = render(<TapShield />);
  const takesTaps = () => {
    const shield = container.firstElementChild;
    return shield !== null && getComputedStyle(shield).pointerEvents === 'auto';
  };
  // Simulates a slow phone, which reports no taps for a second because it is busy rendering.
  vi.setSystemTime(Date.now() + 1000);
  act(() => vi.advanceTimersByTime(20));
  expect(takesTaps()).toBe(true);
  // The late first frame has counted as 100 ms, not 1016. With 15 frames of 16 ms, that makes 340,
  // still below 400.
  act(() => vi.advanceTimersByTime(250));
  expect(takesTaps()).toBe(true);
  act(() => vi.advanceTimersByTime(100));
  expect(takesTaps()).toBe(false);
});
