import axios from 'axios';
import { defer, firstValueFrom, of } from 'rxjs';
import { afterAll, afterEach, beforeEach, expect, it, vi } from 'vitest';
import { failureOf } from '../__fixtures__/failureOf';
import { startLocalServices } from '../__fixtures__/localServices';
import type { ApiKeyInfo } from '../keys/ApiKeyInfo';
import { acquireKeyResolver } from './KeyResolver';

const DEMO = 'demo@kestrelvane.example';
const HOUR = 3_600_000;

const services = await startLocalServices();
let accountToken: string;
/** Texts that others could read: the lines of the log, and the requested URLs. */
let readable: string[];

const resolver = acquireKeyResolver();

const watch = axios.interceptors.request.use((config) => {
  readable.push(axios.getUri(config));
  return config;
});

beforeEach(async () => {
  readable = [];
  resolver.tradingTokenManager.tokenCacheMap.clear();
  await services.local('reset');
  accountToken = await services.startAppOf(DEMO, {
    log: (_level, _tag, line) => readable.push(line),
  });
});
afterEach(() => {
  resolver.signer.recvTimestamp = 0;
});
afterAll(() => {
  axios.interceptors.request.eject(watch);
  return services.stop();
});

const apiKey = (fields: Partial<ApiKeyInfo> = {}): ApiKeyInfo => ({
  key: 'planted-key',
  secret: 'planted-secret',
  extra: '',
  market: 'kucoin',
  cloudKeyId: '',
  swapCloudKeyId: '',
  ...fields,
});

const keyIds = async () =>
  (await firstValueFrom(resolver.getAllCloudApiKeyInfo())).map(({ key_id }) => key_id);

const balanceByAddress = (keyId: string) =>
  resolver.signer.getSignRequest(
    { market: 'kucoin', keyId },
    'POST',
    '/trades/get_balance',
    '{"exchange": "kucoin"}',
  );

const balanceByPath = (keyId: string) =>
  resolver.signer.getSignRequestV2(
    { market: 'kucoin', keyId },
    'GET',
    `${services.hosts.publicApiHost}/kucoin/spot/private/balance/?symbol=币安 人生`,
  );

it.each([0, HOUR, -HOUR])(
  'uploads a key, signs calls by both schemes and deletes the key, with a clock %i ms off',
  async (offset) => {
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + offset });
    resolver.signer.recvTimestamp = Number.NaN;
    resolver.signer.updateRecvTimestamp();
    await vi.waitFor(() => expect(resolver.signer.recvTimestamp).not.toBeNaN());

    const key = apiKey({ secret: `planted-${'sécret€'.repeat(50)}`, extra: 'planted phrase' });
    const { result, keyId } = await firstValueFrom(resolver.uploadApiKeyInfo(key));
    expect(result).toBe(true);
    expect(await keyIds()).toContain(keyId);

    expect(await firstValueFrom(balanceByAddress(keyId))).toMatchObject({ code: 0 });
    expect(await firstValueFrom(balanceByPath(keyId))).toMatchObject({ code: 0 });
    // The vault returns exactly the uploaded secret, and the second call reused the token.
    const token = resolver.tradingTokenManager.getTokenCache(keyId);
    expect(new TextDecoder().decode(token?.apiSecret || undefined)).toBe(key.secret);
    expect(readable.filter((url) => url.includes('/trade_token/'))).toHaveLength(1);

    expect(await firstValueFrom(resolver.deleteKeyFromCloud(keyId))).toBe(true);
    expect(await firstValueFrom(resolver.deleteKeyFromCloud(keyId))).toBe(true);
    expect(await keyIds()).not.toContain(keyId);

    expect(readable.join()).not.toMatch(/planted/);
    expect(readable.join()).not.toContain(accountToken);
    expect(readable.join()).not.toContain(token?.tradingToken);
  },
);

