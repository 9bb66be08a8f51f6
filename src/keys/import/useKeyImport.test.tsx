/*
 * Checks that the hook ignores a second press while an import runs, and accepts a new one once
 * that import has failed. The import function itself is mocked, so only the hook's own guarding is
 * tested.
 */
import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { InApp } from '../../start/__fixtures__/InApp';
import { startApp } from '../../start/__fixtures__/phone';
import { dispatch } from '../../store/dispatch';
import { useKeyImport } from './useKeyImport';

/**
 * Hoisted because `vi.mock` moves above the imports, and its factory refers to this mock.
 */
const importKey = vi.hoisted(() => vi.fn<() => Promise<string>>());
vi.mock('./importKey', () => ({ createKeyImport: () => importKey }));
vi.mock('@react-navigation/native', async (importOriginal) => ({
  ...(await importOriginal<object>()),
  // Unfocused, so the successful import skips the step that leaves the page.
  useNavigation: () => ({ isFocused: () => false }),
}));

beforeEach(() => void startApp());

test('two presses in one tick upload a key once, and after a failure another press tries again', async () => {
  dispatch('type_account_init', { userId: '1' });
  const { result } = renderHook(() => useKeyImport({ exchange: 'binance' }), { wrapper: InApp });
  const form = { key: 'key', secret: 'secret' };
  const pressTwice = () =>
    act(async () => {
      // Both calls run in the same tick, with no render between them.
      for (const _ of [1, 2]) result.current.run([form]);
    });
  importKey.mockRejectedValueOnce(new Error('offline'));
  await pressTwice();
  expect(importKey).toHaveBeenCalledTimes(1);
  importKey.mockResolvedValueOnce('id');
  await pressTwice();
  expect(importKey).toHaveBeenCalledTimes(2);
});
