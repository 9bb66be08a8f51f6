/*
 * Checks what a dialog does around its opening and closing: it ignores hasty taps and keys, and
 * gives the focus back. The first test replaces timers and animation frames, so that it alone
 * decides how much time passes and when a frame is drawn.
 */
import {
  focusElement,
  focusedControl,
} from '@kestrelvane/quilmo_trade_ui/src/kit/widgets/moveFocus.web';
import { expect, it, vi } from 'vitest';
import { openDialog } from './dialog';

it('ignores further taps and key presses until a slow phone has had time to report them', () => {
  vi.useFakeTimers();
  const callbacks = new Map<number, FrameRequestCallback>();
  let count = 0;
  vi.spyOn(globalThis, 'requestAnimationFrame').mockImplementation((draw) => {
    callbacks.set(++count, draw);
    return count;
  });
  vi.spyOn(globalThis, 'cancelAnimationFrame').mockImplementation((id) =>
    callbacks.delete(Number(id)),
  );
  // Empties the map before it runs the callbacks, so that a frame requested by one of them waits
  // for the next call.
  const drawFrame = (now: number) => {
    const frame = [...callbacks.values()];
    callbacks.clear();
    for (const draw of frame) draw(now);
  };
  openDialog({ title: 'Sign in again?', actions: [{ text: 'Sign in', onPress() {} }] });
  const findShield = () => document.querySelector('.phone-layer-shield');
  // Returns false if a listener has prevented the key's default action, which means that the press
  // was ignored.
  const pressEnter = () => {
    const key = new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, cancelable: true });
    return document.activeElement?.dispatchEvent(key);
  };

  // The phone needs a second for the frame with the dialog.
  vi.advanceTimersByTime(1000);
  expect(pressEnter()).toBe(false);
  drawFrame(0);
  vi.advanceTimersByTime(600);
  drawFrame(600);
  expect(findShield()).toBeTruthy();
  // A tap starts the wait again: the shield outlasts the frame at 1000 and is gone after the one
  // at 1100.
  findShield()?.dispatchEvent(new Event('pointerdown'));
  expect(pressEnter()).toBe(false);
  for (const time of [700, 800, 900, 1000]) drawFrame(time);
  expect(findShield()).toBeTruthy();
  drawFrame(1100);
  expect(findShield()).toBeNull();
  // Key presses are ignored for a longer time than taps.
  expect(pressEnter()).toBe(false);
  for (let time = 1200; time <= 1900; time += 100) drawFrame(time);
  expect(pressEnter()).toBe(true);
});

it('returns the focus to the title of the page', () => {
  const title = document.createElement('h1');
  document.body.append(title);
  focusElement(title);
  openDialog({ title: 'Sign in again?', actions: [{ text: 'Cancel', onPress() {} }] });
  // Without a mouse, the dialog focuses its last button, here the only one.
  const button = focusedControl();
  expect(button?.textContent).toBe('Cancel');
  button?.dispatchEvent(new Event('click'));
  expect(document.activeElement).toBe(title);
});
