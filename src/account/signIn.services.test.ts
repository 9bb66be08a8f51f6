/*
 * Runs the account operations of the real app code against the local services that `startServices`
 * provides, without drawing the form pages. A test starts an app, often with a saved session, and
 * passes an operation to `run`, which wraps it in an `AccountSession` and records what the session
 * reports. The test then plays the user: it presses dialog buttons and answers code requests.
 * Results are read from the store and from the stored tokens, since the two must agree on who is
 * signed in. The services are shared by all tests and reset before each one.
 */
import type { AccountToken, SessionHandler } from '@kestrelvane/account_client';
import { firstValueFrom, type Observable, of, tap } from 'rxjs';
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { type App, dialogs, press, startServices } from './__fixtures__/appWithServices';
import type { RequestVerifyData } from './AccountSession';
import { noAnswers, reviewText } from './twoFactorReset/reviewAnswers';

const CAPTCHA_BUTTON = 'I am a person';
const DEMO = 'demo@kestrelvane.example';
const PASSWORD = 'kestrel-demo';
const lang = 'en';

let services: Awaited<ReturnType<typeof startServices>>;
beforeAll(async () => {
  services = await startServices();
});
beforeEach(() => services.reset());
afterAll(() => services.stop());

type Call = (handler: SessionHandler) => Observable<unknown>;

/** Runs an account operation as a screen does, without drawing. */
function run({ AccountSession }: App, call: Call, password: string) {
  // Stands in for the code page. The session calls it whenever it needs codes, so its last call
  // holds the request that waits for an answer.
  const showCodePage = vi.fn<RequestVerifyData>();
  const onCancel = vi.fn();
  const outcome = vi.fn();
  class Session extends AccountSession {
    getPassword = () => of(password);
    start() {
      // Success is recorded as 'done' and a failure as the error itself, so `ended` can wait for
      // either with one mock.
      this.run(call(this.sessionHandler), { next: () => outcome('done'), error: outcome });
    }
  }
  const session = new Session(showCodePage, onCancel);
  session.start();
  return {
    session,
    onCancel,
    showCodePage,
    outcome,
    async answerCode(code?: string) {
      // The first argument lists the kinds of code wanted, the third holds the ids of the codes
      // sent, and the fifth is the callback that takes the answer. The answer joins ids and code,
      // for example the ids plus `email_code`.
      const [[kind], , ids, , verify] = await vi.waitUntil(() => showCodePage.mock.lastCall);
      // Cleared before the answer goes out, so that a later wait finds a new request and not this
      // one.
      showCodePage.mockClear();
      verify({ ...ids, [String(kind)]: code ?? (await services.lastCode()) });
    },
    // Resolves with 'done' or with the error. It stays pending for a cancelled session, which
    // reports neither, until the wait times out.
    ended: () => vi.waitUntil(() => outcome.mock.lastCall?.[0]),
  };
}

/**
 * Puts the user in the store on success, as `SignInSession` does in the app, because
 * `manager.signIn` only emits the account data.
 */
const signIn = (app: App, account = DEMO, password = PASSWORD) =>
  run(
    app,
    (handler) =>
      app.manager
        .signIn({ account, lang }, handler)
        .pipe(tap((data) => app.dispatch({ type: 'type_account_sign_in', data }))),
    password,
  );

const guest = { isInitialized: true };

it('signs in after a wrong code, and is still signed in after a restart', async () => {
  const app = await services.startApp();
  expect(app.account()).toEqual(guest);
  const { answerCode, showCodePage, ended } = signIn(app);
  await press(CAPTCHA_BUTTON);
  await answerCode('000000');
  // A wrong code doesn't end the operation: the session asks again and passes the error as the
  // fourth argument.
  await vi.waitUntil(() => showCodePage.mock.lastCall);
  expect(showCodePage.mock.lastCall?.[3]).toMatchObject({ code: -4209 });
  // The tokens of an unfinished sign-in stay in the separate client, so nothing may be stored yet.
  expect(await app.storedTokens()).toBe('');
  await answerCode();
  expect(await ended()).toBe('done');

  const user = { userId: '100001', nickname: 'Demo' };
  const avatar = expect.stringMatching(/\/avatars\/default\.png$/);
  expect(app.account()).toMatchObject({ ...user, avatar });
  // Only the tokens are handed to the second start, so the user's data has to come from the
  // service.
  const next = await services.startApp({ account_token: await app.storedTokens() });
  expect(next.account()).toMatchObject(user);
});

