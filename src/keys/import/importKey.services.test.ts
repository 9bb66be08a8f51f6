/*
 * Tests the import and deletion of keys with the app's real store and requests against services in
 * a separate thread. A test sets `fault`, and the request interceptor arms it in the services just
 * before the chosen request leaves. The results are then compared on both sides: `vaultIds` asks
 * the services, `shownKeys` reads the app's list. The tests share one vault and one signed-in
 * account, so they compare with the ids found at their start instead of with fixed lists.
 */
import { act, render, screen } from '@testing-library/react';
import axios from 'axios';
import { createElement } from 'react';
import { afterAll, afterEach, beforeEach, expect, it, vi } from 'vitest';
import { WebSocket } from 'ws';
import { startServicesThread } from '../../../services/__fixtures__/servicesThread';
import { createApiKeyInfo, type KeyFormInfo } from '../form/keyFormInfo';
import { joinKeyTexts } from '../form/keyTexts';

const services = await startServicesThread();
vi.stubGlobal('WebSocket', WebSocket);

// Sets the addresses of the services before the app's modules are imported, because these modules
// read them at once.
globalThis.kestrelvaneHost = services.settings;
/**
 * Static imports would run before the address is set, hence the dynamic ones.
 */
const { OverlayRoot, removeOpenDialogs } = await import('@kestrelvane/quilmo_trade_ui');
const { NativeModules } = await import('react-native');
const { AppState } = await import('../../start/AppState');
const { DataProviderConfigure } = await import('../../start/hostServices');
const { allExchanges } = await import('../../markets/exchangeLists');
const { createKeyImport } = await import('./importKey');
const { deleteKey } = await import('../deleteKey');
const { deleteFromList } = await import('../manager/deleteFromList');
const { InApp } = await import('../../start/__fixtures__/InApp');

const ACCOUNT = 'more@kestrelvane.example';
/**
 * The user id that belongs to `ACCOUNT`. It is also part of the id of a key that the vault already
 * has, `key-100002-binance`.
 */
const USER = '100002';

interface Fault {
  /** A part of the path of the request that fails. */
  path: string;
  /** Which request with this path fails: the first one when absent. */
  requestNumber?: number;
  /**
   * After a `cut` deletion the key is still in the vault. A `refuse` can carry an error code in
   * `value`, such as -14, with which the import then rejects.
   */
  kind: 'lost' | 'cut' | 'refuse';
  value?: number;
  /**
   * How many requests fail in a row; one when absent.
   */
  times?: number;
}

/**
 * Shared by the tests and the interceptor, and reset before each test.
 */
let fault: Fault | undefined;
let requestedPaths: string[] = [];

const interceptor = axios.interceptors.request.use(async (config) => {
  const path = new URL(config.url ?? '').pathname;
  requestedPaths.push(path);
  // The current path is already in the list, so the first matching request counts as 1. With
  // `requestNumber` 2 for 'key/get_all', the first request passes and the second one arms the
  // fault. The comparison is exact, so later requests don't arm it again.
  const calls = requestedPaths.filter((each) => fault && each.includes(fault.path)).length;
  if (fault && path.includes(fault.path) && calls === (fault.requestNumber ?? 1)) {
    const { requestNumber, ...sent } = fault;
    // Waits until the services know the fault; otherwise the request could overtake it.
    // `requestNumber` is left out because only the interceptor uses it.
    await services.local('faults', { times: 1, ...sent });
  }
  return config;
});

/**
 * Stores the session's values before `AppState.init`, so that the app starts as a signed-in user.
 * The tests may begin only when the user id has arrived in the store.
 */
const session = await services.local('session', { account: ACCOUNT });
for (const name of ['account_token', 'account_info_new']) {
  await NativeModules.ConfigModule.setString(name, session[name]);
}
AppState.init();
DataProviderConfigure();
await vi.waitFor(() => expect(AppState.store.getState().accountInfo.userId).toBe(USER));

beforeEach(() => {
  fault = undefined;
  requestedPaths = [];
});
// Clears faults that no request has used up, so that they don't hit the next test.
afterEach(() => fetch(`${services.address}/local/faults`, { method: 'DELETE' }));
afterAll(() => {
  axios.interceptors.request.eject(interceptor);
  vi.unstubAllGlobals();
  return services.stop();
});

/** Reads the keys and bots from the services themselves, not from the app. */
const fetchKeysAndBots = async () => {
  const answer = await fetch(`${services.address}/local/orders?account=${ACCOUNT}`);
  return answer.json() as Promise<{
    keys: { key_id: string }[];
    bots: { key_id: string; stage: string }[];
  }>;
};
const vaultIds = async () => (await fetchKeysAndBots()).keys.map(({ key_id }) => key_id);

