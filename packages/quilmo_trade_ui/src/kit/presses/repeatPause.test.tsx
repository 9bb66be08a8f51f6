/*
 * Plays presses against the pause that follows a result, with fake time and made-up places for the
 * buttons. `tap` sends a touch through the handlers of the surrounding view, as on phones, while
 * the last tests send key events to the listeners for browsers. Both ways share the state in
 * `repeatPause`, so the tests can mix them. Most follow one order: press, `end` to report a
 * result, wait, then press again.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import type { GestureResponderEvent } from 'react-native';
import { beforeEach, expect, test, vi } from 'vitest';
import { DecidingPressable } from '../buttons/DecidingPressable';
import { shieldResult, shieldToggle } from './ClosingShield';
import { touchHandlers } from './pressEvents.ts';
import { endPauseForQuestion, forgetPress } from './repeatPause';
import './pressEvents.web';

const buy = vi.fn();

/** The middle of "Buy". "Close" lies where a thumb wanders, and "Sell" far above. */
const MIDDLE = { x: 200, y: 620 };
const TOPS: Readonly<Record<string, number>> = { Buy: 597, Close: 547, Sell: 300 };

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  // Gives each button a place by its text, because the pause compares places. Elements that `TOPS`
  // doesn't name lie at the top of the window.
  vi.spyOn(Element.prototype, 'getBoundingClientRect').mockImplementation(function (this: Element) {
    const y = TOPS[this.textContent ?? ''] ?? 0;
    return { left: 20, right: 370, top: y, bottom: y + 46, width: 350, height: 46 } as DOMRect;
  });
  render(
    <>
      <DecidingPressable onPress={buy}>Buy</DecidingPressable>
      <DecidingPressable onPress={() => {}}>Close</DecidingPressable>
      <DecidingPressable onPress={() => {}}>Sell</DecidingPressable>
      <button type="button">25%</button>
      <input />
    </>,
  );
  // The last press and its pause live in module variables, which outlast a test.
  act(forgetPress);
});

const wait = (milliseconds: number) => act(() => vi.advanceTimersByTime(milliseconds));
const end = (report = shieldResult) => act(report);
const isPale = (name: string) => screen.getByText(name).getAttribute('aria-disabled') === 'true';

/** Taps on a phone, where React Native asks the view around all others first and last. */
function tap(control: string | undefined, { x, y } = MIDDLE, target = {}) {
  const touch = { nativeEvent: { pageX: x, pageY: y }, target } as unknown as GestureResponderEvent;
  act(() => {
    // When the view takes the touch itself, the control below gets no click.
    if (touchHandlers.onStartShouldSetResponderCapture(touch)) return;
    // A click by a script isn't trusted, so the click listener for browsers skips it, and the
    // press isn't reported twice.
    if (control) screen.getByText(control).click();
    else touchHandlers.onStartShouldSetResponder();
    // A plain button such as "25%" reports nothing itself. The end of the touch then counts it as
    // a press.
    touchHandlers.onTouchEnd();
  });
}

test('after a result, a button that decides is pale and ignores presses until the user pauses', () => {
  tap('Buy');
  end();
  // The press at y 620 may wander by 40, from 580 to 660. "Close" ends at 593 and is pale; "Sell"
  // ends at 346 and isn't.
  expect(['Buy', 'Close', 'Sell'].map(isPale)).toEqual([true, true, false]);
  // These taps lie about 90 points from the first, outside the thumb's radius of 24, so they reach
  // the button. It ignores them, and each starts the 1000 ms again.
  for (const x of [110, 290, 110]) {
    wait(900);
    tap('Buy', { x, y: 610 });
  }
  expect(buy).toHaveBeenCalledTimes(1);
  wait(1100);
  expect(isPale('Buy')).toBe(false);
  tap('Buy');
  expect(buy).toHaveBeenCalledTimes(2);
});

test('a screen reader, which presses the button and no place, also has to pause', () => {
  const pressAfter = (milliseconds: number) => {
    wait(milliseconds);
    act(() => screen.getByText('Buy').click());
  };
  pressAfter(0);
  end();
  // No touch comes before these clicks, so the button is recognised by its ref and not by a place.
  for (const milliseconds of [900, 900]) pressAfter(milliseconds);
  expect(buy).toHaveBeenCalledTimes(1);
  pressAfter(1100);
  expect(buy).toHaveBeenCalledTimes(2);
});

