/*
 * Runs `apiRequest` against a local HTTP server whose replies each test scripts in order, then
 * checks the bodies that arrived, the steps that the handler got, and the result or error. The
 * tests share one server, and `script` also empties its list of received requests, so it comes
 * before `run`. The server repeats its last reply, so a surplus request shows up in the count
 * instead of going unanswered.
 */
import axios from 'axios';
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { loadRsaKey } from '../../../../services/core/rsa';
import {
  done,
  type Reply,
  refused,
  type ScriptedService,
  startScriptedService,
  step,
} from '../__fixtures__/scriptedService';
import type { SessionHandler } from '../AccountStep';
import { createClientEphemeral, createProof, createVerifier } from '../password/srp';
import { apiRequest } from './apiRequest';

/**
 * The user id and salt here must equal those in `credentials`, from which the tests calculate the
 * expected proof and verifier.
 */
const account = { user_id: '7', salt: 'ab12' };
const credentials = { userId: '7', salt: 'ab12', password: 'secret-word' };

let service: ScriptedService;
let serviceKey: ReturnType<typeof loadRsaKey>;
beforeAll(async () => {
  service = await startScriptedService();
  // The 4096-bit key of the simulated service takes long to create, but is then kept on disk for
  // later test runs.
  serviceKey = loadRsaKey('account', 4096);
});
// `axios.defaults` is shared by all tests here, and the last one lowers the timeout to 100 ms.
beforeEach(() => {
  axios.defaults.timeout = 2000;
});
afterAll(() => service.stop());

/**
 * Creates a handler that takes one answer off the list at each step. Once the list is used up it
 * answers with an empty object, so a surplus step still leads to a request.
 */
const answering = (...answers: Parameters<Parameters<SessionHandler>[1]>[0][]) =>
  vi.fn<SessionHandler>((_step, complete) => complete(answers.shift() ?? {}));

const run = (path: string, handler: SessionHandler | null = null, srpContext = {}) =>
  apiRequest(service.host, path, { account: 'a@b.co', lang: 'en' }, srpContext, handler);

const bodies = () => service.sent.map(({ body }) => body);

it("doesn't call the step handler when the first response is final", async () => {
  service.script(done({ token: 't' }));
  const handler = answering();
  await expect(run('account/register_v2', handler)).resolves.toEqual({ token: 't' });
  expect(handler).not.toHaveBeenCalled();
  expect(bodies()).toEqual([{ account: 'a@b.co', lang: 'en', version: '2.0' }]);
});

it('sends only the answer and the session in later requests, and a proof instead of a password', async () => {
  const clientEphemeral = createClientEphemeral();
  // The user id and salt come with the first step and `srp_B` with the second, so the proof needs
  // data kept from an earlier step. The second step names two requirements, but `verify_password`
  // takes precedence: the answer holds `client_M` and no `password_secret`.
  service.script(
    step(['verify_captcha'], account),
    step(['verify_password', 'password_secret'], { srp_B: 'beef' }),
    step(['email_code'], { email_code_id: 'e1' }),
    done({}),
  );
  const handler = answering({ captcha_response: 'c' }, { password: 'secret-word' }, { code: '1' });
  await run('account/login_v2', handler, { clientEphemeral });

  expect(bodies().slice(1)).toEqual([
    { captcha_response: 'c', session_id: 's1' },
    { client_M: createProof(credentials, clientEphemeral, 'beef'), session_id: 's1' },
    { code: '1', session_id: 's1' },
  ]);
  // The handler sees the data of the current step plus the language, without the salt or `srp_B`
  // of earlier steps.
  expect(handler.mock.calls[2]?.[0].data).toEqual({ email_code_id: 'e1', lang: 'en' });
});

it('encrypts the verifier of a new password with the key that the service sends', async () => {
  const { publicKey: key, decrypt } = serviceKey;
  service.script(step(['password_secret'], { ...account, key, key_ver: 'v3' }), done({}));
  await run('account/register_v2', answering({ password: 'secret-word' }));

  const { password_secret, ...rest } = bodies()[1] ?? {};
  expect(rest).toEqual({ key_ver: 'v3', session_id: 's1' });
  const pieces = String(password_secret).split('|||').map(decrypt);
  // The verifier is a 2048-bit number, padded to 512 hexadecimal digits: one full piece of 501
  // characters and a rest of 11.
  expect(pieces.map((piece) => piece?.length)).toEqual([501, 11]);
  expect(pieces.join('')).toBe(createVerifier(credentials));
});

it('encrypts the verifier with the built-in key when the service sends none', async () => {
  service.script(step(['password_secret'], account), done({}));
  await run('account/register_v2', answering({ password: 'secret-word' }));
  const { password_secret, ...rest } = bodies()[1] ?? {};
  expect(rest).toEqual({ session_id: 's1' });
  // Only the form can be checked, as nothing here can decrypt it. Each piece becomes 512 bytes
  // under a 4096-bit key, which is 684 characters in base64.
  expect(password_secret).toMatch(/^[\w+/=]{684}\|\|\|[\w+/=]{684}$/);
});

