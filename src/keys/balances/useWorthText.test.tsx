/*
 * Renders the hook in the app's wrapper and checks the text for both values of the stored setting.
 */
import '../../start/AppState';
import type { BalanceItem } from '@kestrelvane/trade_lib';
import { renderHook, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { LocalStorage } from '../../device/LocalStorage';
import { LocalStorageKey } from '../../device/storageKeys';
import { InApp } from '../../start/__fixtures__/InApp';
import { useWorthText } from './useWorthText';

vi.mock('../../navigation/usePageActive', () => ({ usePageActive: () => true }));

it.each([
  ['false', '60.0000 USD'],
  ['true', '****** USD'],
])('with "hide balance" set to %s, shows the value of coins as %s', async (hidden, text) => {
  LocalStorage.set(LocalStorageKey.KEY_HIDE_BALANCE, hidden);
  const { result } = renderHook(useWorthText, { wrapper: InApp });
  const coins = [{ balance: 2, usdPrice: 30 }] as unknown as BalanceItem[];
  // The first result is masked even when the stored setting is "false". The plain figure, 2 × 30 =
  // 60, shows only after a later render, hence the wait below.
  expect(result.current(coins)).toBe('****** USD');
  await waitFor(() => expect(result.current(coins)).toBe(text));
});
