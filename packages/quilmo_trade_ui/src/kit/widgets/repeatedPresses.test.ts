/*
 * Replays touches and key presses on a fake clock, and checks which of them count while a pause
 * runs. The phone tests pass touches to `isTouchRepeated` and then run the action that
 * `unlessRepeated` wraps, as a button would; the browser tests send events to a small page.
 * Calling `ignoreRepeatedPresses` stands for a request that has ended. Both modules keep their
 * pause in module variables, which outlive a test, so a pause still running at the end of one
 * would reach into the next.
 */
import { fireEvent } from '@testing-library/react';
import type { GestureResponderEvent } from 'react-native';
import { beforeEach, expect, test, vi } from 'vitest';
import './keyPresses.web';
import * as onPhones from './repeatedPresses.ts';
import * as inBrowsers from './repeatedPresses.web';

beforeEach(() => {
  vi.useFakeTimers();
});

const wait = (milliseconds: number) => vi.advanceTimersByTime(milliseconds);

const touchAt = (x: number, y: number) =>
  ({ nativeEvent: { pageX: x, pageY: y } }) as GestureResponderEvent;
const tap = (x: number, y: number) => onPhones.isTouchRepeated(touchAt(x, y));

// The result makes x 100 to 300 and y 470 to 530 the ignored area. The tap at (290, 520) is
// inside, widens it and begins the pause again, so (110, 490) is still ignored 1800 ms after the
// result.
test('on phones, a tap at the same place counts only a second after a result, and after the last tap', () => {
  expect(tap(200, 500)).toBe(false);
  wait(3000);
  onPhones.ignoreRepeatedPresses();
  wait(900);
  expect(tap(290, 520)).toBe(true);
  wait(900);
  expect(tap(110, 490)).toBe(true);
  wait(1100);
  expect(tap(200, 500)).toBe(false);
});

test('on phones, a switch can be changed back sooner than a request can be repeated', () => {
  tap(200, 500);
  onPhones.ignoreRepeatedPresses(400);
  // The second tap comes 600 ms after the result, beyond the 400 ms. It is ignored only because
  // the first one has begun the pause again.
  for (let press = 0; press < 2; press += 1) {
    wait(300);
    expect(tap(200, 500)).toBe(true);
  }
  wait(500);
  expect(tap(200, 500)).toBe(false);
});

test('on phones, a wide button ignores a thumb that wanders, although the button takes the touch', () => {
  const buy = vi.fn();
  const pressBuy = (x: number, y: number) => {
    // `unlessRepeated` sets a taken touch back to ignored. If it stayed taken, the next touch
    // would end the pause.
    if (tap(x, y)) onPhones.reportTouchTaken();
    onPhones.unlessRepeated('buy', buy)();
  };
  pressBuy(290, 480);
  onPhones.ignoreRepeatedPresses();
  // The result leaves x 190 to 390 and y 450 to 510. (110, 520) is outside, but it presses the
  // same button less than 30 points below, so `unlessRepeated` ignores it and widens the area to x
  // 10 to 390 and y 450 to 550, which contains the other three.
  for (const [x, y] of [
    [110, 520],
    [290, 480],
    [280, 490],
    [110, 480],
  ] as const) {
    wait(900);
    pressBuy(x, y);
  }
  expect(buy).toHaveBeenCalledTimes(1);
  wait(1100);
  pressBuy(200, 500);
  expect(buy).toHaveBeenCalledTimes(2);
});

test('on phones, a button can be pressed again at once after another one, or after a result elsewhere', () => {
  const buy = vi.fn();
  const pressBuy = () => {
    tap(200, 500);
    onPhones.unlessRepeated('buy', buy)();
  };
  pressBuy();
  onPhones.ignoreRepeatedPresses();
  wait(500);
  expect(tap(200, 300)).toBe(false);
  wait(300);
  pressBuy();
  expect(buy).toHaveBeenCalledTimes(2);
  wait(1100);
  tap(200, 300);
  // The ignored area now ends at y 330. Although `buy` is still the last button that counted, y
  // 500 is too far below for a thumb that has wandered.
  onPhones.ignoreRepeatedPresses();
  wait(300);
  pressBuy();
  expect(buy).toHaveBeenCalledTimes(3);
});

