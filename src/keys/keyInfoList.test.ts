/*
 * Runs the key list against a fake server and checks what the user sees after syncs, renames,
 * deletions, refused balances and failures. Tests steer the server through `answer`, the vault's
 * reply, and `silent`, which makes matching requests hang. They then look at the list that a call
 * returns, at the one in the store, or at both. In the tests with overlapping syncs the order of
 * steps matters: `settle` lets a request reach the server before its answer is changed.
 */
import { markRefusal } from '@kestrelvane/trade_lib/src/errors/refusal';
import { firstValueFrom, type Observable, of, throwError } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { reports } from '../../web/native/Analytics';
import { Config } from '../device/Config';
import { LocalStorage } from '../device/LocalStorage';
import { settle, startApp, stored } from '../start/__fixtures__/phone';
import type { KeyInfo } from '../store/AppStoreState';
import { dispatch, getStore } from '../store/dispatch';
import { checkKey } from './balances/fetchBalance';
import { deleteKey } from './deleteKey';
import {
  renameKey,
  syncKeyInfoListFromServer,
  toDisplayName,
  updateKeyInfoListFromLocal,
} from './keyInfoList';

const key = (exchange: string, key_id: string, alias = '') => ({ exchange, key_id, alias });

/**
 * Called for each request of the vault's list and awaited, so it may throw, return a promise, or
 * be replaced in the middle of a test.
 */
let answer: () => unknown;
/** Requests with this text in their path get no answer until `endSilence` is called. */
let silent: string;
let endSilence = () => {};

beforeEach(async () => {
  // The first test turns this on, which would add the key 'd' to the lists of later tests.
  await Config.setBoolean('quilmo_api_key_imported_u1', false);
  await stored.clear();
  // In seconds: 1e7 is about 115 days ahead, so neither token expires during a test.
  const access = { use: 'access', token: 't', expireAt: Date.now() / 1000 + 1e7 };
  await Config.setString('account_token', JSON.stringify({ access, refresh: access }));
  await Config.setString('account_info_new', '{"userId":"u1"}');
  // Unsorted, and with keys that must not show up: 'c' and 'f' are filtered out before storing,
  // while 'd' is stored but hidden.
  answer = () => [
    key('kucoin', 'b'),
    key('upbit', 'c'),
    key('quilmo', 'f'),
    key('quilmo.v2', 'd'),
    key('kucoin', 'a'),
    key('okex', 'e', 'Savings'),
  ];
  silent = 'none';
  const silence = new Promise((_, reject) => {
    endSilence = reject;
  });
  // Keeps the rejection from being reported as unhandled when no request is waiting for it.
  silence.catch(() => {});
  startApp(async (path) => {
    // Comes first, so that silence wins over the answers below.
    if (path.includes(silent)) return silence;
    if (path.endsWith('/key/get_all')) return { code: 0, data: await answer() };
    if (/\/key\/(set_alias|delete)$/.test(path)) return { code: 0 };
    if (path.endsWith('/markets/')) return { code: 0, data: [] };
    // Of these two codes, only -18 means that the exchange doesn't accept the key.
    throw { code: path.includes('okex') ? -18 : -7 };
  });
  await settle();
});

const shown = () => getStore().getState().keyInfoList;

it('numbers the keys that can run bots, and marks expired ones', async () => {
  const list = await firstValueFrom(syncKeyInfoListFromServer('u1'));
  // 'a' gets number 1 although the vault lists it after 'b', because keys are sorted by exchange
  // and id before they are numbered.
  expect(list.map((each) => [toDisplayName(each), each.key_id, each.isExpired])).toEqual([
    ['Kucoin', 'a', false],
    ['Kucoin2', 'b', false],
    ['Savings', 'e', true],
  ]);
  expect(shown()).toEqual({ isInitialized: true, userId: 'u1', keyInfos: list });
  await settle();
  expect(reports.userProperties.api_count).toBe('3');

  // The operator's own exchange is listed after the user has added it.
  await Config.setBoolean('quilmo_api_key_imported_u1', true);
  // Fetches nothing: the sync above has already stored 'd', and the setting only reveals it.
  expect(await updateKeyInfoListFromLocal('u1')).toHaveLength(4);

  answer = () => [key('upbit', 'c')];
  // With no usable key left, `markExpired` must emit an empty list itself, since `forkJoin` of
  // nothing completes without a value and `firstValueFrom` would reject.
  expect(await firstValueFrom(syncKeyInfoListFromServer('u1'))).toEqual([]);
  expect(shown().keyInfos).toEqual([]);
});

it('marks a key as expired while its exchange refuses its balance', async () => {
  // Passes a balance result through `checkKey`, then gives for each shown key its id if it is
  // expired, or else false.
  const receive = async (keyId: string, balance: Observable<unknown>) => {
    balance.pipe(checkKey(keyId)).subscribe({ error: () => {} });
    await settle();
    return shown().keyInfos.map(({ key_id, isExpired }) => isExpired && key_id);
  };
  const refused = (code: number) => throwError(() => markRefusal({ code }));
  await firstValueFrom(syncKeyInfoListFromServer('u1'));
  // 'e' is expired from the start, because the sync got -18 for it. The code -7 doesn't mark 'b'.
  expect(await receive('b', refused(-7))).toEqual([false, false, 'e']);
  expect(await receive('a', refused(-14))).toEqual(['a', false, 'e']);
  const list = shown();
  expect(await receive('a', refused(-14))).toEqual(['a', false, 'e']);
  // The same object, not just an equal one: a new list would make screens fetch all balances
  // again.
  expect(shown()).toBe(list);
  await firstValueFrom(syncKeyInfoListFromServer('u1'));
  // The arrived balance clears the mark of 'a'. The flag of 'e' comes from the stored list
  // instead, so it stays.
  expect(await receive('a', of({}))).toEqual([false, false, 'e']);
  // A key without permission to trade can still read its balance.
  expect(await receive('e', of({}))).toEqual([false, false, 'e']);
});

