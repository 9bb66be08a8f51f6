/*
 * Runs the shield's frames by hand or by fake timers, and reads from its computed style whether it
 * still catches taps.
 */
import { act, render } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { TapShield } from './TapShield';

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.unstubAllGlobals();
});

/**
 * Returns a function, because the style has to be read again after each step.
 */
const renderShield = () => {
  const { container } = render(<TapShield />);
  return () => {
    const shield = container.firstElementChild;
    return shield !== null && getComputedStyle(shield).pointerEvents === 'auto';
  };
};

test('on a slow phone the shield stays until the delayed taps have arrived', () => {
  let nextFrame: FrameRequestCallback = () => {};
  vi.stubGlobal('requestAnimationFrame', (callback: FrameRequestCallback) => {
    nextFrame = callback;
  });
  // The stub must be in place first: mounting already requests a frame.
  const takesTaps = renderShield();
  act(() => nextFrame(0));
  // Simulates a slow phone, which reports no taps for a second because it is busy rendering.
  act(() => nextFrame(1000));
  expect(takesTaps()).toBe(true);
  // The first frame adds nothing and the slow one only 100 ms. These two make it 300, still below
  // 320; the next makes it 400.
  for (const now of [1100, 1200]) act(() => nextFrame(now));
  expect(takesTaps()).toBe(true);
  act(() => nextFrame(1300));
  expect(takesTaps()).toBe(false);
});

test('a device clock that is set back does not prolong the shield', () => {
  const takesTaps = renderShield();
  act(() => vi.advanceTimersByTime(100));
  vi.setSystemTime(Date.now() - 3_600_000);
  // Now 280 ms have passed since mounting, and 380 after the next step.
  act(() => vi.advanceTimersByTime(180));
  expect(takesTaps()).toBe(true);
  act(() => vi.advanceTimersByTime(100));
  expect(takesTaps()).toBe(false);
});
