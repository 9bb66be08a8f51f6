/*
 * Tests the running services from outside, over HTTP and WebSocket, as a client would. One
 * instance serves all tests, and its state is reset before each of them. The helpers follow a
 * client's path: sign in for an account token, exchange it for a trading token and secret, and
 * sign calls with that secret. Paths under `/local` control the services themselves, for example
 * to cause faults or expire tokens.
 */
import { constants, createDecipheriv, createHmac, publicEncrypt } from 'node:crypto';
import { get } from 'node:http';
import { text } from 'node:stream/consumers';
import { afterAll, beforeAll, beforeEach, expect, it } from 'vitest';
import { WebSocket } from 'ws';
import { commonParameters } from './__fixtures__/commonParameters';
import { fetchHostSettings } from './__fixtures__/fetchHostSettings';
import { type RunningServices, startServices } from './index';

/**
 * AES-256 needs exactly 32 bytes, which these 32 ASCII characters give.
 */
const aesKey = 'ABCDEFGHabcdefhijkmnprstwxyz2345';

let services: RunningServices;
let host: string;
let uploadKey: string;

// Port 0 lets the system choose a free port, so the address is known only after the start.
beforeAll(async () => {
  services = await startServices({ port: 0, quiet: true });
  host = `127.0.0.1:${services.port}`;
  uploadKey = (await fetchHostSettings(services.address)).uploadPublicKey;
});
beforeEach(() => post('/local/reset', {}));
afterAll(() => services.close());

/**
 * Returns the parsed body and ignores the HTTP status, so tests recognise a refusal by its `code`.
 */
async function call(method: string, path: string, headers = {}, body?: string) {
  const answer = await fetch(`http://${host}${path}`, {
    method,
    headers: { 'Content-Type': 'application/json', ...headers },
    ...(body === undefined ? {} : { body }),
  });
  return answer.json();
}

const post = (path: string, body: unknown, headers = {}) =>
  call('POST', path, headers, JSON.stringify(body));

/**
 * `account_token` is itself JSON text inside the JSON answer, hence the second parse.
 */
async function signIn(account = 'demo@kestrelvane.example'): Promise<string> {
  const session = await post('/local/session', { account });
  return JSON.parse(session.account_token).access.token;
}

const encrypt = (text: string): string =>
  publicEncrypt(
    { key: uploadKey, padding: constants.RSA_PKCS1_PADDING },
    Buffer.from(text),
  ).toString('base64');

/**
 * Sends the AES key encrypted with the services' public key and gets the key's secret back
 * encrypted with that AES key. The first 16 characters of the AES key serve as the initialization
 * vector.
 */
async function tradingToken(accountToken: string, keyId: string) {
  const { data } = await post(
    `/apis/eapi/v1/trade_token/?${commonParameters}`,
    { key_ids: [keyId], secret: encrypt(aesKey) },
    { Authorization: `Bearer ${accountToken}` },
  );
  const { api_secret, token } = data[keyId];
  const decipher = createDecipheriv('aes-256-cbc', aesKey, aesKey.slice(0, 16));
  const secret = decipher.update(api_secret, 'base64', 'utf8') + decipher.final('utf8');
  return { token, secret };
}

/**
 * The timestamp is part of the signed text, so the header must carry the very same value.
 */
function signed(secret: string, text: string) {
  const Timestamp = String(Date.now());
  const Signature = createHmac('sha256', secret)
    .update(text + Timestamp)
    .digest('base64');
  return { Timestamp, Signature };
}

it.each([
  [
    'a missing device parameter',
    `/config/fiatmap.json?${commonParameters.replace('brand=B&', '')}`,
    -400,
  ],
  ['an unknown path', `/config/nothing.json?${commonParameters}`, -404],
  ['a call without its account token', `/strategy/v1.8/key/get_all?${commonParameters}`, -16202],
])('refuses %s', async (_what, path, code) => {
  expect(await call('GET', path)).toMatchObject({ code });
});

