/*
 * Checks how a key, a market and a pair are selected from the stored choice, an override and the
 * pairs that an exchange lists. Most tests fill the storage and the fake lists, start a selection,
 * let it settle and compare the store through selected. Lists marked as awaited stay open until
 * the test emits them, which lets another selection, a pick by the user or a change of account
 * come in between.
 */
import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import { firstValueFrom, Observable, of, type Subscriber } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { LocalStorage } from '../device/LocalStorage';
import { settle, startApp, stored } from '../start/__fixtures__/phone';
import type { KeyInfo } from '../store/AppStoreState';
import { dispatch, getStore } from '../store/dispatch';
import { keyOf, listedPair } from '../trade/__fixtures__/selection';
import {
  selectSpotMarket,
  setTradeSelectedInfo,
  updateTradeSelectedInfo,
  updateTradeSelectedInfoObservable,
} from './tradeSelection';

const STORED = 'CONFIG_KEY_TRADE_SELECTED_INFO';

/** The pairs of each exchange. An "awaited" list arrives when the test emits it. */
let lists: Record<string, string[] | 'awaited'>;
let awaited: Subscriber<ExchangeSymbol[]>[];

/**
 * Has nothing stored locally, so the pairs have to come from getExchangeSymbols.
 */
const providerOf = (exchange: string) => ({
  getExchangeSymbolsFromLocal: () => of(undefined),
  // Emits without completing, so a selection must be content with the first list.
  getExchangeSymbols: (isFuture: boolean) =>
    new Observable<ExchangeSymbol[]>((subscriber) => {
      const list = lists[exchange] ?? [];
      // Keeps the subscriber, so that a test can answer later and can see from closed whether the
      // request was given up.
      if (list === 'awaited') awaited.push(subscriber);
      else subscriber.next(list.map(listedPair).filter(({ isSpot }) => isSpot === !isFuture));
    }),
});

vi.mock('../markets/loadDataProviders', () => ({
  loadDataProviders: async () => ({
    getExchangeDataProviderByKeyInfo: ({ exchange }: KeyInfo) => providerOf(exchange),
  }),
}));

const kucoin = keyOf('kucoin');
const binance = keyOf('binance');
const swapOnly = keyOf('bitget');
const keys = [kucoin, binance];

/**
 * Puts the selection into one line, such as "kucoin spot BTC/USDT", or gives undefined when there
 * is none.
 */
const selected = () => {
  const { tradeSelectedInfo } = getStore().getState().tradeSelectedData;
  if (!tradeSelectedInfo) return undefined;
  const { keyInfo, isFuture, symbol } = tradeSelectedInfo;
  return `${keyInfo.exchange} ${isFuture ? 'futures' : 'spot'} ${symbol.symbol}`;
};

// Clears both storages before the app starts, so that no choice of an earlier test is picked up.
// The lists differ on purpose: KuCoin has no futures, Bitget has nothing else, and Binance has no
// BTC/USDT on its spot market, which makes BTC/EUR the fallback there.
beforeEach(async () => {
  await stored.clear();
  sessionStorage.clear();
  awaited = [];
  lists = {
    kucoin: ['ADA/BTC', 'BTC/USDT', 'ETH/USDT'],
    binance: ['ADA/USDT', 'BTC/EUR', 'BTC.SWAP/USDT'],
    bitget: ['ADA.SWAP/USDT', 'BTC.SWAP/USDT'],
  };
  startApp();
  await settle();
});

// The columns are the stored choice, the user's keys, the override and the expected selection. In
// the last case the override has a base without a quote: combining it with the stored USDT would
// give ETH/USDT, but the stored pair must win.
it.each([
  ['nothing', {}, keys, undefined, 'kucoin spot BTC/USDT'],
  [
    'a choice',
    { keyId: 'key-binance', base: 'ADA', quote: 'USDT' },
    keys,
    undefined,
    'binance spot ADA/USDT',
  ],
  ['a key that is gone', { keyId: 'gone' }, keys, undefined, 'kucoin spot BTC/USDT'],
  [
    'a pair that is gone',
    { keyId: 'key-binance', base: 'LUNA', quote: 'USDT' },
    keys,
    undefined,
    'binance spot BTC/EUR',
  ],
  [
    'futures',
    { keyId: 'key-binance', isFuture: true },
    keys,
    undefined,
    'binance futures BTC.SWAP/USDT',
  ],
  [
    'futures where there are none',
    {},
    keys,
    { keyId: 'key-kucoin', isFuture: true },
    'kucoin spot BTC/USDT',
  ],
  ['an exchange of futures alone', {}, [swapOnly], undefined, 'bitget futures BTC.SWAP/USDT'],
  [
    'another pair',
    { base: 'BTC', quote: 'USDT' },
    keys,
    { base: 'ETH', quote: 'USDT' },
    'kucoin spot ETH/USDT',
  ],
  [
    'a coin that is listed with another quote',
    {},
    keys,
    { keyId: 'key-binance', base: 'ADA', quote: 'BTC', anyQuote: true },
    'binance spot ADA/USDT',
  ],
  [
    'a coin that is not listed',
    {},
    keys,
    { keyId: 'key-binance', base: 'LUNA', quote: 'USDT', anyQuote: true },
    'binance spot BTC/EUR',
  ],
  ['half a pair', { base: 'BTC', quote: 'USDT' }, keys, { base: 'ETH' }, 'kucoin spot BTC/USDT'],
])('selects for %s', async (_, choice, keyInfos, override, selection) => {
  await stored.setItem(STORED, JSON.stringify(choice));
  updateTradeSelectedInfo(keyInfos, override);
  await settle();
  expect(selected()).toBe(selection);
});

