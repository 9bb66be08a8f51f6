/*
 * Runs the app's sign-in, key, favourites, selection and balance code against a services thread
 * instead of mocked responses. `startApp` loads the app modules afresh, stores a session, starts
 * the app and renders one hook that runs the sync effects and records what a screen would show on
 * each render. The tests then set faults or delays in the services, act on the app through the
 * returned helpers, and wait for the recorded renders or the store to reach the expected state.
 * All tests share one services thread, so each has to close its app before the next one starts.
 */
import { act, renderHook } from '@testing-library/react';
import { createElement, type PropsWithChildren } from 'react';
import { firstValueFrom } from 'rxjs';
import { afterAll, afterEach, expect, it, vi } from 'vitest';
import { WebSocket } from 'ws';
import { startServicesThread } from '../../services/__fixtures__/servicesThread';

// The hook under test is rendered without any navigation, so every page counts as active. The mock
// stays registered when `startApp` resets the modules.
vi.mock('../navigation/usePageActive', () => ({ usePageActive: () => true }));

const services = await startServicesThread();
// Set before `startApp` imports the app modules, so that code which reads the global while loading
// gets this class too.
vi.stubGlobal('WebSocket', WebSocket);
// One test leaves a fault without a `times` limit and another deletes a key; neither may reach the
// next test.
afterEach(() => services.local('reset'));
afterAll(() => {
  vi.unstubAllGlobals();
  return services.stop();
});

/** Restarts the app with the device's stored data, and renders a screen that shows a balance. */
async function startApp(account: string, settings: Record<string, boolean> = {}) {
  // Module-level state, such as the store in AppState, is created again by the imports below. They
  // are dynamic because static imports would stay bound to the first instance, and a second start
  // would show the first one's memory instead of the stored data.
  vi.resetModules();
  // Belongs to the services thread and so outlives the module reset: a restart finds what the
  // previous start has stored.
  globalThis.kestrelvaneHost = services.settings;
  const { default: axios } = await import('axios');
  // Set before the app modules load, because an axios instance copies the defaults when it is
  // created. Otherwise axios prefers XMLHttpRequest wherever the test environment defines it.
  axios.defaults.adapter = 'http';
  const requestedPaths: string[] = [];
  // Sees only requests sent through the default axios instance. Their URLs must be absolute, since
  // `new URL` throws on a bare path. The pathname leaves out the query, so tests can compare the
  // end of a path.
  axios.interceptors.request.use((config) => {
    requestedPaths.push(new URL(config.url ?? '').pathname);
    return config;
  });
  const { Provider } = await import('react-redux');
  const { NativeModules } = await import('react-native');
  const { AppState } = await import('./AppState');
  const { DataProviderConfigure } = await import('./hostServices');
  const effects = await import('./userDataEffects');
  const selection = await import('../keys/tradeSelection');
  const { syncKeyInfoListFromServer } = await import('../keys/keyInfoList');
  const { syncFavoriteSymbolListFromServer } = await import('../markets/favouriteSymbols');
  const { useTradeSelectedInfo } = await import('../store/tradeSelectedSlice');
  const { useAvailableBalance } = await import('../keys/balances/useAvailableBalance');
  const { AccountManager } = await import('../account/AccountManager');
  const { dispatch } = await import('../store/dispatch');

  const session = await services.local('session', { account });
  // The session has to be stored before `AppState.init` below, which reads the signed-in user from
  // the device.
  for (const name of ['account_token', 'account_info_new']) {
    await NativeModules.ConfigModule.setString(name, session[name]);
  }
  for (const [name, flag] of Object.entries(settings)) {
    await NativeModules.ConfigModule.setBoolean(name, flag);
  }
  AppState.init();
  DataProviderConfigure();

  // Keeps one entry for every render, not just the latest, so a test can also prove that a wrong
  // combination never appeared, even for a single render.
  const rendered: [string | undefined, number | undefined][] = [];
  const screen = renderHook(
    () => {
      effects.useKeyInfoListUpdateEffect();
      effects.useFavoriteSymbolListUpdateEffect();
      effects.useTradeSelectedInfoUpdateEffect();
      const selected = useTradeSelectedInfo();
      // Reads the balance twice, like two components that show it: they must send only one request.
      useAvailableBalance(selected);
      rendered.push([selected?.keyInfo.exchange, useAvailableBalance(selected)?.quoteAvailable]);
    },
    {
      wrapper: ({ children }: PropsWithChildren) =>
        createElement(Provider, { store: AppState.store, children }),
    },
  );
  const selected = () => AppState.store.getState().tradeSelectedData.tradeSelectedInfo;
  return {
    ...selection,
    syncKeyInfoListFromServer,
    syncFavoriteSymbolListFromServer,
    keys: () => AppState.store.getState().keyInfoList.keyInfos,
    // Gives undefined while no key is selected, otherwise text such as "kucoin BTC/USDT".
    pair: () => {
      const { keyInfo, symbol } = selected() ?? {};
      return keyInfo && `${keyInfo.exchange} ${symbol?.symbol}`;
    },
    favourites: () => AppState.store.getState().favoriteSymbolList,
    /** Signs in another user without signing out the previous one. */
    async signIn(next: string) {
      const { account_token, account_info_new } = await services.local('session', {
        account: next,
      });
      const { access, refresh } = JSON.parse(account_token);
      const { tokenManager } = AccountManager.shared.kvAccount;
      // The tokens are replaced before the dispatch, because the dispatch makes the effects
      // request the new user's data, which must not go out with the previous user's token.
      tokenManager.currentAccessToken = access;
      tokenManager.currentRefreshToken = refresh;
      act(() => dispatch('type_account_sign_in', JSON.parse(account_info_new)));
    },
    signOut: () => act(() => dispatch('type_account_sign_out', undefined)),
    rendered,
    requestedPaths,
    /**
     * Stops the app and signs the user out: otherwise the app would go on sending requests, even in
     * the next test file.
     */
    close() {
      // Unmounting first ends the effects, so the sign-out after it has no component left to
      // update and needs no `act`.
      screen.unmount();
      dispatch('type_account_sign_out', undefined);
    },
  };
}