it('sends a code again to a user who is not signed in yet', async () => {
  const app = await services.startApp();
  const { showCodePage, ended } = signIn(app);
  await press(CAPTCHA_BUTTON);
  const [, tokenData, , , verify] = await vi.waitUntil(() => showCodePage.mock.lastCall);
  // `tokenData` comes from the code request and authorises the sending. Without it,
  // `sendVerifyCode` would use the token of a signed-in user, and there is none yet.
  const sendAgain = () => firstValueFrom(app.sendVerifyCode('login', ['email'], lang, tokenData));
  await expect(sendAgain()).rejects.toMatchObject({ code: -4 });
  // Another code is refused while the first one is still valid. Once that has expired, the same
  // call succeeds.
  await services.local('expire', { use: 'code' });
  // The ids must come from the second sending, because they belong to the code that is now the
  // last one.
  verify({ ...(await sendAgain()), email_code: await services.lastCode() });
  expect(await ended()).toBe('done');
});

it('stays signed out when the user cancels, or when their profile cannot be loaded', async () => {
  const app = await services.startApp();

  const closed = signIn(app);
  await press('Cancel');
  await vi.waitUntil(() => closed.onCancel.mock.calls.length);

  const left = signIn(app);
  await press(CAPTCHA_BUTTON);
  await left.answerCode();
  // Cancels right after the code was submitted, while the answer may still be on its way.
  left.session.cancel();

  // The sign-in itself succeeds here and only the profile request after it fails. The app's client
  // must not have taken over the tokens by then.
  await services.local('faults', { path: 'user_info', kind: 'cut' });
  const failed = signIn(app);
  await press(CAPTCHA_BUTTON);
  await failed.answerCode();
  expect(await failed.ended()).toMatchObject({ code: -99900 });

  // Checked only after the third attempt has ended, which leaves time for a late result of the
  // first two to show up.
  expect(closed.outcome).not.toHaveBeenCalled();
  expect(left.outcome).not.toHaveBeenCalled();
  expect(app.account()).toEqual(guest);
  expect(await app.storedTokens()).toBe('');
});

it('shows once that a sign-in has expired, and again after the next sign-in', async () => {
  const app = await services.startApp(await services.local('session', { account: DEMO }));
  // The second round shows that a new sign-in makes the dialog possible again.
  for (let time = 0; time < 2; time += 1) {
    await services.local('expire', { use: 'refresh' });
    const { currentAccessToken } = app.manager.kvAccount.tokenManager;
    // Makes the client treat its access token as expired, so the next call has to use the refresh
    // token, which the service no longer accepts.
    if (currentAccessToken) currentAccessToken.expireAt = 0;

    // Two callers fail at the same time. Both get an empty token, but the user must see a single
    // dialog.
    const callers = [app.manager.getAccessToken(), app.manager.getAccessToken()];
    expect(await Promise.all(callers.map((caller) => firstValueFrom(caller)))).toEqual(['', '']);
    expect(app.account()).toEqual(guest);
    expect(dialogs()).toBe(1);
    await press('Sign in');
    expect(app.manager.expired).toBe(1);

    const { answerCode, ended } = signIn(app);
    await press(CAPTCHA_BUTTON);
    await answerCode();
    await ended();
    expect(await firstValueFrom(app.manager.getAccessToken())).not.toBe('');
  }
});

