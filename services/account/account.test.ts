/*
 * Tests the account service from outside, by the requests that a client sends and the codes it
 * gets back. The services run once for the whole file, in this process, and the client gets their
 * public key before the first test. A reset before each test removes accounts, bindings and
 * passwords that an earlier one changed. Most tests take an operation through `run`; those that
 * send something wrong, late or twice use `begin` and `next` to stop between the steps.
 */
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { commonParameters } from '../__fixtures__/commonParameters';
import { fetchHostSettings } from '../__fixtures__/fetchHostSettings';
import { type RunningServices, startServices } from '../index';
import { createTestClient } from './__fixtures__/testClient';

const demo = 'demo@kestrelvane.example';
const password = 'kestrel-demo';

let services: RunningServices;
let client: ReturnType<typeof createTestClient>;

beforeAll(async () => {
  services = await startServices({ port: 0, quiet: true });
  const { accountPublicKey } = await fetchHostSettings(services.address);
  client = createTestClient(services.address, accountPublicKey);
});
beforeEach(() => client.post('/local/reset', {}));
afterAll(() => services.close());

/** Sets the clock forward, for the services too: they run in this process. */
const advanceClock = (milliseconds: number) =>
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + milliseconds });

const signIn = (account = demo, secret = password) =>
  client.run('/account/login_v2', { account }, secret);

/**
 * Each call signs in anew, so two calls for one account stand for two devices. The names of the
 * result are those of the service's fields, so that it can be sent as it is. If the sign-in is
 * refused there is no result, and this throws.
 */
async function tokensOf(account = demo) {
  const { access_token, refresh_token } = (await signIn(account)).result;
  return { access_token: access_token.token, refresh_token: refresh_token.token };
}

/**
 * Also tells whether an access token still works: the answer has code 0 if it does, and -16202 if
 * it was expired or revoked.
 */
const keysOf = (token: string) =>
  client.call('GET', `/strategy/v1.8/key/get_all?${commonParameters}`, { Authorization: token });

it.each([
  ['email', 'new@kestrelvane.example', 'email_code'],
  ['phone_number', '+886912345678', 'sms_code'],
])(
  'signs up by %s, gets a key to trade with, and signs in with the new password',
  async (type, account, code) => {
    const signUp = { account, account_type: type };
    // The password has a letter outside ASCII, so signing up and signing in must derive the same
    // SRP key from such text, too.
    const { required, result } = await client.run('/account/register_v2', signUp, 'n3w pässword');
    expect(required).toEqual([['verify_captcha'], [code], ['password_secret']]);
    expect(await keysOf(result.access_token.token)).toMatchObject({
      data: [{ exchange: 'quilmo.v2' }],
    });

    // A second sign-up for the same account must fail without touching its password. That is why
    // the other password is tried next, and then the first one again.
    expect(await client.run('/account/register_v2', signUp, 'another one')).toMatchObject({
      code: -2003,
    });
    expect(await signIn(account, 'another one')).toMatchObject({ code: -8209 });
    const again = await signIn(account, 'n3w pässword');
    expect(again.required).toEqual([['verify_captcha', 'verify_password'], [code]]);
    expect(
      await client.run('/account/user_info', { access_token: again.result.access_token.token }),
    ).toMatchObject({ result: { accounts: [{ account, account_type: type }], nickname: '' } });
  },
);

// The second column changes the opening request, the third the answer to the first step. The wrong
// proof has 64 hex characters, as long as a real SHA-256 proof, so it's refused for its value and
// not for its length.
it.each([
  ['an unknown account', { account: 'nobody@kestrelvane.example' }, {}, -1203],
  ['an SRP public key that would match every password', { srp_A: '0'.repeat(512) }, {}, -400],
  ['a captcha that was not passed', {}, { captcha_response: { challenge: '1' } }, -1101],
  ['a wrong proof', {}, { client_M: 'ab'.repeat(32) }, -8209],
])('refuses to sign in with %s', async (_what, fields, changes, code) => {
  const operation = await client.begin('/account/login_v2', { account: demo, ...fields }, password);
  // When the opening request is refused, there is no step to answer, and its own answer is the one
  // to check.
  const answer = operation.first.code === 0 ? await operation.next(changes) : operation.first;
  expect(answer).toMatchObject({ code });
});