it('stores the selection, and clears it after the last key has gone', async () => {
  await firstValueFrom(updateTradeSelectedInfoObservable(keys, { base: 'ETH', quote: 'USDT' }));
  expect(JSON.parse((await stored.getItem(STORED)) ?? '')).toEqual({
    keyId: 'key-kucoin',
    isFuture: false,
    base: 'ETH',
    quote: 'USDT',
  });
  updateTradeSelectedInfo([]);
  // Read without settling: the store is cleared at once, while the storage is checked only after a
  // wait.
  expect(getStore().getState().tradeSelectedData).toEqual({ isInitialized: true });
  await settle();
  expect(await stored.getItem(STORED)).toBe('{}');
});

// The session storage belongs to one window, the other storage is shared by all. A choice is taken
// as a whole: when its key is gone, its ETH/USDT isn't carried over to the other window's key.
it.each([
  [
    'its own selection',
    { keyId: 'key-kucoin', base: 'ETH', quote: 'USDT' },
    'kucoin spot ETH/USDT',
  ],
  [
    'that of another window if its key is gone',
    { keyId: 'gone', base: 'ETH', quote: 'USDT' },
    'binance spot ADA/USDT',
  ],
  ['that of another window if its own is unreadable', 7, 'binance spot ADA/USDT'],
])('gives a reloaded window %s', async (_, ownChoice, selection) => {
  sessionStorage.setItem(STORED, JSON.stringify(ownChoice));
  await stored.setItem(
    STORED,
    JSON.stringify({ keyId: 'key-binance', base: 'ADA', quote: 'USDT' }),
  );
  updateTradeSelectedInfo(keys);
  await settle();
  expect(selected()).toBe(selection);
});

it('keeps the selection when the new exchange lists no pairs', async () => {
  const logError = vi.spyOn(console, 'error').mockReturnValue();
  lists.binance = [];
  updateTradeSelectedInfo(keys);
  await settle();
  const selection = updateTradeSelectedInfoObservable(keys, { keyId: 'key-binance' });
  // The null tells the caller that nothing was selected, and the earlier selection stays in the
  // store.
  expect(await firstValueFrom(selection)).toBe(null);
  expect(logError).toHaveBeenCalledExactlyOnceWith('updateTradeSelectedInfo can not get symbol');
  logError.mockRestore();
  expect(selected()).toBe('kucoin spot BTC/USDT');
});

it.each([
  ['the keys are refreshed', () => updateTradeSelectedInfo([...keys])],
  ['a page wants no futures', () => selectSpotMarket(keys, 'key-kucoin')],
])('still selects the key that the user has just chosen when %s', async (_, selectAgain) => {
  lists.binance = 'awaited';
  updateTradeSelectedInfo(keys, { keyId: 'key-binance' });
  await settle();
  selectAgain();
  await settle();
  // Only the Binance list is awaited, so the second entry shows that the later selection asked for
  // Binance again, although the store still held KuCoin. The first request was given up.
  expect(awaited.map(({ closed }) => closed)).toEqual([true, false]);
  awaited[1]?.next([listedPair('ADA/USDT')]);
  expect(selected()).toBe('binance spot ADA/USDT');
});

it('keeps the pair that the user picks while another selection is loading', async () => {
  lists.kucoin = 'awaited';
  updateTradeSelectedInfo(keys);
  await settle();
  setTradeSelectedInfo({ keyInfo: binance, isFuture: false, symbol: listedPair('ADA/USDT') });
  // The list for the older selection arrives after the user's pick and must not replace it.
  awaited[0]?.next([listedPair('BTC/USDT')]);
  await settle();
  expect(selected()).toBe('binance spot ADA/USDT');
});

it('selects no key of a user who has signed out while its pairs load', async () => {
  dispatch('type_account_sign_in', { userId: 'former' });
  lists.kucoin = 'awaited';
  updateTradeSelectedInfo(keys);
  await settle();
  dispatch('type_account_sign_in', { userId: 'next' });
  // These pairs were requested for the former user, so their arrival must not select a key for the
  // next one.
  awaited[0]?.next([listedPair('BTC/USDT')]);
  await settle();
  expect(selected()).toBeUndefined();
});

it('keeps the selected pair although the device is full and can not store it', async () => {
  updateTradeSelectedInfo(keys);
  await settle();
  // Imitates a full device: the write is lost without an error, so the storage still holds the
  // earlier KuCoin selection.
  const fullDevice = vi.spyOn(LocalStorage, 'setObject').mockImplementation(() => {});
  setTradeSelectedInfo({ keyInfo: binance, isFuture: false, symbol: listedPair('ADA/USDT') });
  // Selecting again has to start from the store. Going by the storage would bring back KuCoin and
  // BTC/USDT.
  updateTradeSelectedInfo([...keys]);
  await settle();
  fullDevice.mockRestore();
  expect(selected()).toBe('binance spot ADA/USDT');
});