const until = (test: () => void) => vi.waitFor(test);

it('loads the keys, a pair and its balance, and never shows the balance of another key', async () => {
  await services.local('faults', { path: 'get_all|collect/list', kind: 'cut', times: 2 });
  const app = await startApp('demo@kestrelvane.example');
  await until(() => expect(app.rendered.at(-1)).toEqual(['kucoin', 5200]));
  expect(app.pair()).toBe('kucoin BTC/USDT');
  expect(app.keys().map(({ exchange }) => exchange)).toEqual(['kucoin', 'okex']);
  // The hook reads the balance twice in each render and renders several times, yet all these reads
  // have to share one request.
  expect(
    app.requestedPaths.filter((path) => path.endsWith('/kucoin/spot/private/balance/')),
  ).toHaveLength(1);

  // Bot lists read the same balance from the wallet service, which uses other field names.
  const { apiKey2ExchangeApiKey, BalanceProvider } = await import('@kestrelvane/asset_lib');
  const [kucoin] = app.keys().map((key) => apiKey2ExchangeApiKey({ ...key, swap_key_id: '' }));
  const walletBalances = kucoin && BalanceProvider.instance.getTradeBalanceObservable(kucoin);
  expect(walletBalances && (await firstValueFrom(walletBalances))).toContainEqual(
    expect.objectContaining({ currency: 'USDT', fullName: 'Tether', available: 5200 }),
  );

  // A request that fails because of a lost connection is repeated.
  await services.local('faults', { path: 'okex/spot/private/balance', kind: 'cut', times: 1 });
  act(() =>
    app.updateTradeSelectedInfo(app.keys(), {
      keyId: 'key-100001-okex',
      base: 'ETH',
      quote: 'USDT',
    }),
  );
  await until(() => expect(app.rendered.at(-1)).toEqual(['okex', 1800]));
  // 5200 is the balance of the kucoin key. Beside "okex" it would mean that the old balance was
  // still shown after the selection had changed.
  expect(app.rendered).not.toContainEqual(['okex', 5200]);
  app.close();

  // Without a connection, the next start shows the stored data.
  await services.local('faults', { path: '.', kind: 'cut' });
  const restarted = await startApp('demo@kestrelvane.example');
  // The selection made before the restart, okex with ETH/USDT, has to come from the device, as
  // does its balance of 1800.
  await until(() => expect(restarted.rendered.at(-1)).toEqual(['okex', 1800]));
  expect(restarted.pair()).toBe('okex ETH/USDT');
  restarted.close();
});