it('signs out when the service has ended the sign-in, not when only the access token has expired', async () => {
  const app = await services.startApp(await services.local('session', { account: DEMO }));
  const rename = () => firstValueFrom(app.manager.updateNickname('Ada'));
  await services.local('expire', { use: 'access' });
  // Both requests meet the expired access token at once, and both must succeed after its renewal.
  await Promise.all([rename(), firstValueFrom(app.manager.queryOTP())]);
  expect(app.account().nickname).toBe('Ada');

  // When the token service doesn't answer, the app can't know whether the sign-in has expired, so
  // it shows no dialog.
  await services.local('expire', { use: 'access' });
  // `times: 1` limits the fault to one renewal, so the second `rename` below goes through with the
  // same sign-in.
  await services.local('faults', { path: 'refresh_access_token', kind: 'cut', times: 1 });
  await expect(rename()).rejects.toMatchObject({ code: 'ERR_NETWORK' });
  expect(dialogs()).toBe(0);
  await rename();

  await services.local('reset');
  await expect(rename()).rejects.toMatchObject({ code: -16202 });
  // The dialog may open after the request has been rejected, so the test waits for it.
  await vi.waitUntil(dialogs);
  expect(app.account()).toEqual(guest);
});

it('signs up by phone, and after a reset accepts only the new password', async () => {
  const account = '+886912345678';
  const app = await services.startApp();
  const { manager } = app;
  const signUp = run(
    app,
    (handler) => manager.register({ account, account_type: 'phone_number', lang }, handler),
    'first-word',
  );
  await press(CAPTCHA_BUTTON);
  await signUp.answerCode();
  expect(await signUp.ended()).toBe('done');
  expect(await app.storedTokens()).toContain('refresh');

  const reset = run(
    app,
    (handler) => manager.forgetPassword({ account, lang }, handler),
    'another',
  );
  // Unlike the sign-up, the reset goes straight to the code, with no captcha to press.
  await reset.answerCode();
  expect(await reset.ended()).toBe('done');
  // A password reset also signs the user out on this device.
  expect(await app.storedTokens()).toBe('');

  const former = signIn(app, account, 'first-word');
  await press(CAPTCHA_BUTTON);
  // The former password is refused before any code is requested, so this attempt ends without an
  // answer.
  expect(await former.ended()).toMatchObject({ code: -8209 });
  const present = signIn(app, account, 'another');
  await press(CAPTCHA_BUTTON);
  await present.answerCode();
  expect(await present.ended()).toBe('done');
});

it.each([
  { whose: 'the own account', account: DEMO, isOwn: true },
  { whose: 'another account', account: 'more@kestrelvane.example', isOwn: false },
])(
  'stays signed in as the same user after a reset of the authenticator of $whose',
  async (given) => {
    const { account, isOwn } = given;
    const saved = await services.local('session', { account: DEMO });
    const app = await services.startApp(saved);
    // Whether an account is the user's own is decided from the `accounts` in the store. Before
    // they have loaded, even the own account would look like another user's.
    await vi.waitUntil(() => app.account().accounts);
    // The service may end the operation with new tokens for the account of the request.
    const { account_token } = await services.local('session', { account });
    // Relies on the saved JSON listing the access token before the refresh token. The service's
    // format names the expiry `expire_at`.
    const [access_token, refresh_token] = Object.values<AccountToken>(
      JSON.parse(account_token),
    ).map(({ token, expireAt }) => ({ token, expire_at: expireAt }));
    app.axios.interceptors.response.use((response) => {
      const step = response.data.data;
      // Adds the tokens only to the final step, the one marked `done`. Earlier steps pass
      // unchanged.
      if (response.config.url?.includes('request_reset_otp') && step?.done) {
        step.data = { access_token, refresh_token };
      }
      return response;
    });
    const reset = run(
      app,
      (handler) =>
        app.manager.unbindOTPDangerously({ action: 'reset_otp', account, lang }, handler),
      PASSWORD,
    );
    const [, , , , verify] = await vi.waitUntil(() => reset.showCodePage.mock.lastCall);
    verify({ email_code: await services.lastCode(), questions: reviewText(account, noAnswers) });
    expect(await reset.ended()).toBe('done');
    // Only the refresh token stays the same: the app may renew the access token at any time.
    const refreshToken = (tokens: string) => JSON.parse(tokens).refresh.token;
    // For the own account the app must hold the refresh token of the second session. For another
    // account it must keep the one it started with.
    const expected = isOwn ? account_token : saved.account_token;
    expect(refreshToken(await app.storedTokens())).toBe(refreshToken(expected));
  },
);