it('asks for a wrong code again during a sign-in, in the same session', async () => {
  // Three answers serve four steps; the last step, `sms_code`, gets the empty answer. The two
  // refusals arrive once as HTTP 400 and once as HTTP 200, and both must lead to another question.
  const handler = answering({ email_code: '1' }, { email_code: '2' }, { email_code: '3' });
  const wrong = { code: -4209, message: 'wrong' };
  service.script(
    step(['email_code']),
    refused(-4209, 'wrong', 400),
    refused(-4210),
    step(['sms_code']),
    done({}),
  );
  await run('account/login_v2', handler);
  // After a refusal the handler gets the same requirement again, with the error in
  // `verify_failed`. The next accepted code clears it, so the `sms_code` step has none.
  const steps = handler.mock.calls.map(([{ require, verify_failed }]) => [require, verify_failed]);
  expect(steps).toEqual([
    [['email_code'], undefined],
    [['email_code'], wrong],
    [['email_code'], { code: -4210, message: '' }],
    [['sms_code'], undefined],
  ]);
  expect(bodies()[2]).toEqual({ email_code: '2', session_id: 's1' });
});

const transportError = (message: unknown) => ({ code: -99900, message });

// Each row holds the replies and the error that must end the operation. The path is not a sign-in,
// so the wrong code -4209 fails here instead of being asked for again.
it.each<[string, Reply[], unknown]>([
  ['a refusal', [refused(-2003, 'exists')], { code: -2003, message: 'exists' }],
  ['a refusal that comes as HTTP 400', [refused(-1203, 'x', 400)], { code: -1203, message: 'x' }],
  [
    'a wrong code outside a sign-in',
    [step(['email_code']), refused(-4209, 'wrong', 400)],
    { code: -4209, message: 'wrong' },
  ],
  [
    'another session',
    [step(['email_code']), step(['email_code'], {}, 's2')],
    new Error('seesion_id not matched'),
  ],
  ['HTTP 403', [{ status: 403, body: {} }], { code: -99999, message: 'too many requests' }],
  ['HTTP 500', [{ status: 500 }], transportError(expect.stringMatching(/^status:500 statusText:/))],
  [
    'HTTP 400 without a body',
    [{ status: 400 }],
    transportError(expect.stringMatching(/^status:4/)),
  ],
  [
    'a page',
    [{ body: '<html><title>Bad Gateway</title>' }],
    transportError('unexpected response: Bad Gateway'),
  ],
  ['an answer without a step', [{ body: { code: 0 } }], transportError(expect.any(String))],
  ['a new password without salt', [step(['password_secret'], { user_id: '7' })], expect.any(Error)],
  ['a proof without a key pair', [step(['verify_password'], account)], expect.any(Error)],
])('fails after %s', async (_, replies, error) => {
  service.script(...replies);
  await expect(
    run('account/forget_password_v2', answering({ password: 'secret-word' })),
  ).rejects.toEqual(error);
  // One request per reply: no failure in the table is retried or followed by a further answer.
  expect(service.sent).toHaveLength(replies.length);
});

it('fails a sign-in whose session no longer exists', async () => {
  // The code is the same -4209 that makes a sign-in ask again for a wrong code, so the code alone
  // can't decide between the two.
  const gone = { code: -4209, message: 'session not existed any more' };
  service.script(step(['email_code']), refused(gone.code, gone.message));
  await expect(run('account/login_v2', answering())).rejects.toEqual(gone);
});

it('fails when a step has no handler, or when the user cancels it', async () => {
  service.script(step(['email_code']));
  await expect(run('otp/query')).rejects.toMatchObject({ code: -99900 });
  const canceled = { code: -10, message: 'Canceled by user' };
  // `toBe` requires the handler's own error object, not a copy. The script isn't set again, so the
  // count below covers both runs: one request each, and none after the failure.
  await expect(run('otp/query', (_step, _complete, fail) => fail(canceled))).rejects.toBe(canceled);
  expect(service.sent).toHaveLength(2);
});

it('fails when the service keeps sending steps that require nothing', async () => {
  // This reply repeats without end and the handler keeps answering, so the test finishes only if
  // `apiRequest` gives up by itself.
  service.script({ body: { code: 0, data: {} } });
  await expect(run('account/login_v2', answering())).rejects.toMatchObject({ code: -99900 });
});

it('repeats a request without an answer once, but not twice', async () => {
  // Keeps the wait for the silent replies short; `beforeEach` restores the longer limit.
  axios.defaults.timeout = 100;
  service.script('silence', done({ fine: true }));
  await expect(run('otp/query')).resolves.toEqual({ fine: true });
  expect(bodies()[1]).toEqual(bodies()[0]);

  service.script('silence');
  await expect(run('otp/query')).rejects.toEqual({
    code: -99998,
    message: expect.stringMatching(/^timeout of /),
  });
  // The first attempt and a single repeat; the second timeout is reported to the caller.
  expect(service.sent).toHaveLength(2);
});