const shownKeys = () => AppState.store.getState().keyInfoList.keyInfos;

const newKey = (key: string) => ({ market: 'okex', key, secret: 'secret', extra: 'phrase' });

/**
 * Imports a key and returns its entry in the app's list, which the deletion functions take.
 */
async function importShownKey(key: string) {
  const keyId = await createKeyImport()(newKey(key), USER);
  const keyInfo = shownKeys().find(({ key_id }) => key_id === keyId);
  if (!keyInfo) throw new Error('The imported key is not in the list');
  return keyInfo;
}

const PERMISSION = { code: -14 };

// Without `failure`, the first import must succeed in spite of the fault. An empty object accepts
// a rejection with any object.
it.each<{ what: string; fault: Fault; failure?: object }>([
  {
    what: 'the first request to the vault is lost',
    fault: { path: 'key/get_all', kind: 'lost' },
    failure: {},
  },
  {
    what: 'the answer to the upload is lost',
    fault: { path: 'key/save', kind: 'lost' },
  },
  {
    what: 'the trading token is lost',
    fault: { path: 'trade_token', kind: 'lost' },
  },
  { what: 'the balance is lost', fault: { path: 'private/balance', kind: 'lost' }, failure: {} },
  {
    what: 'the new list of keys is lost',
    fault: { path: 'key/get_all', requestNumber: 2, kind: 'lost' },
    failure: {},
  },
  { what: 'the probe of a key is lost', fault: { path: 'private/order', kind: 'lost' } },
  {
    what: 'the exchange refuses the key at first',
    fault: { path: 'private/balance', kind: 'refuse', value: -14 },
    failure: PERMISSION,
  },
])('imports the key exactly once when $what', async ({ what, fault: faultOfCase, failure }) => {
  const before = await vaultIds();
  const importKey = createKeyImport();
  fault = faultOfCase;
  const first = importKey(newKey(what), USER);
  if (failure) {
    await expect(first).rejects.toMatchObject(failure);
    // A failed import leaves no key behind in the vault.
    expect(await vaultIds()).toEqual(before);
  } else {
    await first;
  }
  // The second try uses the same import function and the same key. Whether the first try failed or
  // succeeded, the vault must then hold exactly one more key than before.
  const keyId = await importKey(newKey(what), USER);
  expect(await vaultIds()).toEqual([...before, keyId]);
  expect(shownKeys().map(({ key_id }) => key_id)).toContain(keyId);
});

it('imports a key of every exchange with the fields that its form shows', async () => {
  // Collects the refusals, so that a failing run names all exchanges concerned and not just the
  // first.
  const refused: string[] = [];
  // Leaves out the operator's own exchange, which needs no key.
  for (const market of allExchanges.filter((exchange) => exchange !== 'quilmo.v2')) {
    const info: KeyFormInfo = createApiKeyInfo(market);
    // Fills just the fields that the exchange's form has, so a field missing from the form would
    // show up as a refusal.
    for (const field of Object.keys(info) as (keyof KeyFormInfo)[]) info[field] = `my-${field}`;
    await createKeyImport()(joinKeyTexts(market, [info]), USER).catch((error) =>
      refused.push(`${market}: ${JSON.stringify(error)}`),
    );
  }
  expect(refused).toEqual([]);
});

it('deletes a refused key from the vault, also when the first answer is lost', async () => {
  const before = await vaultIds();
  // The services refuse 'refused-key', so the import has to delete it again, and this deletion is
  // the request that fails.
  fault = { path: 'key/delete', kind: 'lost' };
  await expect(createKeyImport()(newKey('refused-key'), USER)).rejects.toMatchObject(PERMISSION);
  expect(await vaultIds()).toEqual(before);
});

it('imports a key with the right secret after a try with a wrong one', async () => {
  const importKey = createKeyImport();
  const key = newKey('mistyped');
  // Here the secret is the refused value, while the key itself stays the same for the second try.
  await expect(importKey({ ...key, secret: 'refused-key' }, USER)).rejects.toMatchObject(
    PERMISSION,
  );
  const keyId = await importKey(key, USER);
  expect(await vaultIds()).toContain(keyId);
});

it('deletes a refused key at the next try when the first deletion has failed', async () => {
  const before = await vaultIds();
  const importKey = createKeyImport();
  fault = { path: 'key/delete', kind: 'cut', times: 4 };
  await expect(importKey(newKey('refused-key'), USER)).rejects.toMatchObject(PERMISSION);
  // The first try can't clean up, so one extra key remains. The second try is refused as well but
  // must remove it, which brings the vault back to its former keys.
  expect(await vaultIds()).toHaveLength(before.length + 1);
  await expect(importKey(newKey('refused-key'), USER)).rejects.toMatchObject(PERMISSION);
  expect(await vaultIds()).toEqual(before);
});

