import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { TradeSlider } from './TradeSlider';

const shown = () => screen.getByRole('slider').getAttribute('aria-valuetext');

test('keys move the slider, within its ends', () => {
  const moved = vi.fn();
  render(
    <TradeSlider progress={0.28} onProgressChanged={({ nativeEvent }) => moved(nativeEvent)} />,
  );
  for (const key of ['ArrowRight', 'PageUp', 'End', 'ArrowRight', 'Tab']) {
    fireEvent.keyDown(screen.getByRole('slider'), { key });
  }
  expect(moved.mock.calls.flat()).toEqual([
    { progress: 0.29 },
    { progress: 0.39 },
    { progress: 1 },
  ]);
  expect(shown()).toBe('100%');
});

test('a new progress waits until the finger has left the slider', () => {
  HTMLElement.prototype.setPointerCapture ??= () => {};
  const { rerender } = render(<TradeSlider progress={0.2} />);
  rerender(<TradeSlider progress={0.4} />);
  expect(shown()).toBe('40%');

  fireEvent.pointerDown(screen.getByRole('slider'));
  rerender(<TradeSlider progress={0.6} />);
  expect(shown()).toBe('40%');

  fireEvent.lostPointerCapture(screen.getByRole('slider'));
  expect(shown()).toBe('60%');
});