it('clears the data of a user at once when another one signs in, and ignores late responses', async () => {
  const app = await startApp('demo@kestrelvane.example');
  await until(() => expect(app.rendered.at(-1)).toEqual([expect.any(String), expect.any(Number)]));
  // Both first loads must be finished here: the delay below applies to two requests, and these
  // would use it up.
  await until(() => expect(app.favourites().favoriteSymbols).toHaveLength(30));

  // The responses to these requests arrive when the next user has signed in.
  const slow = { path: 'get_all|collect/list', kind: 'delay', value: 500, times: 2 };
  await services.local('faults', slow);
  const late = Promise.all([
    firstValueFrom(app.syncKeyInfoListFromServer('100001')),
    firstValueFrom(app.syncFavoriteSymbolListFromServer('100001')),
  ]);
  // After 100 ms the two requests are on their way, but their responses, delayed by 500 ms, are
  // still to come when the next user signs in.
  await new Promise((resolve) => setTimeout(resolve, 100));
  await app.signIn('more@kestrelvane.example');
  // Checked without waiting: the old data has to be gone as soon as the sign-in has been
  // dispatched, not when the new data arrives.
  expect(app.keys()).toEqual([]);
  expect(app.rendered.at(-1)).toEqual([undefined, undefined]);
  expect(app.favourites().favoriteSymbols).toEqual([]);

  await until(() => expect(app.rendered.at(-1)).toEqual(['binance', expect.any(Number)]));
  // Only after both late responses have been handled do the checks below show that they changed
  // nothing.
  await late;
  expect(app.keys().map(({ key_id }) => key_id)).toEqual([
    'key-100002-binance',
    'key-100002-kucoin',
  ]);
  expect(app.favourites().userId).toBe('100002');

  app.signOut();
  expect(app.keys()).toEqual([]);
  expect(app.rendered.at(-1)).toEqual([undefined, undefined]);
  expect(app.favourites().favoriteSymbols).toEqual([]);
  app.close();
});

it('selects another key when the selected one was deleted on another device', async () => {
  const app = await startApp('demo@kestrelvane.example');
  await until(() => expect(app.rendered.at(-1)).toEqual(['kucoin', 5200]));
  const { acquireKeyResolver } = await import('@kestrelvane/trade_lib');
  // Goes through the trade library and does not touch the app's store. The app itself has to drop
  // the key from its list, after which the selection effect moves on to okex.
  await firstValueFrom(acquireKeyResolver().deleteKeyFromCloud('key-100001-kucoin'));
  await until(() => expect(app.rendered.at(-1)).toEqual(['okex', 1800]));
  app.close();
});

it('finds pairs and balances on every kind of exchange', async () => {
  // With this flag the user has three keys, including the quilmo.v2 one; the test above finds only
  // two without it.
  const app = await startApp('more@kestrelvane.example', {
    quilmo_api_key_imported_100002: true,
  });
  await until(() => expect(app.keys()).toHaveLength(3));
  for (const [exchange, isFuture, pair] of [
    ['quilmo.v2', false, 'BTC/USDT'],
    ['binance', false, 'BTC/USDT'],
    ['binance', true, 'BTC.SWAP/USDT'],
    ['kucoin', false, 'BTC/USDT'],
  ] as const) {
    // Both binance rows give the key id "key-100002-binance", so only `isFuture` tells spot from
    // futures.
    const choice = { keyId: `key-100002-${exchange}`, isFuture, base: '' };
    act(() => app.updateTradeSelectedInfo(app.keys(), choice));
    await until(() => expect(app.pair()).toBe(`${exchange} ${pair}`));
    await until(() => expect(app.rendered.at(-1)).toEqual([exchange, expect.any(Number)]));
    // `expect.any(Number)` would also accept a balance of 0.
    expect(app.rendered.at(-1)?.[1]).toBeGreaterThan(0);
  }
  app.close();
});

it('marks a key as expired when its exchange no longer accepts it', async () => {
  const app = await startApp('expired@kestrelvane.example');
  // `toMatchObject` compares the length of arrays too, so this also requires that the list holds
  // exactly one key.
  await until(() => expect(app.keys()).toMatchObject([{ exchange: 'indodax', isExpired: true }]));
  app.close();
});
