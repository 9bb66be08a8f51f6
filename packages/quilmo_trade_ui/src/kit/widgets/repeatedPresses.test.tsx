/*
 * Checks which presses count during a pause, with the phone module's shield really rendered. A
 * touch goes to `recordTouch`, which updates the shared pause; the shield renders again, and its
 * computed style tells whether it would catch the tap. The timer that ends a phone pause runs in
 * an effect of the shield, so the shield must be mounted before time advances. The browser tests
 * render nothing, and send events to a page of plain HTML.
 */
import { act, fireEvent, render } from '@testing-library/react';
import type { GestureResponderEvent } from 'react-native';
import { beforeEach, expect, test, vi } from 'vitest';
import './keyPresses.web';
import * as onPhones from './repeatedPresses.tsx';
import * as inBrowsers from './repeatedPresses.web';

beforeEach(() => {
  vi.useFakeTimers();
});

/**
 * A timer that runs out here changes the shared pause, so `act` lets the shield render before the
 * next check.
 */
const wait = (milliseconds: number) => act(() => vi.advanceTimersByTime(milliseconds));

function openPhone() {
  const { container } = render(<onPhones.RepeatedTapShield />);
  return {
    /** Taps the screen, and returns whether the tap was ignored. */
    tap(x: number, y: number): boolean {
      act(() => {
        onPhones.recordTouch({ nativeEvent: { pageX: x, pageY: y } } as GestureResponderEvent);
      });
      // The style is read after the touch has been recorded: a tap elsewhere has by then switched
      // the shield off, and a repeated one has kept it on.
      const shield = getComputedStyle(container.firstElementChild as Element);
      const isWithin = (at: number, start: string, size: string) =>
        at >= Number.parseFloat(start) && at <= Number.parseFloat(start) + Number.parseFloat(size);
      const isInside =
        isWithin(x, shield.left, shield.width) && isWithin(y, shield.top, shield.height);
      // The shield stays in place when no pause runs, so its position alone proves nothing; with
      // `pointerEvents` at 'none', taps pass through.
      return isInside && shield.pointerEvents === 'auto';
    },
  };
}

test('on phones, a tap at the same place counts only a second after a result, and after the last tap', () => {
  const { tap } = openPhone();
  expect(tap(200, 500)).toBe(false);
  wait(3000);
  act(onPhones.ignoreRepeatedPresses);
  wait(900);
  expect(tap(210, 520)).toBe(true);
  wait(900);
  // Distances are measured from (200, 500), where the pause began, and not from the tap before:
  // repeated taps restart the time, but don't move the shield.
  expect(tap(190, 490)).toBe(true);
  wait(1100);
  expect(tap(200, 500)).toBe(false);
});

test('on phones, a tap somewhere else counts after a result, and then also one at the same place', () => {
  const { tap } = openPhone();
  tap(200, 500);
  act(onPhones.ignoreRepeatedPresses);
  wait(500);
  expect(tap(100, 500)).toBe(false);
  wait(300);
  expect(tap(200, 500)).toBe(false);
});

test('on phones, a native modal takes taps at the place of an earlier result', () => {
  const { tap } = openPhone();
  tap(200, 500);
  act(onPhones.ignoreRepeatedPresses);
  wait(3000);
  // Opening a second phone mounts another shield, as a modal would. Both read the same pause, so
  // the first shield must have ended it within the 3000 ms, or the new one would begin active.
  expect(openPhone().tap(200, 500)).toBe(false);
});

test('on phones, the pause before a tap on the next row begins with the last tap', () => {
  const { tap } = openPhone();
  tap(200, 500);
  wait(500);
  act(onPhones.ignorePressesOnNextRow);
  wait(400);
  // The tap comes 900 ms after the first one, but only 400 ms after the deletion. Being repeated,
  // it begins a whole pause, which is why another 900 ms later a tap is still ignored.
  expect(tap(200, 500)).toBe(true);
  wait(900);
  expect(tap(200, 500)).toBe(true);
  wait(1100);
  expect(tap(200, 500)).toBe(false);
  act(onPhones.ignorePressesOnNextRow);
  wait(1100);
  expect(tap(200, 500)).toBe(false);
});

test.each([
  ['the Tab key', { key: 'Tab' }],
  ['an arrow key', { key: 'ArrowDown' }],
  ['typing', undefined],
])('in browsers, Enter counts a second after a result, or after %s', (_, key) => {
  document.body.innerHTML = '<button></button>';
  const button = document.querySelector('button') as HTMLElement;
  // Asking is itself a press of Enter, so each call during a pause makes the pause begin again.
  const isIgnored = () => !fireEvent.keyDown(button, { key: 'Enter' });
  expect(isIgnored()).toBe(false);
  inBrowsers.ignoreRepeatedPresses();
  wait(900);
  expect(isIgnored()).toBe(true);
  wait(900);
  expect(isIgnored()).toBe(true);
  if (key) fireEvent.keyDown(button, key);
  else fireEvent.input(button);
  // No time has passed since the last ignored Enter, so only the key or the input can have ended
  // the pause.
  expect(isIgnored()).toBe(false);
  inBrowsers.ignoreRepeatedPresses();
  wait(1100);
  expect(isIgnored()).toBe(false);
});

test('in browsers, a result covers a button that Enter has pressed, but no text field', () => {
  document.body.innerHTML = '<input><button></button>';
  const isCoveredAfterEnter = (selector: string) => {
    fireEvent.keyDown(document.querySelector(selector) as Element, { key: 'Enter' });
    inBrowsers.ignoreRepeatedPresses();
    return document.querySelector('div')?.style.display === 'block';
  };
  expect(isCoveredAfterEnter('input')).toBe(false);
  expect(isCoveredAfterEnter('button')).toBe(true);
});

test('in browsers, the place of a press stays covered when the sheet there closes', () => {
  document.body.innerHTML = '<section style="overflow: auto"><button></button></section>';
  const sheet = document.querySelector('section') as HTMLElement;
  // Decides what lies at the place of the press: the sheet while it is in the document, and the
  // page after that.
  vi.spyOn(document, 'elementsFromPoint').mockImplementation(() =>
    sheet.isConnected ? [sheet] : [document.body],
  );
  fireEvent.keyDown(document.querySelector('button') as Element, { key: 'Enter' });
  inBrowsers.ignoreRepeatedPresses();
  // Taken while the sheet is still there, to show later that this same element has outlived it.
  const cover = sheet.querySelector('div') as HTMLElement;
  wait(300);
  sheet.remove();
  wait(200);
  expect(cover.isConnected).toBe(true);
  expect(cover.style.display).toBe('block');
  // 1500 ms after the result, the pause is over. The cover is then hidden, which doesn't require
  // its removal.
  wait(1000);
  expect(cover.style.display).toBe('none');
});

test('in browsers, a field that the browser fills in causes no error', () => {
  const onError = vi.fn();
  window.addEventListener('error', onError);
  document.body.dispatchEvent(new Event('keydown', { bubbles: true }));
  window.removeEventListener('error', onError);
  expect(onError).not.toHaveBeenCalled();
});
