/*
 * Tests the storage hooks through `LocalStorage`, with only the page's active state mocked. The
 * table checks what each hook makes of one stored text, and the last test follows a number through
 * a write, an inactive page and a new read. The tests share one key, which is removed before each
 * of them.
 */
import { isRecord } from '@kestrelvane/trade_lib';
import { act, renderHook, waitFor } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { LocalStorage } from '../device/LocalStorage';
import { usePageActive } from '../navigation/usePageActive';
import { useBooleanValue, useNumberValue, useObjectValue, useStringValue } from './storageHooks';

// The page is active by default, because the hooks read nothing while it is inactive.
vi.mock('../navigation/usePageActive', () => ({ usePageActive: vi.fn(() => true) }));

beforeEach(() => LocalStorage.removeItem('key'));

const isSize = (stored: unknown): stored is { width: number } =>
  isRecord(stored) && typeof stored.width === 'number';

/**
 * The initial value is the opposite of what an absent flag gives here, so the expected true can
 * only come from a finished read.
 */
const useAbsentIsTrue = () => useBooleanValue('key', false, true);
const useText = () => useStringValue('key', 'initial');
const useNumber = () => useNumberValue('key', 7);
const useSize = () => useObjectValue('key', { width: 1 }, isSize);

it.each([
  ['an absent flag', null, () => useBooleanValue('key', true), false],
  ['an absent flag that counts as true', null, useAbsentIsTrue, true],
  ['a stored "false"', 'false', useAbsentIsTrue, false],
  ['a stored "true"', 'true', () => useBooleanValue('key'), true],
  ['an empty text', '', useText, 'initial'],
  ['a text', 'stored', useText, 'stored'],
  ['a number', '{"data":5}', useNumber, 5],
  ['a record without its number', '{}', useNumber, 7],
  ['a record', '{"width":3}', useSize, { width: 3 }],
  ['a record with a field of the wrong type', '{"width":"3"}', useSize, { width: 1 }],
  ['invalid JSON', '{"width":', useSize, { width: 1 }],
])('reads %s', async (_, text, useValue, value) => {
  if (text !== null) LocalStorage.set('key', text);
  const { result } = renderHook((): readonly unknown[] => useValue());
  // Lets the read finish and React apply its result before the check.
  await act(async () => {});
  expect(result.current[0]).toEqual(value);
});

it('shows a change at once, and the stored value when the page becomes active again', async () => {
  const { result, rerender } = renderHook(useNumber);
  // Sets a new value before the first read has finished: that read must not restore the old value.
  act(() => result.current[1](9));
  // Gives the first read time to arrive if the write did not end it: it could bring back the
  // initial 7.
  await act(async () => {});
  expect(result.current[0]).toBe(9);

  vi.mocked(usePageActive).mockReturnValue(false);
  rerender();
  // Writes past the hook, as another page would. The hook keeps showing 9 until its page is
  // active.
  LocalStorage.setObject('key', { data: 10 });
  await act(async () => {});
  expect(result.current[0]).toBe(9);

  // The change to active runs the hook's effect again, which reads the 10.
  vi.mocked(usePageActive).mockReturnValue(true);
  rerender();
  await waitFor(() => expect(result.current[0]).toBe(10));
});
