/*
 * Checks when the effects for keys, favourites and pairs send requests: after failures, in the
 * background, after a change of user and once data is old. `startUserData` stores a session,
 * starts the app with a function that answers its requests, and only then switches to fake timers
 * and renders the two sync effects. The tests skip minutes at a time, move the app between
 * background and foreground with `moveApp`, and count requests or read the store. The last test
 * does its own setup, because it needs a list of keys but no signed-in user.
 */
import { act, renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { expect, it, onTestFinished, vi } from 'vitest';
import { moveApp } from '../../web/phone/AppState';
import { Config } from '../device/Config';
import { isKeyListStored } from '../keys/keyInfoList';
import { dispatch, getStore } from '../store/dispatch';
import { startApp } from './__fixtures__/phone';
// Loads the whole trade library in advance: on a busy machine that takes longer than a test waits.
import '../keys/probeKey';
import {
  useExchangeSymbolUpdateEffect,
  useFavoriteSymbolListUpdateEffect,
  useKeyInfoListUpdateEffect,
} from './userDataEffects';

/**
 * Looks up the store on rendering, not when the module loads, so a test uses the store that is
 * current after its `startApp` call.
 */
const wrapper = ({ children }: PropsWithChildren) => (
  <Provider store={getStore()}>{children}</Provider>
);

/**
 * The number of users so far. Each test signs in a new user, for whom the device has stored nothing
 * yet.
 */
let users = 0;

/**
 * Signs in a user and starts the effects that keep the user's keys and favourites up to date.
 * `services` answers the requests.
 */
async function startUserData(services: (path: string) => unknown) {
  // `expireAt` is in seconds. 1e7 seconds are about 115 days, so the token stays valid although
  // the tests skip up to half an hour.
  const access = { use: 'access', token: 't', expireAt: Date.now() / 1000 + 1e7 };
  await Config.setString('account_token', JSON.stringify({ access, refresh: access }));
  users += 1;
  const userId = `u${users}`;
  await Config.setString('account_info_new', JSON.stringify({ userId }));
  // Comes after both writes, since the app reads the session from the device when it starts.
  const readState = startApp(services);
  await vi.waitFor(() => expect(readState().accountInfo).toMatchObject({ userId }));
  // Waits for modules that are still loading: the fake timers below skip whole hours, and the
  // modules would be too late.
  await vi.dynamicImportSettled();

  vi.useFakeTimers();
  const { unmount } = renderHook(
    () => {
      useKeyInfoListUpdateEffect();
      useFavoriteSymbolListUpdateEffect();
    },
    { wrapper },
  );
  // Ends the sync loops even when an expectation fails; they would otherwise go on into the next
  // test.
  onTestFinished(unmount);
  return readState;
}

it('stops after a few rejected requests, and tries again when the app returns to the foreground', async () => {
  const requests: string[] = [];
  await startUserData((path) => {
    if (/get_all|collect.list/.test(path)) requests.push(path);
    return { code: -7, message: 'no' };
  });
  await vi.advanceTimersByTimeAsync(600_000);
  // Keys and favourites count their refusals separately: three requests each make 6, and then both
  // wait for the foreground.
  expect(requests).toHaveLength(6);
  moveApp('background');
  await vi.advanceTimersByTimeAsync(600_000);
  expect(requests).toHaveLength(6);
  moveApp('foreground');
  await vi.advanceTimersByTimeAsync(600_000);
  // The count of refusals is not reset by the return to the foreground. The next refusal is the
  // fourth, still at the limit, so each loop sends one request and waits again: 6 + 2 = 8.
  expect(requests).toHaveLength(8);
});

it('sends no requests while the app is in the background', async () => {
  let requests = 0;
  await startUserData(() => {
    requests += 1;
    throw new Error('no connection');
  });
  await vi.advanceTimersByTimeAsync(20_000);
  moveApp('background');
  await vi.advanceTimersByTimeAsync(20_000);
  // Taken after 20 seconds in the background, so that a request already under way at the switch is
  // not counted as a new one.
  const before = requests;
  await vi.advanceTimersByTimeAsync(600_000);
  expect(requests).toBe(before);
  moveApp('foreground');
  await vi.advanceTimersByTimeAsync(20_000);
  expect(requests).toBeGreaterThan(before);
});

it('repeats the requests for keys and favourites until there is a connection', async () => {
  let isOffline = true;
  const readState = await startUserData((path) => {
    if (isOffline) throw new Error('no connection');
    if (path.endsWith('/key/get_all')) {
      return { code: 0, data: [{ exchange: 'okex', key_id: 'a', alias: '' }] };
    }
    if (path.endsWith('/collect/list')) {
      return { code: 0, data: [{ exchange: 'okex', base: 'BTC', quote: 'USDT' }] };
    }
    throw { code: -7 };
  });
  await vi.advanceTimersByTimeAsync(600_000);
  expect(readState().keyInfoList.keyInfos).toEqual([]);

  isOffline = false;
  // The pause between two attempts has to be shorter than these 11 seconds, even after ten minutes
  // of failures.
  await vi.advanceTimersByTimeAsync(11_000);
  // With fake timers, `vi.waitFor` would itself move the clock forward at each check and so allow
  // more than the 11 seconds.
  vi.useRealTimers();
  await vi.waitFor(() => {
    expect(readState().keyInfoList.keyInfos).toHaveLength(1);
    expect(readState().favoriteSymbolList.favoriteSymbols).toHaveLength(1);
  });
});

it("does not store the next user's keys for a user who signed out while the keys failed to load", async () => {
  let isOffline = true;
  const readState = await startUserData((path) => {
    if (isOffline) throw new Error('no connection');
    if (!path.endsWith('/key/get_all')) throw { code: -7 };
    return { code: 0, data: [{ exchange: 'okex', key_id: 'a', alias: '' }] };
  });
  const formerUser = readState().accountInfo.userId ?? '';
  await vi.advanceTimersByTimeAsync(20_000);
  // Replaces the user while the former user's loop is between two attempts. Its next attempt has
  // to end without a request, since the answer would now hold the next user's keys.
  act(() => dispatch('type_account_sign_in', { userId: 'next' }));
  isOffline = false;
  await vi.advanceTimersByTimeAsync(20_000);
  // Shows that a load did succeed after the change, so the check below does not pass merely
  // because nothing was loaded.
  expect(await isKeyListStored('next')).toBe(true);
  expect(await isKeyListStored(formerUser)).toBe(false);
});

it('loads the keys that another device has changed when the app returns after a long time', async () => {
  let key_id = 'old';
  let requestCount = 0;
  const readState = await startUserData((path) => {
    if (!path.endsWith('/key/get_all')) throw { code: -7 };
    requestCount += 1;
    return { code: 0, data: [{ exchange: 'okex', key_id, alias: '' }] };
  });
  const keyIds = () => readState().keyInfoList.keyInfos.map((key) => key.key_id);
  await vi.advanceTimersByTimeAsync(20_000);
  expect(keyIds()).toEqual(['old']);

  key_id = 'new';
  moveApp('background');
  moveApp('foreground');
  await vi.advanceTimersByTimeAsync(600_000);
  // At the switch the keys were about 20 seconds old, less than the limit of 600 seconds, so that
  // return loads nothing. The time that passes afterwards does not start a load by itself either.
  expect(requestCount).toBe(1);
  moveApp('background');
  moveApp('foreground');
  // By now the keys are about 620 seconds old, so this return to the foreground loads them again.
  await vi.advanceTimersByTimeAsync(20_000);
  expect(keyIds()).toEqual(['new']);
});

it('loads the keys and favourites once for a user who has signed out and in again', async () => {
  const requests: string[] = [];
  const readState = await startUserData((path) => {
    if (!/get_all|collect.list/.test(path)) throw { code: -7 };
    requests.push(path);
    return { code: 0, data: [] };
  });
  const { userId } = readState().accountInfo;
  await vi.advanceTimersByTimeAsync(1000);
  for (let count = 0; count < 2; count += 1) {
    act(() => dispatch('type_account_sign_out', undefined));
    act(() => dispatch('type_account_sign_in', { userId }));
    await vi.advanceTimersByTimeAsync(1000);
  }
  // Two requests for each of three sign-ins: the first one and the two in the loop.
  expect(requests).toHaveLength(6);

  await vi.advanceTimersByTimeAsync(700_000);
  moveApp('background');
  moveApp('foreground');
  await vi.advanceTimersByTimeAsync(20_000);
  // Only the loops of the last sign-in may load again, which adds 2. If the four ended loops still
  // listened for the foreground, there would be more.
  expect(requests).toHaveLength(8);
});

it("loads the pairs of the user's exchanges one after the other", async () => {
  let running = 0;
  const runningCounts: number[] = [];
  startApp(async (path) => {
    if (!path.includes('markets')) throw new Error('no connection');
    running += 1;
    // Records how many requests for pairs are open, this one included; two at the same time would
    // add a 2.
    runningCounts.push(running);
    await new Promise((resolve) => setTimeout(resolve, 1000));
    running -= 1;
    return { code: 0, data: [{ symbol: 'BTC/USDT', base: 'BTC', quote: 'USDT' }] };
  });
  vi.useFakeTimers();
  // okex appears twice but its pairs are loaded once, so four keys lead to three requests.
  const keyInfos = ['okex', 'kucoin', 'binance', 'okex'].map((exchange, index) => ({
    ...{ exchange, key_id: `key ${index}`, alias: '', exchangeIndex: 1 },
    isExpired: false,
  }));
  dispatch('TYPE_KEY_INFO_LIST_UPDATE', { userId: 'u', keyInfos });
  const { unmount } = renderHook(useExchangeSymbolUpdateEffect, { wrapper });
  // Covers the delay of 3 seconds before the first list and one second for each of the three
  // lists.
  await vi.advanceTimersByTimeAsync(60_000);
  unmount();
  expect(runningCounts).toEqual([1, 1, 1]);
});