it('accepts another try after a wrong code, and answers a repeated request in the same way', async () => {
  const operation = await client.begin('/account/login_v2', { account: demo }, password);
  // Passes the captcha and the password, so that the emailed code is the only thing left to
  // answer.
  await operation.next();
  expect(await operation.next({ email_code: '000000' })).toMatchObject({ code: -4209 });
  const done = await operation.next();
  expect(done.data.data.access_token.token).toBeTruthy();
  // `repeat` sends the last request unchanged, like a client that never got the response. The
  // finished operation answers one such repeat; the second one finds the session gone.
  expect(await operation.repeat()).toEqual(done);
  expect((await operation.repeat()).message).toMatch(/^session not existed/);
});

it('ends an operation after too many wrong codes', async () => {
  const operation = await client.begin('/account/login_v2', { account: demo }, password);
  await operation.next();
  const wrong = { email_code: '000000' };
  // Sends four wrong codes, with `tries` from 1 to 4. The fifth, below, ends the session, and
  // after that even the right code comes too late.
  for (let tries = 1; tries < 5; tries += 1) await operation.next(wrong);
  expect((await operation.next(wrong)).message).toMatch(/^session not existed/);
  expect((await operation.next()).message).toMatch(/^session not existed/);
});

it('sends another code after a pause, also by call, and accepts each only with its id', async () => {
  const account = '+886912345678';
  await client.run('/account/register_v2', { account, account_type: 'phone_number' }, password);
  const operation = await client.begin('/account/login_v2', { account }, password);
  await operation.next();
  // Authorized by the token that came with the current step, not by an access token: the user
  // isn't signed in yet.
  const sendAgain = () =>
    client.post(
      '/account/account/send_verification_code',
      { action: 'login', language: 'en', code_types: ['voice'] },
      { Authorization: operation.token() },
    );
  // No time has passed since the first code was sent, so another is refused. A minute later the
  // same request succeeds.
  expect(await sendAgain()).toMatchObject({ code: -4 });

  advanceClock(60_000);
  const { voice_code_id } = (await sendAgain()).data;
  const { code: voice_code } = (await client.call('GET', '/local/codes')).at(-1);
  // The spoken code goes out under the name and id of the text message here, and must not pass for
  // it.
  expect(await operation.next({ sms_code: voice_code })).toMatchObject({ code: -4209 });
  const spoken = { voice_code, voice_code_id };
  // Shifts add up, since each starts from the time already shifted. Eleven minutes make the spoken
  // code too old; taking them back makes the same code valid again, which shows that only its age
  // was wrong.
  advanceClock(11 * 60_000);
  expect(await operation.next(spoken)).toMatchObject({ code: -4210 });
  advanceClock(-11 * 60_000);
  expect(await operation.next(spoken)).toMatchObject({ code: 0, data: { done: true } });
});

it('renews tokens, and revokes only those of the device that signs out', async () => {
  const tokens = await tokensOf();
  const otherDevice = await tokensOf();
  // Names no token, only the kind, so the refresh tokens stay valid and can be used below.
  await client.post('/local/expire', { use: 'access' });
  expect(await keysOf(tokens.access_token)).toMatchObject({ code: -16202 });

  const renewed = await client.run('/account/refresh_refresh_token', tokens);
  const refresh_token = renewed.result.token;
  // A client whose response was lost still has only the old refresh token. So that token works
  // until the new one is used.
  expect(await client.run('/account/refresh_access_token', tokens)).toMatchObject({ code: 0 });
  // The first use of the new refresh token is what ends the old one, so this has to stand between
  // the two requests with the old token.
  const { result } = await client.run('/account/refresh_access_token', { refresh_token });
  expect(await client.run('/account/refresh_access_token', tokens)).toMatchObject({ code: -16202 });
  expect(await keysOf(result.token)).toMatchObject({ code: 0 });

  await client.run('/account/logout', { access_token: result.token });
  expect(await keysOf(result.token)).toMatchObject({ code: -16202 });
  // Signing out named only the access token, yet the refresh token of the same device must be gone
  // with it.
  expect(await client.run('/account/refresh_access_token', { refresh_token })).toMatchObject({
    code: -16202,
  });
  // Checked with the refresh token, because the access tokens were expired above.
  expect(await client.run('/account/refresh_access_token', otherDevice)).toMatchObject({ code: 0 });
});

