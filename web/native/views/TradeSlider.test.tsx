/*
 * Drives the slider with keys, pointer events and new props, and compares what it reports through
 * `onProgressChanged` with what it shows in `aria-valuetext`. The tests that depend on pointer
 * positions use `renderMeasuredSlider`, which gives the elements a known size.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, onTestFinished, test, vi } from 'vitest';
import { TradeSlider } from './TradeSlider';

const shown = () => screen.getByRole('slider').getAttribute('aria-valuetext');

test('keys move the slider between 0 and 100 %', () => {
  const moved = vi.fn();
  render(
    <TradeSlider progress={0.28} onProgressChanged={({ nativeEvent }) => moved(nativeEvent)} />,
  );
  // `progress` stays at 0.28, so each key builds on the position before: 0.29, then 0.39, then 1.
  // The second ArrowRight is held at 1 but still reported, and Tab reports nothing.
  for (const key of ['ArrowRight', 'PageUp', 'End', 'ArrowRight', 'Tab']) {
    fireEvent.keyDown(screen.getByRole('slider'), { key });
  }
  expect(moved.mock.calls.flat()).toEqual([
    { progress: 0.29 },
    { progress: 0.39 },
    { progress: 1 },
    { progress: 1 },
  ]);
  expect(shown()).toBe('100%');
});

test('a new progress is shown only after the finger has left the slider', () => {
  HTMLElement.prototype.setPointerCapture ??= () => {};
  const { rerender } = render(<TradeSlider progress={0.2} />);
  rerender(<TradeSlider progress={0.4} />);
  expect(shown()).toBe('40%');

  // The press keeps the thumb at 40 %; the new 0.6 only shows once the lost capture clears the
  // kept position.
  fireEvent.pointerDown(screen.getByRole('slider'));
  rerender(<TradeSlider progress={0.6} />);
  expect(shown()).toBe('40%');

  fireEvent.lostPointerCapture(screen.getByRole('slider'));
  expect(shown()).toBe('60%');
});

test('the thumb returns to the chosen step when the finger leaves it between two steps', () => {
  HTMLElement.prototype.setPointerCapture ??= () => {};
  render(<TradeSlider progress={0.5} />);
  const slider = screen.getByRole('slider');
  fireEvent.pointerDown(slider);
  // Nobody answers the reported 0.6 with a new `progress`, so the end of the drag falls back to
  // 0.5.
  fireEvent.keyDown(slider, { key: 'PageUp' });
  expect(shown()).toBe('60%');
  fireEvent.lostPointerCapture(slider);
  expect(shown()).toBe('50%');
});

/** Renders a slider at 20 %, on which one pixel stands for 1 %. */
function renderMeasuredSlider() {
  HTMLElement.prototype.setPointerCapture ??= () => {};
  HTMLElement.prototype.releasePointerCapture ??= () => {};
  // With a left edge at 0 and a width of 100, `clientX` 60 means a progress of 0.6.
  vi.spyOn(HTMLElement.prototype, 'getBoundingClientRect').mockReturnValue(
    new DOMRect(0, 0, 100, 4),
  );
  onTestFinished(() => {
    vi.restoreAllMocks();
  });
  const moved = vi.fn();
  render(
    <TradeSlider progress={0.2} onProgressChanged={({ nativeEvent }) => moved(nativeEvent)} />,
  );
  const slider = screen.getByRole('slider');
  const send = (type: string, init: PointerEventInit) =>
    fireEvent(slider, new PointerEvent(type, { pointerId: 1, buttons: 1, ...init }));
  return { moved, send };
}

test('a finger that scrolls the page does not move the slider', () => {
  const { moved, send } = renderMeasuredSlider();
  const touch = (type: string, clientX: number, clientY: number) =>
    send(type, { pointerType: 'touch', clientX, clientY });

  // The finger moves 6 pixels sideways but 9 upwards, which counts as scrolling, so not even the
  // press at 60 is reported.
  touch('pointerdown', 60, 0);
  touch('pointermove', 66, -9);
  touch('pointercancel', 66, -9);
  touch('lostpointercapture', 66, -9);
  expect(moved).not.toHaveBeenCalled();

  // Here 10 pixels sideways outweigh 3 down. The release at 71 adds no second report.
  touch('pointerdown', 60, 0);
  touch('pointermove', 70, 3);
  touch('pointerup', 71, 30);
  touch('lostpointercapture', 71, 30);
  expect(moved.mock.calls.flat()).toEqual([{ progress: 0.7 }]);

  // A tap without a move reports the place of its release.
  touch('pointerdown', 40, 0);
  touch('pointerup', 41, 1);
  expect(moved).toHaveBeenLastCalledWith({ progress: 0.41 });
});

test('a mouse moves the slider only while its main button is pressed', () => {
  const { moved, send } = renderMeasuredSlider();
  const release = vi.spyOn(HTMLElement.prototype, 'releasePointerCapture');
  // The middle button, the right button and a click with Ctrl must not start a drag.
  for (const press of [{ button: 1 }, { button: 2 }, { button: 0, ctrlKey: true }]) {
    send('pointerdown', { ...press, clientX: 80 });
    send('pointermove', { clientX: 90 });
  }
  expect(moved).not.toHaveBeenCalled();

  // Unlike a finger, a mouse reports its position as soon as it is pressed.
  send('pointerdown', { clientX: 40 });
  send('pointermove', { clientX: 50 });
  // The button was released unnoticed, for example while the context menu was open.
  send('pointermove', { clientX: 90, buttons: 0 });
  expect(release).toHaveBeenCalledWith(1);
  expect(moved.mock.calls.flat()).toEqual([{ progress: 0.4 }, { progress: 0.5 }]);
  // The browser drags no marked text instead.
  expect(fireEvent.dragStart(screen.getByRole('slider'))).toBe(false);
});