it.each([
  [
    'renamed',
    () => firstValueFrom(renameKey('u1', 'a', 'Bots')),
    [key('kucoin', 'a', 'Bots'), key('kucoin', 'b'), key('okex', 'e', 'Savings')],
    ['Bots', 'Kucoin2', 'Savings'],
  ],
  [
    'deleted',
    () => deleteKey({ key_id: 'a' } as KeyInfo, 'u1'),
    [key('kucoin', 'b'), key('okex', 'e', 'Savings')],
    ['Kucoin', 'Savings'],
  ],
])(
  'shows at once that a key was %s, although an exchange does not answer',
  async (_, change, changedKeys, names) => {
    const shownNames = () => shown().keyInfos.map(toDisplayName);
    await firstValueFrom(syncKeyInfoListFromServer('u1'));
    silent = 'okex';
    const earlier = firstValueFrom(syncKeyInfoListFromServer('u1'));
    // Lets the earlier sync fetch the old keys and get stuck at the check of the okex key.
    await settle();
    answer = () => changedKeys;
    await change();
    // Once 'a' is deleted, 'b' is numbered anew, so "Kucoin2" becomes "Kucoin".
    expect(shownNames()).toEqual(names);
    // The earlier sync now goes on with the old keys, but must not store them, because the change
    // made its list outdated.
    endSilence();
    await earlier;
    expect(shownNames()).toEqual(names);
  },
);

it('still shows a key from another device when the user renames one while the list loads', async () => {
  answer = () => [key('kucoin', 'a')];
  await firstValueFrom(syncKeyInfoListFromServer('u1'));
  answer = () => [key('kucoin', 'a', 'Bots'), key('okex', 'e', 'Savings')];
  silent = 'okex';
  syncKeyInfoListFromServer('u1').subscribe();
  await settle();
  await firstValueFrom(renameKey('u1', 'a', 'Bots'));
  endSilence();
  // Waits, because `changeStoredList` starts a new sync without awaiting it. Only that sync can
  // bring 'e', as the rename made the app ignore the one above.
  await vi.waitFor(() => expect(shown().keyInfos.map(toDisplayName)).toEqual(['Bots', 'Savings']));
});

it.each([null, undefined])('shows an empty list when the vault answers %s', async (none) => {
  answer = () => none;
  expect(await firstValueFrom(syncKeyInfoListFromServer('u1'))).toEqual([]);
  expect(shown()).toMatchObject({ isInitialized: true, userId: 'u1', keyInfos: [] });
});

it('shows all keys although one exchange never answers', async () => {
  silent = 'okex';
  vi.useFakeTimers();
  const list = firstValueFrom(syncKeyInfoListFromServer('u1'));
  await vi.advanceTimersByTimeAsync(8000);
  vi.useRealTimers();
  // Ends the request, because the following tests would share it and wait for its answer.
  endSilence();
  // A check that ends without a code from the exchange leaves the key unmarked, so 'e' is not
  // expired here.
  expect((await list).map(({ isExpired }) => isExpired)).toEqual([false, false, false]);
});

it('keeps the last list when the vault fails', async () => {
  await firstValueFrom(syncKeyInfoListFromServer('u1'));
  answer = () => {
    throw { code: -1 };
  };
  await expect(firstValueFrom(syncKeyInfoListFromServer('u1'))).rejects.toMatchObject({ code: -1 });
  // The error ends the sync before it stores anything, so the three keys of the first sync stay.
  expect(shown().keyInfos).toHaveLength(3);
});

it('shows the keys although the device is full and can not store their list', async () => {
  // Only one write fails. The sync ignores that and reads the list back from the cache's memory.
  vi.spyOn(LocalStorage, 'setItemPromise').mockRejectedValueOnce(new Error('quota exceeded'));
  answer = () => [key('okex', 'e')];
  await firstValueFrom(syncKeyInfoListFromServer('u1'));
  expect(shown().keyInfos).toHaveLength(1);
});

it('ignores a list that arrives after a newer one', async () => {
  const former = answer();
  let release = (_: unknown) => {};
  answer = () =>
    new Promise((resolve) => {
      release = resolve;
    });
  const slow = firstValueFrom(syncKeyInfoListFromServer('u1'));
  // The slow request must have called `answer`, and so set `release`, before `answer` is replaced.
  await settle();
  // Before the slow answer arrives, the user deletes all keys except this one.
  answer = () => [key('okex', 'e')];
  await firstValueFrom(syncKeyInfoListFromServer('u1'));
  release(former);
  // Even the slow sync returns the stored list with one key, not the list it received itself.
  expect(await slow).toHaveLength(1);
  expect(shown().keyInfos).toHaveLength(1);
});

it('does not show the keys of a user who has signed out', async () => {
  const late = firstValueFrom(syncKeyInfoListFromServer('u1'));
  dispatch('type_account_sign_out', undefined);
  await updateKeyInfoListFromLocal();
  await late;
  expect(shown()).toEqual({ isInitialized: true, userId: '', keyInfos: [] });
  // The late sync still stores the list under the user's own cache key, and skips only the update
  // of the store.
  expect(await stored.getItem('key_list_u1')).toContain('Savings');
});