it('resets a forgotten password, which signs the user out everywhere', async () => {
  // Taken before the reset, to see afterwards that a token from an earlier sign-in no longer
  // works.
  const { access_token } = await tokensOf();
  const { required } = await client.run(
    '/account/forget_password_v2',
    { account: demo },
    'new secret',
  );
  // The old password is never asked for: the emailed code stands in for it, and the new secret
  // follows as a step of its own.
  expect(required).toEqual([['email_code'], ['password_secret']]);
  expect(await keysOf(access_token)).toMatchObject({ code: -16202 });
  expect(await signIn()).toMatchObject({ code: -8209 });
  expect(await signIn(demo, 'new secret')).toMatchObject({ code: 0 });
});

it('asks for authenticator codes while a confirmed authenticator is bound', async () => {
  const { access_token } = await tokensOf();
  // Gives only the result's code. Without `otp_code` the field is left out of the request, as for
  // `bind`.
  const otp = async (path: string, otp_code?: string) =>
    (await client.run(`/otp/${path}`, { access_token, username: demo, otp_code })).code;
  // Reads the code that the user's authenticator would show now. It's fetched anew for each use,
  // as such codes change with time.
  const shown = async () =>
    (await client.call('GET', `/local/otp?account=${encodeURIComponent(demo)}`)).code;
  // Signs in completely and keeps what the last step required, which is where the emailed code and
  // the authenticator's code take each other's place.
  const lastStep = async () => (await signIn()).required.at(-1);

  await otp('bind');
  // Binding alone changes nothing yet. If it did, a user who never finished the setup could no
  // longer sign in.
  expect(await lastStep()).toEqual(['email_code']);
  expect(await otp('confirm', 'wrong')).toBe(-29203);
  expect(await otp('confirm', await shown())).toBe(0);
  expect(await lastStep()).toEqual(['verify_otp']);

  const operation = await client.begin('/account/login_v2', { account: demo }, password);
  await operation.next();
  expect(await operation.next({ otp_code: 'wrong' })).toMatchObject({ code: -5203 });
  expect(await otp('unbind', 'wrong')).toBe(-30203);
  expect(await otp('unbind', await shown())).toBe(0);
  expect(await lastStep()).toEqual(['email_code']);
});

it('removes a lost authenticator after a review, at most once in three days', async () => {
  const { access_token } = await tokensOf();
  await client.run('/otp/bind', { access_token, username: demo });
  const fields = { action: 'reset_otp', account: demo };
  // The service gets the answers as one field of JSON text, so they are turned into a string here.
  // Empty answers are enough for the request to be accepted.
  const questions = JSON.stringify(
    ['account', 'registrationtime', 'nickname', 'exchange'].map((question) => ({
      question,
      answer: '',
    })),
  );
  const state = async () => (await client.run('/otp/query', { access_token })).result.type;

  const operation = await client.begin('/account/request_reset_otp', fields, password);
  expect(operation.first.data.require).toEqual(['verify_password', 'email_code']);
  // Leave out the code's id, as the app's page for removing a lost authenticator does.
  const answer = await operation.next({ questions, email_code_id: undefined });
  expect(answer).toMatchObject({ code: 0, data: { done: true } });
  // Accepting the request doesn't remove the authenticator at once: it's still bound until the
  // review ends.
  expect(await state()).toBe('not_confirmed');
  advanceClock(60_000);
  // Asks repeatedly, since the removal may not show in the very first answer after the clock has
  // moved.
  await vi.waitFor(async () => expect(await state()).toBe('not_bound'));

  // Only opens the operation, because the limit is already checked there.
  const again = () => client.begin('/account/request_reset_otp', fields, password);
  expect((await again()).first).toMatchObject({ code: -46210 });
  // Together with the minute above, this is three days and one minute after the first request,
  // just past the limit.
  advanceClock(3 * 86_400_000);
  expect((await again()).first).toMatchObject({ code: 0 });
});