test('on phones, a tap somewhere else counts after a result, and then also one at the same place', () => {
  tap(200, 500);
  onPhones.ignoreRepeatedPresses();
  wait(500);
  // This tap only marks the touch as elsewhere; the next one then ends the pause before its place
  // is compared.
  expect(tap(43, 500)).toBe(false);
  wait(300);
  expect(tap(200, 500)).toBe(false);
});

test('on phones, a text field takes a tap right after the keyboard has sent its form', () => {
  const field = { isFocused: () => true };
  const tapField = () => onPhones.isTouchRepeated({ ...touchAt(200, 500), target: field } as never);
  tapField();
  onPhones.ignoreRepeatedPresses();
  expect(tapField()).toBe(false);
});

// A list that takes the touch lets the next tap end the pause. Otherwise the move itself ends it:
// 40 points are more than `MAX_TREMOR`.
test.each([
  ['a list scrolls', onPhones.reportTouchTaken],
  ['nothing scrolls', () => onPhones.endPauseAtSwipe(touchAt(200, 460))],
])('on phones, a tap at the same place counts after a swipe, also if %s', (_, swipe) => {
  tap(200, 500);
  onPhones.ignoreRepeatedPresses();
  expect(tap(200, 500)).toBe(true);
  swipe();
  expect(tap(200, 500)).toBe(false);
});

test('on phones, the pause before a tap on the next row begins with the last tap', () => {
  tap(200, 500);
  wait(500);
  onPhones.ignorePressesOnNextRow();
  wait(400);
  expect(tap(200, 500)).toBe(true);
  wait(900);
  expect(tap(200, 500)).toBe(true);
  wait(1100);
  expect(tap(200, 500)).toBe(false);
  onPhones.ignorePressesOnNextRow();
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
  // `fireEvent` returns false when a listener has called `preventDefault`.
  const isIgnored = () => !fireEvent.keyDown(button, { key: 'Enter' });
  expect(isIgnored()).toBe(false);
  inBrowsers.ignoreRepeatedPresses();
  wait(900);
  expect(isIgnored()).toBe(true);
  wait(900);
  expect(isIgnored()).toBe(true);
  if (key) fireEvent.keyDown(button, key);
  else fireEvent.input(button);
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
  // The text field must come first: its press leaves no area, and `ignoreRepeatedPresses` would
  // then fall back to the button's area if that pause were still running.
  expect(isCoveredAfterEnter('input')).toBe(false);
  expect(isCoveredAfterEnter('button')).toBe(true);
});

test('in browsers, the place of a press stays covered when the sheet there closes', () => {
  document.body.innerHTML = '<section style="overflow: auto"><button></button></section>';
  const sheet = document.querySelector('section') as HTMLElement;
  vi.spyOn(document, 'elementsFromPoint').mockImplementation(() =>
    sheet.isConnected ? [sheet] : [document.body],
  );
  fireEvent.keyDown(document.querySelector('button') as Element, { key: 'Enter' });
  inBrowsers.ignoreRepeatedPresses();
  const cover = sheet.querySelector('div') as HTMLElement;
  wait(300);
  sheet.remove();
  wait(200);
  expect(cover.isConnected).toBe(true);
  expect(cover.style.display).toBe('block');
  wait(1000);
  expect(cover.style.display).toBe('none');
});

test('in browsers, a field that the browser fills in causes no error', () => {
  const onError = vi.fn();
  // An exception in a listener doesn't reach the caller of `dispatchEvent`; it is reported to the
  // window. The plain `Event` has no `key`.
  window.addEventListener('error', onError);
  document.body.dispatchEvent(new Event('keydown', { bubbles: true }));
  window.removeEventListener('error', onError);
  expect(onError).not.toHaveBeenCalled();
});
