import { NativeModules } from 'react-native';
import { firstValueFrom } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { Config } from '../device/Config';
import { settle, startApp, stored } from '../start/__fixtures__/phone';
import {
  TYPE_ACCOUNT_SIGN_IN,
  TYPE_ACCOUNT_SIGN_OUT,
  TYPE_ACCOUNT_SIGN_UP,
} from '../store/actionTypes';
import { dispatch, getStore } from '../store/dispatch';
import {
  syncFavoriteSymbolListFromServer,
  updateData,
  updateFavoriteSymbolListFromLocal,
} from './favouriteSymbols';
import { updateFavoriteSymbol } from './updateFavoriteSymbol';

const pair = (base: string, exchange = 'binance') => ({ exchange, base, quote: 'USDT' });
const bases = (list: { base: string }[]) => list.map(({ base }) => base).join(' ');
const shown = () => getStore().getState().favoriteSymbolList;
const storedList = async (userId: string) =>
  JSON.parse((await stored.getItem(`key_favorite_symbol_list_${userId}`)) ?? 'null')?.data;

/** Absent for a user who has chosen none. */
let serverList: ReturnType<typeof pair>[] | undefined;
let requests: string[];
/** Holds the server's lists up. */
let pendingList: Promise<void> | undefined;
let failingRequests: RegExp;

beforeEach(async () => {
  await stored.clear();
  vi.restoreAllMocks();
  const access = { use: 'access', token: 't', expireAt: Date.now() / 1000 + 1e7 };
  await Config.setString('account_token', JSON.stringify({ access, refresh: access }));
  await Config.setString('account_info_new', '');
  serverList = [pair('LTC')];
  requests = [];
  failingRequests = /^$/;
  pendingList = undefined;
  startApp(async (path) => {
    const operation = path.replace(/^.*\/user\/collect\//, '');
    if (operation === path) throw new Error(`no service: ${path}`);
    requests.push(operation);
    if (failingRequests.test(operation)) throw new Error('down');
    const data = operation === 'list' ? serverList : undefined;
    if (data) await pendingList;
    return { code: 0, data };
  });
  await settle();
});

it('starts with the favourites of the earlier version, then those on the device, then usual ones', async () => {
  expect(bases(await updateFavoriteSymbolListFromLocal())).toBe('BTC ETH ADA BNB DOGE SOL');
  expect(shown()).toMatchObject({ isInitialized: true, userId: '' });

  await stored.removeItem('key_old_favorite_inited');
  await stored.setItem(
    'key_favorite_symbol_list_',
    JSON.stringify({ data: [pair('B'), pair('C')] }),
  );
  const native = vi
    .spyOn(NativeModules.NativeUtils, 'getFavoriteSymbols')
    .mockRejectedValueOnce(new Error('not ready'))
    .mockResolvedValue([pair('A'), pair('B')]);
  await expect(updateFavoriteSymbolListFromLocal()).rejects.toThrow();
  expect(bases(await updateFavoriteSymbolListFromLocal())).toBe('A B C');
  expect(bases(await updateFavoriteSymbolListFromLocal())).toBe('A B C');
  expect(native).toHaveBeenCalledTimes(2);
});

it('takes over the server’s list without the markets that no longer exist', async () => {
  dispatch(TYPE_ACCOUNT_SIGN_IN, { userId: 'u1' });
  serverList = [
    pair('BTC', 'average'),
    pair('BTC.SWAP', 'quilmo.v2'),
    pair('BTC.SWAP'),
    pair('ETH', 'quilmo'),
    pair('ETH', 'quilmo.v2'),
  ];
  const list = await firstValueFrom(syncFavoriteSymbolListFromServer('u1'));
  expect(list).toEqual([pair('BTC.SWAP'), pair('ETH', 'quilmo.v2')]);
  expect(shown()).toMatchObject({ userId: 'u1', favoriteSymbols: list });
  await settle();
  expect(requests).toEqual(['list', 'cancel', 'cancel', 'cancel']);

  // The answer for a user who has left meanwhile is kept for them, and not shown.
  const late = firstValueFrom(syncFavoriteSymbolListFromServer('u1'));
  dispatch(TYPE_ACCOUNT_SIGN_OUT, undefined);
  await updateFavoriteSymbolListFromLocal();
  await late;
  expect(shown().userId).toBe('');
  expect(await storedList('u1')).toEqual(list);
});

it('knows of a new account that it has no favourites', async () => {
  dispatch(TYPE_ACCOUNT_SIGN_IN, { userId: 'u7' });
  serverList = undefined;
  await firstValueFrom(syncFavoriteSymbolListFromServer('u7'));
  expect(shown()).toMatchObject({ userId: 'u7', favoriteSymbols: [] });
});

it('gives a star to the user who sets it, also before their list has come', async () => {
  await updateFavoriteSymbolListFromLocal();
  dispatch(TYPE_ACCOUNT_SIGN_IN, { userId: 'u2' });
  await updateData(pair('XRP'), true);
  expect(shown()).toMatchObject({ userId: 'u2', favoriteSymbols: [pair('XRP')] });
  expect(bases(await storedList(''))).toBe('BTC ETH ADA BNB DOGE SOL');

  dispatch(TYPE_ACCOUNT_SIGN_OUT, undefined);
  expect(bases(await updateData(pair('BTC'), true))).toBe('ETH ADA BNB DOGE SOL BTC');
});

it('changes the list only when the server has taken the star', async () => {
  const str = (id: string) => id;
  await updateFavoriteSymbolListFromLocal();
  await updateFavoriteSymbol(pair('BTC'), false, str);
  expect(bases(shown().favoriteSymbols)).toBe('ETH ADA BNB DOGE SOL');
  expect(requests).toEqual([]);

  dispatch(TYPE_ACCOUNT_SIGN_IN, { userId: 'u3' });
  failingRequests = /add/;
  await updateFavoriteSymbol(pair('BTC'), true, str);
  expect(shown().userId).toBe('');
  failingRequests = /^$/;
  await updateFavoriteSymbol(pair('BTC'), true, str);
  expect(shown()).toMatchObject({ userId: 'u3', favoriteSymbols: [pair('BTC')] });
});

it('keeps a star that is set while the list is on its way', async () => {
  dispatch(TYPE_ACCOUNT_SIGN_IN, { userId: 'u6' });
  let deliverList = () => {};
  pendingList = new Promise((resolve) => {
    deliverList = resolve;
  });
  const list = firstValueFrom(syncFavoriteSymbolListFromServer('u6'));
  await settle();
  serverList = [pair('LTC'), pair('XRP')];
  await updateFavoriteSymbol(pair('XRP'), true, (id) => id);
  deliverList();
  expect(bases(await list)).toBe('LTC XRP');
  expect(bases(shown().favoriteSymbols)).toBe('LTC XRP');
});

it('takes the favourites along into a new account, and only there', async () => {
  await updateFavoriteSymbolListFromLocal();
  dispatch(TYPE_ACCOUNT_SIGN_IN, { userId: 'u4' });
  await new Promise((resolve) => setTimeout(resolve, 600));
  expect(requests).toEqual([]);
  dispatch(TYPE_ACCOUNT_SIGN_UP, { userId: 'u5' });
  await vi.waitFor(() =>
    expect(shown()).toMatchObject({ userId: 'u5', favoriteSymbols: serverList }),
  );
  expect(requests).toEqual([...Array(6).fill('add'), 'list']);
});
