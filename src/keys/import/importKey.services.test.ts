import axios from 'axios';
import { afterAll, afterEach, beforeEach, expect, it, vi } from 'vitest';
import { WebSocket } from 'ws';
import { startServicesThread } from '../../../services/thread';
import { createApiKeyInfo, type KeyFormInfo } from '../form/keyFormInfo';
import { joinKeyTexts } from '../form/keyTexts';

const services = await startServicesThread();
vi.stubGlobal('WebSocket', WebSocket);

// The phone must know its services before the app is loaded.
globalThis.kestrelvaneHost = services.settings;
const { NativeModules } = await import('react-native');
const { AppState } = await import('../../start/AppState');
const { DataProviderConfigure } = await import('../../start/hostServices');
const { allExchanges } = await import('../../markets/exchangeLists');
const { createKeyImport } = await import('./importKey');

const ACCOUNT = 'more@kestrelvane.example';
const USER = '100002';

interface Fault {
  /** Of the call that it hits. */
  path: string;
  /** Which of the calls with this path; the first when absent. */
  turn?: number;
  kind: 'lost' | 'cut' | 'refuse';
  value?: number;
  times?: number;
}

let fault: Fault | undefined;
let asked: string[] = [];

const watch = axios.interceptors.request.use(async (config) => {
  const path = new URL(config.url ?? '').pathname;
  asked.push(path);
  const turns = asked.filter((each) => fault && each.includes(fault.path)).length;
  if (fault && path.includes(fault.path) && turns === (fault.turn ?? 1)) {
    const { turn, ...sent } = fault;
    await services.local('faults', { times: 1, ...sent });
  }
  return config;
});

const session = await services.local('session', { account: ACCOUNT });
for (const name of ['account_token', 'account_info_new']) {
  await NativeModules.ConfigModule.setString(name, session[name]);
}
AppState.init();
DataProviderConfigure();
await vi.waitFor(() => expect(AppState.store.getState().accountInfo.userId).toBe(USER));

beforeEach(() => {
  fault = undefined;
  asked = [];
});
afterEach(() => fetch(`${services.address}/local/faults`, { method: 'DELETE' }));
afterAll(() => {
  axios.interceptors.request.eject(watch);
  vi.unstubAllGlobals();
  return services.stop();
});

/** What the vault and the exchange hold, whatever the app believes. */
const held = async () => {
  const answer = await fetch(`${services.address}/local/orders?account=${ACCOUNT}`);
  return answer.json() as Promise<{
    keys: { key_id: string }[];
    bots: { key_id: string; stage: string }[];
  }>;
};
const vaultIds = async () => (await held()).keys.map(({ key_id }) => key_id);

const newKey = (key: string) => ({ market: 'okex', key, secret: 'secret', extra: 'phrase' });

const PERMISSION = { code: -14 };

it.each<{ what: string; fault: Fault; failure?: object }>([
  {
    what: 'the first look into the vault is lost',
    fault: { path: 'key/get_all', kind: 'lost' },
    failure: {},
  },
  {
    what: 'the answer to the upload is lost, and it goes out again',
    fault: { path: 'key/save', kind: 'lost' },
  },
  {
    what: 'the trading token is lost, and fetched anew',
    fault: { path: 'trade_token', kind: 'lost' },
  },
  { what: 'the balance is lost', fault: { path: 'private/balance', kind: 'lost' }, failure: {} },
  {
    what: 'the new list of keys is lost',
    fault: { path: 'key/get_all', turn: 2, kind: 'lost' },
    failure: {},
  },
  { what: 'the probe of a key is lost', fault: { path: 'private/order', kind: 'lost' } },
  {
    what: 'the exchange refuses the key at first',
    fault: { path: 'private/balance', kind: 'refuse', value: -14 },
    failure: PERMISSION,
  },
])('$what: the next try ends with one key', async ({ what, fault: hit, failure }) => {
  const before = await vaultIds();
  const importKey = createKeyImport();
  fault = hit;
  const first = importKey(newKey(what), USER);
  if (failure) {
    await expect(first).rejects.toMatchObject(failure);
    expect(await vaultIds()).toEqual(before);
  } else {
    await first;
  }
  const keyId = await importKey(newKey(what), USER);
  expect(await vaultIds()).toEqual([...before, keyId]);
  const { keyInfoList } = AppState.store.getState();
  expect(keyInfoList.keyInfos.map(({ key_id }) => key_id)).toContain(keyId);
});

it('imports a key of every exchange that is offered, with the fields that its page has', async () => {
  const refused: string[] = [];
  // The operator's own exchange needs no key.
  for (const market of allExchanges.filter((exchange) => exchange !== 'quilmo.v2')) {
    const info: KeyFormInfo = createApiKeyInfo(market);
    for (const field of Object.keys(info) as (keyof KeyFormInfo)[]) info[field] = `my-${field}`;
    await createKeyImport()(joinKeyTexts(market, [info]), USER).catch((error) =>
      refused.push(`${market}: ${JSON.stringify(error)}`),
    );
  }
  expect(refused).toEqual([]);
}, 60_000);

it('takes a refused key out of the vault, also when that answer is lost', async () => {
  const before = await vaultIds();
  fault = { path: 'key/delete', kind: 'lost' };
  await expect(createKeyImport()(newKey('refused-key'), USER)).rejects.toMatchObject(PERMISSION);
  expect(await vaultIds()).toEqual(before);
});

it('signs with the right secret after a wrong one', async () => {
  const importKey = createKeyImport();
  const key = newKey('mistyped');
  await expect(importKey({ ...key, secret: 'refused-key' }, USER)).rejects.toMatchObject(
    PERMISSION,
  );
  const keyId = await importKey(key, USER);
  expect(await vaultIds()).toContain(keyId);
});

it('takes back at the next try what could not be taken back before', async () => {
  const before = await vaultIds();
  const importKey = createKeyImport();
  fault = { path: 'key/delete', kind: 'cut', times: 4 };
  await expect(importKey(newKey('refused-key'), USER)).rejects.toMatchObject(PERMISSION);
  expect(await vaultIds()).toHaveLength(before.length + 1);
  await expect(importKey(newKey('refused-key'), USER)).rejects.toMatchObject(PERMISSION);
  expect(await vaultIds()).toEqual(before);
}, 20_000);

it('leaves a key alone that bots run with, although it comes again and fails', async () => {
  const known = { market: 'binance', key: `${USER}-binance`, secret: 'secret', extra: '' };
  const before = await held();
  const running = before.bots.filter(({ key_id }) => key_id === `key-${USER}-binance`);
  expect(running).not.toEqual([]);
  fault = { path: 'get_balance', kind: 'cut' };
  await expect(createKeyImport()(known, USER)).rejects.toBeDefined();
  const after = await held();
  expect(after.keys.map(({ key_id }) => key_id).sort()).toEqual(
    before.keys.map(({ key_id }) => key_id).sort(),
  );
  expect(after.bots.map(({ stage }) => stage)).toEqual(before.bots.map(({ stage }) => stage));
  expect(asked.filter((path) => path.includes('key/delete'))).toEqual([]);
});
