/*
 * Checks what is read back from storage, and that a stored balance only fills the gap until the
 * exchange answers. The second test runs the same race against three hooks that show balances. The
 * exchange answers first, and the device finishes reading afterwards.
 */
import { act, renderHook, waitFor } from '@testing-library/react';
import { of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { LocalStorage } from '../../device/LocalStorage';
import { InApp } from '../../start/__fixtures__/InApp';
import { settle, startApp } from '../../start/__fixtures__/phone';
import { dispatch } from '../../store/dispatch';
import { selectionOf } from '../../trade/__fixtures__/selection';
import { mockKeyApis } from '../__fixtures__/keyApis';
import { useKeyBalance } from '../manager/useKeyBalance';
import { readStoredBalance } from './storedBalance';
import { useAvailableBalance } from './useAvailableBalance';
import { useKeyBalances } from './useKeyBalances';

vi.mock('../../navigation/usePageActive', () => ({ usePageActive: () => true }));

const row = { currency: 'BTC', available: 2, balance: 3 };

// The first case loses the null row and the row without an available amount. The others lack a
// `trade` or `swap` array, so nothing of them is used.
it.each([
  [
    { trade: [row, null, { ...row, available: null }], swap: [] },
    { trade: [row], swap: [] },
  ],
  [{ swap: [row] }, undefined],
  [[], undefined],
])('drops the invalid parts of the stored balance %j', async (stored, read) => {
  // Gives each case a storage entry of its own.
  const keyId = JSON.stringify(stored);
  LocalStorage.setObject(`full_balance_${keyId}`, stored);
  expect(await readStoredBalance(keyId)).toEqual(read);
});

type Selection = ReturnType<typeof selectionOf>;

it.each<[string, (selection: Selection) => number | undefined]>([
  ['an order form', (selection) => useAvailableBalance(selection)?.quoteAvailable],
  ['the key manager', ({ keyInfo }) => useKeyBalance(keyInfo)?.trade[0]?.available],
  ['the portfolio', () => useKeyBalances(0)[0]?.total],
])(
  '%s never replaces a new balance by the stored one, read later by a slow device',
  async (name, useBalance) => {
    const balanceOf = (amount: number) => ({
      trade: [{ currency: 'USDT', available: amount, balance: amount, usdPrice: 1 }],
      swap: [],
    });
    startApp();
    await settle();
    const selection = selectionOf('kucoin');
    const keyInfo = { ...selection.keyInfo, key_id: name };
    dispatch('TYPE_KEY_INFO_LIST_UPDATE', { userId: 'u', keyInfos: [keyInfo] });
    mockKeyApis(() => ({ fetchFullBalanceObservable: () => of(balanceOf(20)) }));
    // Replaced by the promise's resolver as soon as the mock below is set up, so the test decides
    // when reading ends.
    let finishReading = (_: string) => {};
    vi.spyOn(LocalStorage, 'getItemPromise').mockReturnValue(
      new Promise((resolve) => {
        finishReading = resolve;
      }),
    );

    const { result } = renderHook(() => useBalance({ ...selection, keyInfo }), { wrapper: InApp });
    // The new balance must be on screen before the old one is read, or the test would not cover
    // the race.
    await waitFor(() => expect(result.current).toBe(20));
    await act(async () => {
      finishReading(JSON.stringify(balanceOf(1)));
      // Gives a wrong update time to arrive; without this wait, the last check could pass too
      // early.
      await settle();
    });
    expect(result.current).toBe(20);
  },
);
