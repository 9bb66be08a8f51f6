import { act, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { OverlayRoot } from '../dialogs/OverlayRoot';
import { toast, toastBottom } from './toast';

beforeEach(() => {
  vi.useFakeTimers();
  render(<OverlayRoot />);
});

afterEach(() => {
  vi.useRealTimers();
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