it('shows a new nickname only when the service has accepted it', async () => {
  const app = await services.startApp(await services.local('session', { account: DEMO }));
  const rename = () => firstValueFrom(app.manager.updateNickname('Ada'));
  await services.local('faults', { path: 'nickname', kind: 'refuse', value: -1008, times: 1 });
  await expect(rename()).rejects.toMatchObject({ code: -1008 });
  expect(app.account().nickname).toBe('Demo');
  await rename();
  expect(app.account().nickname).toBe('Ada');
});

it('keeps a new nickname when an older profile arrives late', async () => {
  const app = await services.startApp(await services.local('session', { account: DEMO }));
  let isDelayed = false;
  let isDelivered = false;
  app.axios.interceptors.response.use(async (response) => {
    if (!response.config.url?.includes('user_info')) return response;
    isDelayed = true;
    // Holds back the old profile, which still says 'Demo', until the store has the new name.
    await vi.waitUntil(() => app.account().nickname === 'Ada');
    isDelivered = true;
    return response;
  });
  app.manager.refreshInfo();
  await vi.waitUntil(() => isDelayed);
  await firstValueFrom(app.manager.updateNickname('Ada'));
  await vi.waitUntil(() => isDelivered);
  // `isDelivered` is set just before the answer reaches the app, so the app gets 10 ms to handle
  // it. Without this pause the check could pass too early.
  await new Promise((resolve) => setTimeout(resolve, 10));
  expect(app.account().nickname).toBe('Ada');
});

it('ignores answers for a user who has signed out meanwhile', async () => {
  const app = await services.startApp(await services.local('session', { account: DEMO }));
  const { manager } = app;
  const answers = { delayed: 0, delivered: 0 };
  app.axios.interceptors.response.use(async (response) => {
    // The answer to the sign-out isn't held back or counted, so the counters cover just the
    // requests made for the signed-in user.
    if (response.config.url?.includes('logout')) return response;
    answers.delayed += 1;
    await vi.waitUntil(() => !app.account().userId);
    answers.delivered += 1;
    return response;
  });
  manager.refreshAccountInfo(true);
  manager.refreshUserInviteUrl();
  const renamed = firstValueFrom(manager.updateNickname('Ada'));
  // The sign-out must begin while the profile, invite and nickname requests are all under way,
  // hence at least three.
  await vi.waitUntil(() => answers.delayed >= 3);
  const loggedOut = firstValueFrom(manager.signOut());
  // The app signs the user out at once, before the service has answered.
  expect(app.account()).toEqual(guest);
  await loggedOut;
  await renamed;
  await vi.waitUntil(() => answers.delivered === answers.delayed);
  // Lets the handlers of the last answers run before the store is checked.
  await new Promise((resolve) => setTimeout(resolve));
  expect(app.account()).toEqual(guest);
  expect(await app.storedTokens()).toBe('');
});

it.each([
  ['deletes tokens that another browser tab of the user has renewed', '100001', false],
  ['keeps the sign-in of another user in another browser tab', '100002', true],
])('a sign-out %s', async (_, userId, isKept) => {
  const session = await services.local('session', { account: DEMO });
  const app = await services.startApp(session);
  const { Config } = await import('../device/Config');
  const tokens = JSON.parse(session.account_token);
  tokens.refresh.token = 'of another tab';
  // Writes to the storage directly, as another tab would, so the running app still holds the
  // former refresh token in memory.
  await Config.setString('account_token', JSON.stringify(tokens));
  // The saved profile tells whose tokens these are. '100001' is the demo user, so the sign-out
  // deletes them; '100002' is someone else, so they stay.
  await Config.setString('account_info_new', JSON.stringify({ userId }));
  await firstValueFrom(app.manager.signOut());
  expect(await app.storedTokens()).toBe(isKept ? JSON.stringify(tokens) : '');
});