test('a press that misses all controls goes on with the last one, and another control ends the pause', () => {
  tap('Buy');
  end();
  wait(800);
  // This miss is 30 points away, so it isn't under the thumb, but it restarts the time. The next
  // tap comes 1600 ms after the result, yet only 800 ms after the miss.
  tap(undefined, { x: 200, y: 650 });
  wait(800);
  tap('Buy');
  expect(buy).toHaveBeenCalledTimes(1);
  tap('25%', { x: 200, y: 580 });
  tap('Buy');
  expect(buy).toHaveBeenCalledTimes(2);
});

test('the pause lasts while a finger is still down', () => {
  tap('Buy');
  end();
  wait(980);
  touchHandlers.onStartShouldSetResponderCapture({
    nativeEvent: { pageX: 250, pageY: 620 },
  } as GestureResponderEvent);
  // This makes 1040 ms since the result, but only 60 since the finger went down.
  wait(60);
  act(() => screen.getByText('Buy').click());
  expect(buy).toHaveBeenCalledTimes(1);
});

test('what has appeared under the thumb ignores presses, but not the control that was pressed', () => {
  const ignores = (x: number, y: number, target = {}) =>
    touchHandlers.onStartShouldSetResponderCapture({
      nativeEvent: { pageX: x, pageY: y },
      target,
    } as unknown as GestureResponderEvent);
  const field = {};
  tap('25%', MIDDLE, field);
  end();
  // The distance is about 18 points, within the radius of 24. The same place counts if the target
  // is the one pressed before, and 30 points are too far.
  expect(ignores(215, 630)).toBe(true);
  expect(ignores(215, 630, field)).toBe(false);
  expect(ignores(230, 620)).toBe(false);
});

test('a switch can be changed back sooner than a request can be repeated', () => {
  tap('Buy');
  end(shieldToggle);
  wait(200);
  tap('Buy');
  expect(buy).toHaveBeenCalledTimes(1);
  // The ignored tap has restarted the time, so these 500 ms count from there. After
  // `shieldResult`, even 900 are too few.
  wait(500);
  tap('Buy');
  expect(buy).toHaveBeenCalledTimes(2);
});

test('a question after a result takes an answer, unless the user has gone on pressing', () => {
  tap('Buy');
  end();
  act(endPauseForQuestion);
  expect(isPale('Buy')).toBe(false);
  tap('Buy');
  end();
  wait(500);
  tap('Buy');
  // The tap during the pause has set `goesOn`, so the question leaves the pause running.
  act(endPauseForQuestion);
  expect(isPale('Buy')).toBe(true);
});

test.each([
  ['the Tab key', { key: 'Tab' }],
  ['an arrow key', { key: 'ArrowDown' }],
  ['typing', undefined],
])('in browsers, Enter counts a second after a result, or after %s', (_, key) => {
  const button = screen.getByText('25%');
  // Asking is itself a press: an ignored one restarts the time, so two waits of 900 ms don't add
  // up.
  const isIgnored = () => !fireEvent.keyDown(button, { key: 'Enter' });
  // This press has to count, because a pause needs a last press that can be repeated.
  expect(isIgnored()).toBe(false);
  end();
  wait(900);
  expect(isIgnored()).toBe(true);
  wait(900);
  expect(isIgnored()).toBe(true);
  if (key) fireEvent.keyDown(button, key);
  else fireEvent.input(screen.getByRole('textbox'));
  expect(isIgnored()).toBe(false);
  end();
  wait(1100);
  expect(isIgnored()).toBe(false);
});

test('in browsers, a field that the browser fills in causes no error', () => {
  const onError = vi.fn();
  window.addEventListener('error', onError);
  // A plain `Event` has no `key`. An exception in a listener wouldn't reach this call, but the
  // window's `error` event.
  document.body.dispatchEvent(new Event('keydown', { bubbles: true }));
  window.removeEventListener('error', onError);
  expect(onError).not.toHaveBeenCalled();
});