it('stores an uploaded key, accepts its signed calls, and refuses changed ones', async () => {
  const account = await signIn();
  // The text is encrypted in two pieces, cut in the middle of the secret. Joined again they read
  // `my-key|||my-secret|||é`, so the secret is right only if the pieces are joined before the
  // fields are split.
  const saved = await post(
    `/strategy/v1.8/key/save?${commonParameters}`,
    {
      exchange: 'kucoin',
      alias: '',
      secret: [encrypt('my-key|||my-'), encrypt('secret|||é')].join('|||'),
    },
    { Authorization: account },
  );
  const { token, secret } = await tradingToken(account, saved.data.key_id);
  expect(secret).toBe('my-secret');

  const path = `/apis/eapi/v1/kucoin/spot/private/balance/?${commonParameters}`;
  // For this path the signed text has the host but no scheme: `GET//` and then host, path and
  // query.
  const byPath = { Authorization: `Bearer ${token}`, ...signed(secret, `GET//${host}${path}`) };
  expect(await call('GET', path, byPath)).toMatchObject({ code: 0 });
  expect(await call('GET', path.replace('brand=B', 'brand=C'), byPath)).toMatchObject({
    code: -40103,
  });

  // This path signs the full address with `http:` and also the body.
  const rpc = `/api/trades/get_balance?${commonParameters}`;
  const body = '{"exchange": "kucoin"}';
  const byAddress = {
    Authorization: account,
    'Trade-Token': token,
    ...signed(secret, `POSThttp://${host}${rpc}${body}`),
  };
  expect(await call('POST', rpc, byAddress, body)).toMatchObject({ code: 0 });
  // Without the space the JSON means the same, but its bytes differ: the signature covers the body
  // as sent.
  expect(await call('POST', rpc, byAddress, body.replace(' ', ''))).toMatchObject({ code: -40103 });

  // The headers that were accepted above now fail with a code for expiry, not for a wrong
  // signature.
  await post('/local/expire', { use: 'trading' });
  expect(await call('GET', path, byPath)).toMatchObject({ code: -40102 });
});

it('pushes to the sockets of one user only', async () => {
  const open = async (account: string) => {
    const socket = new WebSocket(`ws://${host}/account-stream/user?tk=${await signIn(account)}`);
    const events: string[] = [];
    socket.on('message', (frame) => events.push(frame.toString()));
    await new Promise((resolve) => socket.once('open', resolve));
    return { socket, events };
  };
  const demo = await open('demo@kestrelvane.example');
  const more = await open('more@kestrelvane.example');
  const data = { kv_order_id: 'b1' };
  // Start listening before the push, or the message could arrive unnoticed.
  const pushed = new Promise((resolve) => demo.socket.once('message', resolve));
  await post('/local/push', { account: 'demo@kestrelvane.example', channel: 'kv_order', data });
  await pushed;
  expect(demo.events.map((frame) => JSON.parse(frame))).toEqual([{ channel: 'kv_order', data }]);

  // Frames arrive in order before the close, so once this socket has closed, anything sent to it
  // earlier would be in `events`.
  const cut = new Promise((resolve) => more.socket.once('close', resolve));
  await post('/local/sockets/cut', { path: '/user' });
  await cut;
  expect(more.events).toEqual([]);
});

it('executes a call whose response is lost, and answers again after that fault', async () => {
  const headers = { Authorization: await signIn('more@kestrelvane.example') };
  const pair = { exchange: 'binance', base: 'BTC', quote: 'USDT' };
  await post('/local/faults', { path: '/collect/add', kind: 'lost', times: 1 });
  const add = () => post(`/strategy/v1.8/user/collect/add?${commonParameters}`, pair, headers);
  // The connection fails although the pair is stored, which the list below shows. This user has no
  // seeded favourites, so the list holds just that pair.
  await expect(add()).rejects.toThrow();
  expect(
    await call('POST', `/strategy/v1.8/user/collect/list?${commonParameters}`, headers),
  ).toEqual({
    code: 0,
    data: [pair],
  });
  // The fault applied once, so this call gets its answer, even though the pair is already stored.
  expect(await add()).toEqual({ code: 0 });
});

it('serves no file outside the app folder', async () => {
  // Send the address with `get`: `fetch` would remove the ".." from it.
  const path = 'http://app/../../../package.json';
  const answer = new Promise<string>((resolve) => {
    get({ port: services.port, path }, (response) => resolve(text(response)));
  });
  expect(JSON.parse(await answer)).toMatchObject({ code: -404 });
});

// Starts a second instance on the port of the running one. In the pattern, `.` matches no line
// break, so "busy" must be on the first line.
it('says in one line that its port is busy', async () => {
  await expect(startServices({ port: services.port, quiet: true })).rejects.toThrow(
    /^Port .* busy/,
  );
});
