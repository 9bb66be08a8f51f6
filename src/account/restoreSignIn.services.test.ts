/*
 * Tests what the app makes of a saved sign-in when it starts, against running test services. Each
 * test first gets a session from the services, then starts the app with storage that is intact,
 * damaged or out of date. The checks compare the account in the store, the number of dialogs and
 * sometimes the stored tokens. The services are shared by all the tests, hence the reset before
 * each one.
 */
import { firstValueFrom } from 'rxjs';
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { dialogs, press, startServices } from './__fixtures__/appWithServices';

let services: Awaited<ReturnType<typeof startServices>>;
beforeAll(async () => {
  services = await startServices();
});
beforeEach(() => services.reset());
afterAll(() => services.stop());

/**
 * Both fields hold JSON text, as the app stores it, so a test can cut it off to make it
 * unreadable.
 */
interface StoredSession {
  account_token: string;
  account_info_new: string;
}

/**
 * Marks only the access token as expired and leaves the refresh token alone, so the app has to ask
 * the service for a new one. The session passed in stays unchanged.
 */
const withStaleAccess = ({ account_token, ...others }: StoredSession): StoredSession => {
  const tokens = JSON.parse(account_token);
  tokens.access.expireAt = 0;
  return { ...others, account_token: JSON.stringify(tokens) };
};

/**
 * The delay of 60 seconds is far longer than the 10 seconds the test waits, so the saved user must
 * appear without an answer.
 */
const noAnswer = { kind: 'delay', value: 60_000 };
const guest = { isInitialized: true };
/**
 * The name differs from the service's 'Demo', which shows whether the app used the saved record or
 * fetched a new one.
 */
const storedUser = { userId: '100001', nickname: 'As kept' };
const current = { userId: '100001', nickname: 'Demo', accounts: [expect.anything()] };

// Each row holds the name of the case, the change to the storage, the fault of the service, the
// expected account and the expected number of dialogs.
it.each([
  ['nothing', () => ({}), undefined, guest, 0],
  [
    'tokens that cannot be read',
    (session: StoredSession) => ({ ...session, account_token: '{"access":' }),
    undefined,
    guest,
    0,
  ],
  [
    'tokens, and a record that cannot be read',
    (session: StoredSession) => ({ ...session, account_info_new: '{"user' }),
    undefined,
    current,
    0,
  ],
  [
    'tokens, and a record that no screen can draw',
    (session: StoredSession) => ({
      ...session,
      account_info_new: '{"userId":"100001","nickname":{},"accounts":[null]}',
    }),
    undefined,
    current,
    0,
  ],
  ['a sign-in, without a network', withStaleAccess, { kind: 'cut' }, storedUser, 0],
  ['a sign-in, while the service is silent', withStaleAccess, noAnswer, storedUser, 0],
  ['a sign-in that has expired', withStaleAccess, { kind: 'refuse', value: -16202 }, guest, 1],
])('starts with %s', async (_, change, fault, account, dialogCount) => {
  const session: StoredSession = await services.local('session', {
    account: 'demo@kestrelvane.example',
  });
  if (fault) await services.local('faults', { path: '/account/', ...fault });
  // Each case starts from a valid session with `storedUser` as its record, and `change` then
  // damages or drops parts of it.
  const app = await services.startApp(
    change({ ...session, account_info_new: JSON.stringify(storedUser) }),
  );
  // On a busy machine, the app may show the saved user before it knows that the sign-in has expired.
  await vi.waitFor(() => {
    expect(app.account()).toMatchObject(account);
    // `toMatchObject` ignores additional properties, so a user left over in the guest cases would
    // go unnoticed without this check.
    expect(app.account().userId).toBe('userId' in account ? account.userId : undefined);
    expect(dialogs()).toBe(dialogCount);
  }, 10_000);
});

it('keeps a user who signs in before the saved sign-in is restored', async () => {
  const session: StoredSession = await services.local('session', {
    account: 'demo@kestrelvane.example',
  });
  // Starts with empty storage; the saved sign-in is written afterwards, so that the test itself
  // decides when it is restored.
  const app = await services.startApp();
  const { Config } = await import('../device/Config');
  await Config.setString('account_token', session.account_token);
  await Config.setString('account_info_new', JSON.stringify(storedUser));
  const { restoreSignIn } = await import('./restoreSignIn');
  // Deliberately not awaited yet: the other user must sign in while the restoring is still under
  // way.
  const restored = restoreSignIn(app.manager);
  app.dispatch({ type: 'type_account_sign_in', data: { userId: '100002' } });
  await restored;
  expect(app.account().userId).toBe('100002');
});

it('says once that a sign-in has expired, not at every start', async () => {
  const session: StoredSession = await services.local('session', {
    account: 'demo@kestrelvane.example',
  });
  // With the refresh token ended as well, the stale access token cannot be renewed, and the first
  // start must report it.
  await services.local('expire', { use: 'refresh' });
  const first = await services.startApp({ ...withStaleAccess(session) });
  await press('Cancel');
  // The second start gets exactly what the first one left behind, so it stays quiet only if the
  // first start cleared the ended tokens away.
  const account_token = await first.storedTokens();
  await services.startApp({ account_token, account_info_new: JSON.stringify(first.account()) });
  expect(dialogs()).toBe(0);
});

// Another tab's tokens help only if they belong to the same user. For 'demo' the app goes on with
// them; for 'more', or when none are saved, it signs out and says so.
it.each([
  { savedUser: 'demo', userId: '100001', dialogCount: 0 },
  { savedUser: 'more', userId: undefined, dialogCount: 1 },
  // The user has signed out in the other tab.
  { savedUser: undefined, userId: undefined, dialogCount: 1 },
])(
  'keeps user $userId when the tokens have ended and another browser tab has saved those of $savedUser',
  async ({ savedUser, userId, dialogCount }) => {
    const signIn = (user: string): Promise<StoredSession> =>
      services.local('session', { account: `${user}@kestrelvane.example` });
    const app = await services.startApp({ ...(await signIn('demo')) });
    await services.local('expire', { use: 'refresh' });
    // Signs in after the expiry above, so these tokens are still good while the app's own have
    // ended.
    const { account_token: saved } = savedUser ? await signIn(savedUser) : { account_token: '' };
    const { Config } = await import('../device/Config');
    // Writes to the storage without telling the running app, just as another tab would.
    await Config.setString('account_token', saved);

    const { currentAccessToken } = app.manager.kvAccount.tokenManager;
    // The app still holds an access token in memory; unless that one is expired too, it would be
    // used and nothing would be renewed.
    if (currentAccessToken) currentAccessToken.expireAt = 0;
    const token = await firstValueFrom(app.manager.getAccessToken());
    expect(token !== '').toBe(userId !== undefined);
    expect(app.account().userId).toBe(userId);
    expect(dialogs()).toBe(dialogCount);
    if (dialogCount > 0) await press('Cancel');
    // Waits, because tokens are saved and deleted in the background.
    await new Promise((resolve) => setTimeout(resolve, 50));
    // An empty text is returned as it is, because `JSON.parse` would throw on it.
    const refreshTokenOf = (tokens: string) => tokens && JSON.parse(tokens).refresh.token;
    // Whatever the other tab saved must survive, even when this app signs its own user out: the
    // tokens of 'more' are not this app's to delete.
    expect(refreshTokenOf(await app.storedTokens())).toBe(refreshTokenOf(saved));
  },
);