it('binds a phone number, signs in with it alone, and closes the account', async () => {
  const { access_token } = await tokensOf();
  const account = '+886912345678';
  const bind = () => client.begin('/account/account_bind', { access_token, account });
  const operation = await bind();
  // `toEqual` also makes sure that the refusal carries no other fields. Its message tells which of
  // the codes was wrong.
  expect(await operation.next({ sms_code: '000000' })).toEqual({
    code: -4212,
    message: expect.stringContaining('type=sms'),
  });
  expect(await operation.next()).toMatchObject({ code: 0 });
  // The number is taken now, so binding it is refused before any code is asked for.
  expect((await bind()).first).toMatchObject({ code: -13100 });

  const unbound = await client.run('/account/account_unbind', { access_token, account: demo });
  // The code goes to the phone, the contact that stays, and not to the email address being
  // removed.
  expect(unbound.required).toEqual([['sms_code']]);
  expect(await signIn()).toMatchObject({ code: -1203 });
  // The same password works with the number, as it belongs to the user and not to one contact.
  expect((await signIn(account)).required.at(-1)).toEqual(['sms_code']);

  // Leave out `client_id`: the service asks only such requests for a verification code.
  const closing = { access_token, client_id: undefined };
  expect((await client.run('/account/close_user', closing)).required).toEqual([['verify_code']]);
  expect(await signIn(account)).toMatchObject({ code: -1203 });
});

it('binds a phone number only once, even if two users type its codes at the same time', async () => {
  const account = '+886912345678';
  const [first, second] = [await tokensOf(), await tokensOf('more@kestrelvane.example')];
  const slow = await client.begin('/account/account_bind', { ...first, account });
  // Read before the second user begins. Later, the last codes in the list are that user's, and
  // `next` would pick them for the first user as well.
  const codes: { id: string; code: string }[] = await client.call('GET', '/local/codes');
  const fast = await client.begin('/account/account_bind', { ...second, account });
  expect(await fast.next()).toMatchObject({ code: 0 });
  // Finds a code by the id that the slow user's first answer named, whatever else is in the list.
  const codeOf = (name: string) =>
    codes.find(({ id }) => id === slow.first.data.data[`${name}_id`])?.code;
  const ownCodes = { email_code: codeOf('email_code'), sms_code: codeOf('sms_code') };
  // With its own, correct codes, this request can fail only because the number went to the other
  // user in the meantime. So the service has to check that again at the end, not just at the
  // start.
  expect(await slow.next(ownCodes)).toMatchObject({ code: -30207 });
});

it('serves an uploaded profile picture', async () => {
  const { access_token } = await tokensOf();
  const { data: target } = await client.post(
    `/account/user/head_url?${commonParameters}`,
    { content_type: 'image/jpeg' },
    { Authorization: access_token },
  );
  const bytes = Uint8Array.of(0xff, 0xd8, 0xff, 0xe0, 13, 10, 13, 10, 0, 0xc3, 0xa9);
  // Form fields are sent in the order in which they were appended, with the file last. `fetch`
  // sets the content type itself, as that includes the boundary between the parts.
  const upload = async (names: string[]) => {
    const form = new FormData();
    for (const name of names) form.append(name, target.post.fields[name]);
    form.append('file', new File([bytes], target.filename, { type: 'image/jpeg' }));
    return (await fetch(target.post.url, { method: 'POST', body: form })).status;
  };
  const commit = () =>
    client.post(
      `/account/user/update_head?${commonParameters}`,
      { filename: target.filename },
      { Authorization: `Bearer ${access_token}` },
    );
  const names = Object.keys(target.post.fields);

  // The same fields in reverse order must store nothing, which the refused commit shows. The
  // upload in the given order then succeeds with the same target.
  await upload(names.toReversed());
  expect(await commit()).toMatchObject({ code: -400 });
  expect(await upload(names)).toBe(204);
  expect(await commit()).toMatchObject({ code: 0 });
  const { head_path } = (await client.run('/account/user_info', { access_token })).result;
  const shown = await fetch(`${services.address}/avatars/${head_path}`);
  // Compares the bytes, not text: 0xff never occurs in UTF-8, so a service that read the picture
  // as text on the way would change it.
  expect(new Uint8Array(await shown.arrayBuffer())).toEqual(bytes);
});
