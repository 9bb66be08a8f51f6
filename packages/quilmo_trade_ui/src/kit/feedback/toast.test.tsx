import { act, fireEvent, render, screen } from '@testing-library/react';
import { AccessibilityInfo } from 'react-native';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { OverlayRoot } from '../dialogs/OverlayRoot';
import { Constants } from '../text/Constants';
import { toast, toastBottom } from './toast';

const { isAndroid } = Constants;

beforeEach(() => {
  vi.useFakeTimers();
  render(<OverlayRoot />);
});

afterEach(() => {
  vi.useRealTimers();
  Object.assign(Constants, { isAndroid });
});

const shownNotes = () => screen.queryAllByRole('alert').map((note) => note.textContent);

test.each([
  [undefined, '...'],
  ['', 'null value'],
  [0, 'null value'],
  [12, '12'],
  [{ code: -1 }, '{"code":-1}'],
  [new Error('Balance too low'), 'Balance too low'],
])('a note of %j says %j', (message, text) => {
  act(() => toast(message));
  expect(shownNotes()).toEqual([text]);
});

test('a note leaves by itself, later or sooner', () => {
  act(() => toast('Created'));
  act(() => vi.advanceTimersByTime(2900));
  expect(shownNotes()).toEqual(['Created']);
  act(() => vi.advanceTimersByTime(500));
  expect(shownNotes()).toEqual([]);

  act(() => toast('Blink', 0));
  act(() => vi.advanceTimersByTime(500));
  expect(shownNotes()).toEqual([]);
});

test('a tap hides a note, and a new one takes its place', () => {
  act(() => toast('First'));
  act(() => toastBottom('Second'));
  expect(shownNotes()).toEqual(['Second']);
  fireEvent.click(screen.getByRole('alert'));
  expect(shownNotes()).toEqual([]);
});

test.each([
  ['Android, which reads it by itself', true, 0],
  ['iOS', false, 1],
])('a note is read out once on %s', (_, android, announcements) => {
  Object.assign(Constants, { isAndroid: android });
  const announce = vi.spyOn(AccessibilityInfo, 'announceForAccessibility');
  act(() => toast('Created'));
  expect(announce.mock.calls).toEqual(Array(announcements).fill(['Created']));
  announce.mockRestore();
});
