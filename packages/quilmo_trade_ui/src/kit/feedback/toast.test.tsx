/*
 * Checks the text, duration, replacement and announcement of toasts, which appear in the
 * `OverlayRoot` that is rendered before each test. Fake timers drive both the display time and the
 * fades.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { AccessibilityInfo } from 'react-native';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { OverlayRoot } from '../dialogs/OverlayRoot';
import { Constants } from '../text/Constants';
import { toast, toastBottom } from './toast';

/**
 * Keeps the platform's real value, because a test below overwrites it in the shared object.
 */
const { isAndroid } = Constants;

beforeEach(() => {
  vi.useFakeTimers();
  render(<OverlayRoot />);
});

afterEach(() => {
  Object.assign(Constants, { isAndroid });
});

const visibleToasts = () =>
  screen.queryAllByRole('alert').map((toastView) => toastView.textContent);

// Only undefined gets the default text '...'. Other falsy values such as '' and 0 reach
// `toastText`, which answers 'null value'.
test.each([
  [undefined, '...'],
  ['', 'null value'],
  [0, 'null value'],
  [12, '12'],
  [{ code: -1 }, '{"code":-1}'],
  [new Error('Balance too low'), 'Balance too low'],
])('a toast of %j shows %j', (message, text) => {
  act(() => toast(message));
  expect(visibleToasts()).toEqual([text]);
});

test('a toast disappears after its duration', () => {
  act(() => toast('Created'));
  // 2900 ms is just short of the default 3000. The next 500 lead to 3400, past the end of the 200
  // ms fade.
  act(() => vi.advanceTimersByTime(2900));
  expect(visibleToasts()).toEqual(['Created']);
  act(() => vi.advanceTimersByTime(500));
  expect(visibleToasts()).toEqual([]);

  // With a duration of 0 the fade-out starts before the fade-in has ended, and the toast must
  // still be removed.
  act(() => toast('Blink', 0));
  act(() => vi.advanceTimersByTime(500));
  expect(visibleToasts()).toEqual([]);
});

test('a tap hides a toast, and a new toast replaces the previous one', () => {
  act(() => toast('First'));
  act(() => toastBottom('Second'));
  expect(visibleToasts()).toEqual(['Second']);
  fireEvent.click(screen.getByRole('alert'));
  expect(visibleToasts()).toEqual([]);
});

test.each([
  ['Android, which reads live regions by itself', true, 0],
  ['iOS', false, 1],
])('a toast is read aloud once on %s', (_, android, announcements) => {
  Object.assign(Constants, { isAndroid: android });
  const announce = vi.spyOn(AccessibilityInfo, 'announceForAccessibility');
  act(() => toast('Created'));
  expect(announce.mock.calls).toEqual(Array(announcements).fill(['Created']));
  announce.mockRestore();
});
