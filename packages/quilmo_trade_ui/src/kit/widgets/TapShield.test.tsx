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
  // The phone renders nothing, and reports no tap, for longer than impatient taps take.
  vi.setSystemTime(Date.now() + 1000);
  act(() => vi.advanceTimersByTime(20));
  expect(takesTaps()).toBe(true);
  act(() => vi.advanceTimersByTime(250));
  expect(takesTaps()).toBe(true);
  act(() => vi.advanceTimersByTime(100));
  expect(takesTaps()).toBe(false);
});