it('forgets the secret of a key that is corrected or deleted', async () => {
  const { tradingTokenManager } = resolver;
  const upload = (secret: string) =>
    firstValueFrom(resolver.uploadApiKeyInfo(apiKey({ secret, extra: 'planted phrase' })));
  const { keyId } = await upload('wrong');
  const fetchToken = (key: string) =>
    firstValueFrom(tradingTokenManager.requestTradingBotToken(false, 'kucoin', key, keyId));
  await Promise.all(['planted-key', ''].map(fetchToken));
  expect(tradingTokenManager.tokenCacheMap.size).toBe(2);

  await upload('planted-secret');
  expect(tradingTokenManager.tokenCacheMap.size).toBe(0);
  const { apiSecret } = await fetchToken('planted-key');
  expect(new TextDecoder().decode(apiSecret || undefined)).toBe('planted-secret');

  await firstValueFrom(resolver.deleteKeyFromCloud(keyId));
  expect(tradingTokenManager.tokenCacheMap.size).toBe(0);
});

/** One of the keys that the services start with. */
const KEY_ID = 'key-100001-kucoin';

it.each([
  {
    what: 'a wrong secret',
    code: -40103,
    async spoil() {
      await firstValueFrom(balanceByPath(KEY_ID));
      const { tokenCacheMap } = resolver.tradingTokenManager;
      for (const [id, token] of tokenCacheMap) {
        tokenCacheMap.set(id, { ...token, apiSecret: new Uint8Array([1]) });
      }
    },
  },
  {
    what: 'a service out of reach',
    code: 'ECONNRESET',
    spoil: () => services.local('faults', { path: 'balance', kind: 'cut' }),
  },
])('reports $what with a code of its own', async ({ code, spoil }) => {
  await spoil();
  for (const call of [balanceByAddress, balanceByPath]) {
    expect(await failureOf(call(KEY_ID))).toMatchObject({ code });
  }
});

it.each([
  { what: 'the trading token', spoil: () => services.local('expire', { use: 'trading' }) },
  { what: 'the account token', spoil: () => services.local('expire', { use: 'access' }) },
  {
    what: 'the clock of the device',
    async spoil() {
      vi.useFakeTimers({ toFake: ['Date'], now: Date.now() - HOUR });
    },
  },
])('repeats a call after updating $what', async ({ spoil }) => {
  await services.startAppOf(DEMO, {
    getAccessToken: () => of(accountToken),
    requireAccessToken: (refused) =>
      defer(async () => {
        if (refused === accountToken) accountToken = await services.startAppOf(DEMO);
        return accountToken;
      }),
  });
  await firstValueFrom(balanceByAddress(KEY_ID));
  await spoil();
  const [byAddress, byPath] = await Promise.all(
    [balanceByAddress, balanceByPath].map((call) => firstValueFrom(call(KEY_ID))),
  );
  expect([byAddress, byPath]).toMatchObject([{ code: 0 }, { code: 0 }]);
});

it.each([
  { what: 'refused', fault: { kind: 'refuse', value: -99 }, failure: { code: -99 } },
  { what: 'cut off', fault: { kind: 'cut' }, failure: { code: 'ECONNRESET' } },
])('leaves no key in the vault when the upload is $what', async ({ fault, failure }) => {
  const before = await keyIds();
  await services.local('faults', { path: 'key/save', times: 1, ...fault });
  expect(await failureOf(resolver.uploadApiKeyInfo(apiKey()))).toMatchObject(failure);
  expect(await keyIds()).toEqual(before);
  expect(readable.join()).not.toContain('planted');
});

it('uploads no key that it cannot encrypt, and none without a signed-in user', async () => {
  await services.startAppOf(DEMO, { getRSAPublicKey: () => of('no key') });
  const refused = { result: false, keyId: '' };
  expect(await firstValueFrom(resolver.uploadApiKeyInfo(apiKey()))).toEqual(refused);
  await services.startAppOf(DEMO, { getAccessToken: () => of('') });
  expect(await firstValueFrom(resolver.uploadApiKeyInfo(apiKey()))).toEqual(refused);
  expect(await firstValueFrom(resolver.deleteKeyFromCloud(KEY_ID))).toBe(false);
  expect(await keyIds()).toEqual([]);
  expect(readable).toEqual([]);
});
