/*
 * Runs the copying of a ranked bot against a simulated app, with the real store and replaced
 * storage, network and exchanges. Most tests press a row through `copyBot`, then look at the page
 * that was opened, at the order that reached `DataSubject`, or at the toast. They concentrate on
 * moments when keys, pairs or the sign-in change or fail during a copy. `beforeEach` signs in a
 * user whose server list holds one kucoin key.
 */
import { OverlayRoot, ProgressHUD } from '@kestrelvane/quilmo_trade_ui';
import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import { act, render, renderHook, screen } from '@testing-library/react';
import { createElement } from 'react';
import { type Observable, of, Subject, throwError } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { Config } from '../device/Config';
import { LocalStorage } from '../device/LocalStorage';
import { syncKeyInfoListFromServer } from '../keys/keyInfoList';
import { updateTradeSelectedInfo } from '../keys/tradeSelection';
import { ExchangeDataProvider } from '../markets/ExchangeDataProvider';
import { InApp } from '../start/__fixtures__/InApp';
import { settle, startApp, stored } from '../start/__fixtures__/phone';
import {
  TYPE_ACCOUNT_INIT,
  TYPE_ACCOUNT_SIGN_OUT,
  TYPE_KEY_INFO_LIST_UPDATE,
  TYPE_TRADE_SELECTED_DATA_UPDATE,
} from '../store/actionTypes';
import { dispatch, getStore } from '../store/dispatch';
import { keyOf, listedPair, selectionOf } from '../trade/__fixtures__/selection';
import { DataSubject } from './copyTrade';
import { useCopyWithNewKey } from './firstKey/useCopyWithNewKey';
import { useCopyTrade } from './useCopyTrade';

const navigate = vi.fn();
// Vitest lifts this call above the imports. `navigate` is read only when a component calls
// `useNavigation`, by which time it has its value.
vi.mock('@react-navigation/native', async (original) => ({
  ...(await original<object>()),
  useNavigation: () => ({ navigate }),
}));

/**
 * The minimum amount is required: `convertToCopyOrder` returns undefined for a pair without one.
 */
const bitcoin = { ...listedPair('BTC/USDT'), limit: { amount: { min: 0.001 } } };
/**
 * The bot runs on okex while the user's key is for kucoin, so the tests can tell the exchange of
 * the copy from that of the original.
 */
const order = {
  id: 'ranked',
  exchange: 'okex',
  base: 'BTC',
  quote: 'USDT',
  high: 60_000,
  low: 50_000,
  number: 80,
  grid_type: 'geometric',
} as const;

/** Taps the rank row of a bot, and waits until the app has passed it on. */
async function copyBot() {
  const { result } = renderHook(useCopyTrade, { wrapper: InApp });
  // Awaits the handler, which ends before the bot is passed on: a short timer does that, and
  // `settle` then gives it time to run.
  await act(() => result.current({ type: 'gainer', entry: { order } }));
  await settle();
}
const loadPairsWith = (getExchangeSymbols: () => Observable<ExchangeSymbol[]>) =>
  vi.spyOn(ExchangeDataProvider, 'getFakeProvider').mockReturnValue({
    getExchangeSymbols,
    // Nothing is saved on the device, so the result depends on the live list alone.
    getExchangeSymbolsFromLocal: () => of(undefined),
  } as unknown as ExchangeDataProvider);
const openedPage = () => navigate.mock.lastCall?.[0];
const copiedTo = () => DataSubject.shared.copyTradeSubject.value?.order?.exchange;

beforeEach(async () => {
  vi.restoreAllMocks();
  navigate.mockClear();
  // The subject is shared and holds its last value, so the copy of an earlier test would otherwise
  // still be there.
  DataSubject.shared.copyTrade();
  await stored.clear();
  // The expiry is in seconds, about 115 days ahead, so the token stays valid during the tests.
  const access = { use: 'access', token: 't', expireAt: Date.now() / 1000 + 1e7 };
  await Config.setString('account_token', JSON.stringify({ access, refresh: access }));
  // Only the list of keys is answered; other requests fail.
  startApp((path) => {
    if (path.endsWith('/key/get_all')) return { code: 0, data: [keyOf('kucoin')] };
    throw { code: -7 };
  });
  await settle();
  dispatch(TYPE_ACCOUNT_INIT, { userId: 'u' });
  vi.spyOn(ExchangeDataProvider, 'getFakeProvider').mockReturnValue({
    getExchangeSymbols: () => of([bitcoin]),
  } as unknown as ExchangeDataProvider);
});