it('never deletes a key that runs bots, although importing it again fails', async () => {
  const known = { market: 'binance', key: `${USER}-binance`, secret: 'secret', extra: '' };
  const before = await fetchKeysAndBots();
  const running = before.bots.filter(({ key_id }) => key_id === `key-${USER}-binance`);
  // Makes sure that the key does run bots; otherwise the test would prove nothing.
  expect(running).not.toEqual([]);
  fault = { path: 'get_balance', kind: 'cut' };
  await expect(createKeyImport()(known, USER)).rejects.toBeDefined();
  const after = await fetchKeysAndBots();
  // Sorted, because only the set of keys matters here and not its order.
  expect(after.keys.map(({ key_id }) => key_id).sort()).toEqual(
    before.keys.map(({ key_id }) => key_id).sort(),
  );
  expect(after.bots.map(({ stage }) => stage)).toEqual(before.bots.map(({ stage }) => stage));
  // No deletion may even be requested, since an unchanged vault alone wouldn't reveal a failed
  // attempt.
  expect(requestedPaths.filter((path) => path.includes('key/delete'))).toEqual([]);
});

it('marks a key of the vault as expired while importing it again is refused', async () => {
  const known = { market: 'binance', key: `${USER}-binance`, secret: 'secret', extra: '' };
  const isExpired = () =>
    shownKeys().find(({ key_id }) => key_id === `key-${USER}-binance`)?.isExpired;
  const importKey = createKeyImport();
  await importKey(known, USER);
  expect(isExpired()).toBe(false);
  fault = { path: 'get_balance', kind: 'refuse', value: -14 };
  // The first import has already requested the balance. Without the reset, the next such request
  // would not count as number 1, and the fault would never be armed.
  requestedPaths = [];
  await expect(importKey(known, USER)).rejects.toMatchObject(PERMISSION);
  expect(isExpired()).toBe(true);
  fault = undefined;
  await importKey(known, USER);
  expect(isExpired()).toBe(false);
});

it('keeps a key that was imported before, although importing it again on the same page fails', async () => {
  const importKey = createKeyImport();
  const keyId = await importKey(newKey('twice'), USER);
  // Restarts the count, as the first import has used this path already.
  requestedPaths = [];
  fault = { path: 'private/balance', kind: 'lost' };
  await expect(importKey(newKey('twice'), USER)).rejects.toBeDefined();
  expect(await vaultIds()).toContain(keyId);
});

it("removes the user's key from the list although the answer to its deletion was lost", async () => {
  const key = await importShownKey('unwanted');
  fault = { path: 'key/delete', kind: 'lost' };
  expect(await deleteKey(key, USER)).toBe('deleted');
  expect(shownKeys()).not.toContainEqual(key);
});

// `leave` ends the open question in one of two ways. Without `toast`, the test expects that no
// alert is shown: the text is then undefined on both sides.
it.each<{ what: string; leave: () => void; isRefused?: boolean; toast?: string }>([
  { what: 'a notification closes the question', leave: () => removeOpenDialogs() },
  {
    what: 'the vault refuses',
    leave: () => screen.getByText('grid_detail_delete').click(),
    isRefused: true,
    toast: 'Delete failed',
  },
])('keeps a key and never says that it was deleted when $what', async (given) => {
  // The question and the toast are drawn by `OverlayRoot`, so it must be rendered before the
  // deletion starts.
  render(createElement(OverlayRoot), { wrapper: InApp });
  const key = await importShownKey(given.what);
  requestedPaths = [];
  if (given.isRefused) fault = { path: 'key/delete', kind: 'refuse' };
  const deletion = deleteFromList(key, USER);
  // The question must be on the screen before `leave` can close or confirm it.
  await screen.findByText('trade_key_delete_content');
  await act(async () => {
    given.leave();
    // Awaited inside `act`, so that the updates caused by the end of the deletion are rendered
    // before the checks.
    await deletion;
  });
  expect(screen.queryByRole('alert')?.textContent).toBe(given.toast);
  // A closed question must not send a deletion, whereas a confirmed one must send it and still
  // keep the key when the vault refuses.
  expect(requestedPaths.some((path) => path.includes('key/delete'))).toBe(given.isRefused ?? false);
  expect(await vaultIds()).toContain(key.key_id);
  expect(shownKeys()).toContainEqual(key);
});
