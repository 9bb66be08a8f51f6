/*
 * Runs the favourites in a started app and compares the places that hold them: the store, the
 * device's storage and a simulated server. The server's answers depend on `serverList`,
 * `pendingList` and `failingRequests`, which tests change on the way, and `requests` records what
 * the app sent. Users sign in and out through dispatched actions, so a test can switch users while
 * a request is under way. Before each test, storage and these variables are reset and the app is
 * started again.
 */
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
/**
 * Gives undefined if nothing was stored for the user. The signed-out list has the empty user id.
 */
const storedList = async (userId: string) =>
  JSON.parse((await stored.getItem(`key_favorite_symbol_list_${userId}`)) ?? 'null')?.data;

/** The server's favourites; undefined for a user who never had any. */
let serverList: ReturnType<typeof pair>[] | undefined;
/**
 * The operations in the order of their arrival, including those that the server then rejects.
 */
let requests: string[];
/** The simulated server sends the favourites only after this promise has resolved. */
let pendingList: Promise<void> | undefined;
/**
 * Operations that match this pattern fail. The initial pattern matches none of them, since it
 * accepts just an empty text.
 */
let failingRequests: RegExp;

beforeEach(async () => {
  await stored.clear();
  vi.restoreAllMocks();
  // The expiry is in seconds and lies about 115 days ahead, so the token stays valid during a
  // test.
  const access = { use: 'access', token: 't', expireAt: Date.now() / 1000 + 1e7 };
  await Config.setString('account_token', JSON.stringify({ access, refresh: access }));
  await Config.setString('account_info_new', '');
  serverList = [pair('LTC')];
  requests = [];
  failingRequests = /^$/;
  pendingList = undefined;
  startApp(async (path) => {
    const operation = path.replace(/^.*\/user\/collect\//, '');
    // The replacement leaves a path of another service unchanged. Such a request fails without
    // being recorded.
    if (operation === path) throw new Error(`no service: ${path}`);
    requests.push(operation);
    if (failingRequests.test(operation)) throw new Error('down');
    const data = operation === 'list' ? serverList : undefined;
    // `data` was read before this wait, so a delayed response carries the list as it was when the
    // request came in, even if a test has replaced `serverList` since.
    if (data) await pendingList;
    return { code: 0, data };
  });
  await settle();
});

it('fills the signed-out list from the earlier app version and the device, or with defaults', async () => {
  expect(bases(await updateFavoriteSymbolListFromLocal())).toBe('BTC ETH ADA BNB DOGE SOL');
  expect(shown()).toMatchObject({ isInitialized: true, userId: '' });

  // Without this flag, the next call collects the first favourites again, as on a fresh
  // installation.
  await stored.removeItem('key_old_favorite_inited');
  await stored.setItem(
    'key_favorite_symbol_list_',
    JSON.stringify({ data: [pair('B'), pair('C')] }),
  );
  const native = vi
    .spyOn(NativeModules.NativeUtils, 'getFavoriteSymbols')
    .mockRejectedValueOnce(new Error('not ready'))
    .mockResolvedValue([pair('A'), pair('B')]);
  // The failure comes before the flag is written, so the next call tries again. That call puts the
  // earlier version's A and B first and adds C from the device; B, which both know, appears once.
  await expect(updateFavoriteSymbolListFromLocal()).rejects.toThrow();
  expect(bases(await updateFavoriteSymbolListFromLocal())).toBe('A B C');
  expect(bases(await updateFavoriteSymbolListFromLocal())).toBe('A B C');
  // The third call found the flag and read the stored list, without asking the native side again.
  expect(native).toHaveBeenCalledTimes(2);
});

it('shows the server’s list without closed markets, and removes those from the server', async () => {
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
  // The removals are sent in the background, and the returned list doesn't wait for them. Three of
  // the five entries are dropped: the average, the swap on quilmo.v2 and the pair on quilmo.
  await settle();
  expect(requests).toEqual(['list', 'cancel', 'cancel', 'cancel']);

  // A list that arrives after the user has signed out is stored for them, but not shown.
  const late = firstValueFrom(syncFavoriteSymbolListFromServer('u1'));
  dispatch(TYPE_ACCOUNT_SIGN_OUT, undefined);
  // Moves the store on to the signed-out list, which the late response would otherwise be seen to
  // replace.
  await updateFavoriteSymbolListFromLocal();
  await late;
  expect(shown().userId).toBe('');
  expect(await storedList('u1')).toEqual(list);
});

it('shows no favourites for an account that never had any', async () => {
  dispatch(TYPE_ACCOUNT_SIGN_IN, { userId: 'u7' });
  // The response then has no data at all, which must count as an empty list and not as a failure.
  serverList = undefined;
  await firstValueFrom(syncFavoriteSymbolListFromServer('u7'));
  expect(shown()).toMatchObject({ userId: 'u7', favoriteSymbols: [] });
});

it('adds a favourite to a signed-in user’s list before that list has loaded', async () => {
  await updateFavoriteSymbolListFromLocal();
  dispatch(TYPE_ACCOUNT_SIGN_IN, { userId: 'u2' });
  // The store still holds the signed-out list here. The change must start from u2's own, empty
  // list and leave the other one alone.
  await updateData(pair('XRP'), true);
  expect(shown()).toMatchObject({ userId: 'u2', favoriteSymbols: [pair('XRP')] });
  expect(bases(await storedList(''))).toBe('BTC ETH ADA BNB DOGE SOL');

  dispatch(TYPE_ACCOUNT_SIGN_OUT, undefined);
  // BTC was the first entry and moves to the end: adding a pair that is already in the list
  // doesn't duplicate it.
  expect(bases(await updateData(pair('BTC'), true))).toBe('ETH ADA BNB DOGE SOL BTC');
});

it('changes a signed-in user’s list only after the server has accepted the change', async () => {
  const str = (id: string) => id;
  await updateFavoriteSymbolListFromLocal();
  await updateFavoriteSymbol(pair('BTC'), false, str);
  expect(bases(shown().favoriteSymbols)).toBe('ETH ADA BNB DOGE SOL');
  expect(requests).toEqual([]);

  dispatch(TYPE_ACCOUNT_SIGN_IN, { userId: 'u3' });
  failingRequests = /add/;
  await updateFavoriteSymbol(pair('BTC'), true, str);
  // An applied change would have put u3 into the store. The rejected one leaves the signed-out
  // list there.
  expect(shown().userId).toBe('');
  failingRequests = /^$/;
  await updateFavoriteSymbol(pair('BTC'), true, str);
  expect(shown()).toMatchObject({ userId: 'u3', favoriteSymbols: [pair('BTC')] });
});

it('does not add a favourite to the list of a user who signs in meanwhile', async () => {
  dispatch(TYPE_ACCOUNT_SIGN_IN, { userId: 'u8' });
  const change = updateFavoriteSymbol(pair('XRP'), true, (id) => id);
  // The request for u8 is still under way. If its result were applied to whoever is signed in by
  // then, XRP would end up in u9's storage.
  dispatch(TYPE_ACCOUNT_SIGN_IN, { userId: 'u9' });
  await change;
  expect(await storedList('u9')).toBeUndefined();
});

it('keeps a favourite that is added while the list is loading', async () => {
  dispatch(TYPE_ACCOUNT_SIGN_IN, { userId: 'u6' });
  let deliverList = () => {};
  pendingList = new Promise((resolve) => {
    deliverList = resolve;
  });
  const list = firstValueFrom(syncFavoriteSymbolListFromServer('u6'));
  // Lets the request reach the server while its list is still LTC alone. The addition below then
  // makes that response outdated, so the app must discard it and fetch the list again, which gives
  // LTC and XRP.
  await settle();
  serverList = [pair('LTC'), pair('XRP')];
  await updateFavoriteSymbol(pair('XRP'), true, (id) => id);
  deliverList();
  expect(bases(await list)).toBe('LTC XRP');
  expect(bases(shown().favoriteSymbols)).toBe('LTC XRP');
});

it('copies the signed-out favourites to a new account, but not at a normal sign-in', async () => {
  await updateFavoriteSymbolListFromLocal();
  dispatch(TYPE_ACCOUNT_SIGN_IN, { userId: 'u4' });
  // Longer than the 520 ms that an upload waits, so an upload started by the sign-in would show up
  // in `requests`.
  await new Promise((resolve) => setTimeout(resolve, 600));
  expect(requests).toEqual([]);
  dispatch(TYPE_ACCOUNT_SIGN_UP, { userId: 'u5' });
  await vi.waitFor(() =>
    expect(shown()).toMatchObject({ userId: 'u5', favoriteSymbols: serverList }),
  );
  // One request for each of the six default favourites, and the list is fetched after all of them.
  // The store ends up with the server's LTC, not with the uploaded pairs.
  expect(requests).toEqual([...Array(6).fill('add'), 'list']);
});

it('copies no favourites to the account of a user who signs in meanwhile', async () => {
  await updateFavoriteSymbolListFromLocal();
  failingRequests = /add/;
  vi.useFakeTimers();
  dispatch(TYPE_ACCOUNT_SIGN_UP, { userId: 'u5' });
  // With fake timers, waitFor moves the clock on between its checks, so the upload delay passes
  // here.
  await vi.waitFor(() => expect(requests).toHaveLength(6));
  failingRequests = /^$/;
  dispatch(TYPE_ACCOUNT_SIGN_IN, { userId: 'u9' });
  // The failed requests would be repeated after a second.
  await vi.advanceTimersByTimeAsync(1500);
  // Each repetition checks the current user first and sends nothing for u9, although the server
  // would accept requests again.
  expect(requests.filter((operation) => operation === 'add')).toHaveLength(6);
});

it('copies the favourites to a new account although the network fails at first', async () => {
  await updateFavoriteSymbolListFromLocal();
  failingRequests = /add/;
  dispatch(TYPE_ACCOUNT_SIGN_UP, { userId: 'u8' });
  // All six first attempts have to fail before the server recovers. Each is then repeated once,
  // which makes twelve.
  await vi.waitFor(() => expect(requests).toHaveLength(6));
  failingRequests = /^$/;
  await vi.waitFor(() => expect(shown()).toMatchObject({ favoriteSymbols: serverList }));
  expect(requests).toEqual([...Array(12).fill('add'), 'list']);
});
