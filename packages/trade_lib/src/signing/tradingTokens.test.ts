import { createCipheriv } from 'node:crypto';
import { firstValueFrom, of } from 'rxjs';
import { beforeEach, expect, it } from 'vitest';
import { loadRsaKey } from '../../../../services/core/rsa';
import { installHostServices } from '../__fixtures__/hostServices';
import { recordRequests } from '../__fixtures__/recordRequests';
import { ClientTradingTokenManager } from './ClientTradingTokenManager';

const uploadKey = loadRsaKey('upload');
const NOW = 1_800_000_000_000;

let requests: ReturnType<typeof recordRequests>;
/**
 * Creates the `data` of the service's next response. `encrypt` encrypts an API secret as the real
 * service does.
 */
let answer: (encrypt: (secret: string) => string) => unknown;
let accountToken: string;
let manager: ClientTradingTokenManager;

beforeEach(() => {
  accountToken = 'account-1';
  manager = new ClientTradingTokenManager(() => NOW);
  installHostServices({
    getAccessToken: () => of(accountToken),
    getRSAPublicKey: () => of(uploadKey.publicKey),
    getApiKeyId: (apiKey) => of(apiKey && `id-of-${apiKey}`),
  });
  requests = recordRequests(({ body }) => {
    const { secret } = body as { secret: string };
    const aesKey = Buffer.from(uploadKey.decrypt(secret) ?? '');
    const encrypt = (secret: string) => {
      const cipher = createCipheriv('aes-256-cbc', aesKey, aesKey.subarray(0, 16));
      return cipher.update(secret, 'utf8', 'base64') + cipher.final('base64');
    };
    return { code: 0, data: answer(encrypt) };
  });
});

const tokenOf = (keyId: string, swap = false, apiKey = '') =>
  firstValueFrom(manager.requestTradingBotToken(swap, 'okex', apiKey, keyId));

const bytes = (text: string) => new Uint8Array(Buffer.from(text));

it.each([
  {
    form: 'one entry for both accounts',
    data: (encrypt: (secret: string) => string) => ({
      k1: { api_secret: encrypt('s'), token: 't', expire_at: 5 },
    }),
    token: { apiSecret: bytes('s'), tradingToken: 't', swapApiSecret: bytes('s'), swapToken: 't' },
  },
  {
    form: 'an entry for each account',
    data: (encrypt: (secret: string) => string) => ({
      spot: { api_secret: encrypt('s'), token: 't', expire_at: 5 },
      swap: { api_secret: encrypt('w'), token: 'u' },
    }),
    token: { apiSecret: bytes('s'), tradingToken: 't', swapApiSecret: bytes('w'), swapToken: 'u' },
  },
  {
    form: 'a swap account without a secret',
    data: (encrypt: (secret: string) => string) => ({
      spot: { api_secret: encrypt('s'), token: 't', expire_at: 5 },
      swap: { token: 'u' },
    }),
    token: { apiSecret: bytes('s'), tradingToken: 't', swapApiSecret: '', swapToken: 'u' },
  },
  {
    form: 'no spot account',
    data: () => ({ swap: { token: 'u' } }),
    token: { apiSecret: '', tradingToken: '', swapApiSecret: '', swapToken: '', tokenExpire: 0 },
  },
])('reads $form', async ({ data, token }) => {
  answer = data;
  const common = { apiKeyId: 'k1', awsToken: 'account-1' };
  expect(await tokenOf('k1')).toEqual({ tokenExpire: 5, ...common, ...token });
});

it.each([
  { what: 'reuses a token valid for 180 s', left: 180_000, fetched: 1 },
  { what: 'renews a token that expires earlier', left: 179_999, fetched: 2 },
  {
    what: 'renews a token without swap account',
    left: 900_000,
    swap: true,
    fetched: 2,
  },
])('$what', async ({ left, swap, fetched }) => {
  answer = (encrypt) => ({ spot: { api_secret: encrypt('s'), token: 't', expire_at: NOW + left } });
  await tokenOf('k1');
  accountToken = 'account-2';
  expect(await tokenOf('k1', swap)).toMatchObject({ tradingToken: 't', awsToken: 'account-2' });
  expect(requests).toHaveLength(fetched);
});

it('deletes the secrets of a user when another one signs in, and never stores late responses', async () => {
  answer = (encrypt) => ({
    spot: { api_secret: encrypt('s'), token: 't', expire_at: NOW + 900_000 },
  });
  manager.setUser('1');
  await tokenOf('k1');
  manager.setUser('1');
  expect(manager.getTokenCache('k1')).toBeDefined();

  const late = tokenOf('k2');
  manager.setUser('2');
  expect((await late).tradingToken).toBe('t');
  expect(manager.tokenCacheMap.size).toBe(0);
});

it('never stores a late response with the former secret of a key', async () => {
  answer = (encrypt) => ({
    spot: { api_secret: encrypt('s'), token: 't', expire_at: NOW + 900_000 },
  });
  const late = tokenOf('k1');
  manager.forgetKey('k1');
  await late;
  expect(manager.tokenCacheMap.size).toBe(0);
});

it('sends no request without a key or a signed-in user', async () => {
  expect(() => tokenOf('')).toThrow(expect.objectContaining({ message: 'Invalid param' }));
  accountToken = '';
  const refused = { code: -1, message: 'unknown_error_message', data: 'invalid_param' };
  await expect(tokenOf('k1')).rejects.toEqual(refused);
  expect(requests).toEqual([]);
});
