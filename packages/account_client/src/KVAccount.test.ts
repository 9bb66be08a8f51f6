/*
 * Runs the account client against a local service that gives scripted replies and records the
 * requests. `signedIn()` provides a client holding the tokens "a" and "r"; a test then scripts the
 * replies for its own calls. The tests rely on `service.script()` also starting a new record, so
 * `service.sent[0]` is the first request after the latest script.
 */
import { afterAll, beforeAll, expect, it } from 'vitest';
import {
  done,
  type Reply,
  refused,
  type ScriptedService,
  startScriptedService,
  step,
} from './__fixtures__/scriptedService';
import KVAccount from './index';

/**
 * Expiry times count in seconds, whereas `Date.now()` gives milliseconds.
 */
const inAnHour = Math.round(Date.now() / 1000) + 3600;
const inAMonth = inAnHour + 30 * 86_400;

let service: ScriptedService;
beforeAll(async () => {
  service = await startScriptedService();
});
afterAll(() => service.stop());

/**
 * Never answers a step, so it suits only operations whose scripted reply is already final; a step
 * would leave them waiting.
 */
const noSteps = () => {};

async function signedIn() {
  const client = new KVAccount('kestrelvane_android_1', 'd1', service.host);
  service.script(
    done({
      access_token: { token: 'a', expire_at: inAnHour },
      refresh_token: { token: 'r', expire_at: inAMonth },
    }),
  );
  await client.login({ account: 'a@b.co', lang: 'en' }, noSteps);
  return client;
}

it('signs in with a new key pair each time, and uses the received tokens', async () => {
  const client = await signedIn();
  // Kept now because the second sign-in starts a new record. The key is random, so only its form
  // is checked: 512 hexadecimal digits, or 2,048 bits.
  const [first] = service.sent;
  expect(first).toEqual({
    path: 'account/login_v2',
    body: {
      account: 'a@b.co',
      lang: 'en',
      srp_A: expect.stringMatching(/^[0-9a-f]{512}$/),
      client_id: 'kestrelvane_android_1',
      device_id: 'd1',
      version: '2.0',
    },
  });
  await signedIn();
  expect(service.sent[0]?.body.srp_A).not.toBe(first?.body.srp_A);

  service.script(done({ key: 'k' }));
  await client.bindOTP('a@b.co');
  expect(service.sent[0]).toEqual({
    path: 'otp/bind',
    body: { access_token: 'a', username: 'a@b.co', version: '2.0' },
  });
});

it('keeps the refresh token when a result contains none', async () => {
  const client = await signedIn();
  service.script(done({ access_token: { token: 'a2', expire_at: inAnHour } }));
  await client.unbindOtpDangerously({ action: 'reset_otp', account: 'a', lang: 'en' }, noSteps);
  expect(client.tokenManager.currentAccessToken?.token).toBe('a2');
  expect(client.tokenManager.currentRefreshToken?.token).toBe('r');
});

it.each([
  ['agrees', done({ bye: true }), { bye: true }],
  ['refuses', refused(-1), {}],
  ['breaks down', { status: 502 }, {}],
])('signs out when the service %s', async (_, reply, result) => {
  const client = await signedIn();
  service.script(reply);
  await expect(client.logout()).resolves.toEqual(result);
  await expect(client.getAccessToken()).rejects.toBe('not logged in');
});

it.each<[string, (client: KVAccount) => Promise<unknown>, Reply[]]>([
  ['a wrong code', (client) => client.confirmOTP('1'), [refused(-5203)]],
  [
    'a code that is entered after the token has expired',
    (client) => client.verifyAccount({}, (_step, complete) => complete({ email_code: '1' })),
    [step(['email_code']), refused(-16202)],
  ],
])('sends %s only once', async (_, run, replies) => {
  const client = await signedIn();
  // The two spare replies would let a token refresh and a repeated request succeed. A client that
  // tries again would then resolve, or send more than the one or two requests expected here.
  service.script(...replies, done({ token: 'a2', expire_at: inAnHour }), done({}));
  await expect(run(client)).rejects.toMatchObject({ code: expect.any(Number) });
  expect(service.sent).toHaveLength(replies.length);
});

it('sends nothing for a user who is not signed in', async () => {
  const client = new KVAccount('kestrelvane_android_1', 'd1', service.host);
  service.script(done({}));
  await expect(client.getUserInfo()).rejects.toBe('not logged in');
  await expect(client.logout()).resolves.toEqual({});
  expect(service.sent).toEqual([]);
});

it('deletes the tokens before it sends the sign-out, and keeps those of the next user', async () => {
  const client = await signedIn();
  const storedTokens: Record<string, unknown> = {};
  client.tokenStorate = {
    getToken: () => null,
    setToken(use, token) {
      storedTokens[use] = token;
    },
  };
  // Expired since 1970, so the sign-out has to fetch a new access token first.
  client.tokenManager.currentAccessToken = { use: 'access', token: 'a', expireAt: 0 };
  const requests: unknown[] = [];
  service.script(async ({ path, body }) => {
    // Copies the stored tokens, since the object goes on changing after this request.
    requests.push([path, body.access_token ?? body.refresh_token, { ...storedTokens }]);
    // Plays the next user signing in while the sign-out is still running. The stored entry is then
    // cleared, so that the second copy shows only what the sign-out itself stores.
    client.tokenManager.currentRefreshToken = { use: 'refresh', token: 'next', expireAt: inAMonth };
    storedTokens.refresh = null;
    return { body: { code: 0, data: { done: true, data: { token: 'a2', expire_at: inAnHour } } } };
  });
  await client.logout();
  const noTokens = { access: null, refresh: null };
  // The new token "a2" serves the sign-out request but isn't stored: `access` is still null in the
  // second copy.
  expect(requests).toEqual([
    ['account/refresh_access_token', 'r', noTokens],
    ['account/logout', 'a2', noTokens],
  ]);
  expect(client.tokenManager.currentRefreshToken).toMatchObject({ token: 'next' });
});