it('copies a bot while the first list of keys is being stored, instead of asking for a first key', async () => {
  // The promise never settles, so the keys have arrived from the server but their storing doesn't
  // end.
  const write = vi.spyOn(LocalStorage, 'setItemPromise').mockReturnValue(new Promise(() => {}));
  const sync = syncKeyInfoListFromServer('u').subscribe();
  // Waits until the write has begun; an earlier press would test a different moment.
  await vi.waitFor(() => expect(write).toHaveBeenCalled());
  await copyBot();
  sync.unsubscribe();
  expect(openedPage()).toBe('Main');
  expect(copiedTo()).toBe('kucoin');
});

it('copies a bot to the selected key while a key that the user chose earlier is loading', async () => {
  const keyInfos = [keyOf('kucoin'), keyOf('okex')];
  dispatch(TYPE_KEY_INFO_LIST_UPDATE, { userId: 'u', keyInfos });
  dispatch(TYPE_TRADE_SELECTED_DATA_UPDATE, {
    tradeSelectedInfo: { ...selectionOf('kucoin'), symbol: bitcoin },
  });
  // Emits nothing until the test says so, which keeps the choice of the okex key pending.
  const pairs = new Subject<ExchangeSymbol[]>();
  vi.spyOn(ExchangeDataProvider, 'getExchangeDataProviderByKeyInfo').mockReturnValue({
    getExchangeSymbolsFromLocal: () => pairs,
  } as unknown as ExchangeDataProvider);
  updateTradeSelectedInfo(keyInfos, { keyId: 'key-okex' });
  await vi.waitFor(() => expect(pairs.observed).toBe(true));
  await copyBot();
  // The pairs for okex arrive after the copy. If the earlier choice were still alive, it would now
  // replace the kucoin selection.
  pairs.next([bitcoin]);
  expect(copiedTo()).toBe('kucoin');
  const { tradeSelectedInfo } = getStore().getState().tradeSelectedData;
  expect(tradeSelectedInfo?.keyInfo.exchange).toBe('kucoin');
});

it('does not use the keys of a user who signs out while they load', async () => {
  // Not awaited: the handler reads the user's id before its first pause, so the sign-out below
  // falls into the loading of the keys.
  const copying = copyBot();
  dispatch(TYPE_ACCOUNT_SIGN_OUT, undefined);
  await copying;
  expect(navigate).not.toHaveBeenCalled();
  expect(copiedTo()).toBeUndefined();
});

it('shows an error instead of an endless spinner when the device can not read its storage', async () => {
  dispatch(TYPE_ACCOUNT_INIT, { userId: 'new' });
  // The failed read makes `fetchOwnKeys` return undefined, which the handler reports as a network
  // error. An empty list would open the page for importing a key instead.
  vi.spyOn(LocalStorage, 'getItemPromise').mockRejectedValue(new Error('disk error'));
  // Toasts appear inside this root, so without it there would be no alert to find.
  render(createElement(OverlayRoot));
  const hideSpinner = vi.spyOn(ProgressHUD, 'dismiss').mockReturnValue();
  await copyBot();
  expect(hideSpinner).toHaveBeenCalled();
  expect(screen.getByRole('alert').textContent).toBe('network_error_retry_later');
});

it('shows an error instead of asking for another key when no pairs can be loaded', async () => {
  // With neither live nor saved pairs the target is undefined, not null: it is unknown whether the
  // key fits, so the user isn't told to import another.
  loadPairsWith(() => throwError(() => 'offline'));
  render(createElement(OverlayRoot));
  await copyBot();
  expect(screen.getByRole('alert').textContent).toBe('network_error_retry_later');
});

// An empty list is an answer, and shows that the key doesn't trade the pair. A failed request
// leaves that open, hence the different message.
it.each([
  ['the key can not trade its pair', 'toast_copy_trade_need_import_api', () => of([])],
  ['no pairs can be loaded', 'network_error_retry_later', () => throwError(() => 'offline')],
])('says why a bot is not copied with the first key: %s', async (_name, message, fetchPairs) => {
  loadPairsWith(fetchPairs);
  render(createElement(OverlayRoot));
  const { result } = renderHook(() => useCopyWithNewKey({ order }), { wrapper: InApp });
  // `prepare` must be complete before `finish`, which reports its outcome.
  await result.current.prepare([keyOf('kucoin')], { keyId: 'key-kucoin' });
  result.current.finish();
  await screen.findByText(message);
});
