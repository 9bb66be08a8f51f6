/*
 * Runs the token manager against a scripted service and checks which requests arrive there. Time
 * stands still at `NOW` unless a test moves it, so the limits of 300 seconds and one week can be
 * hit to the second. Tests typically restore a manager over a stub storage, ask it for a token,
 * and compare the result with `service.sent` and the writes to the storage. The refresh token is
 * renewed in the background, so its outcome is polled for.
 */
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import {
  done,
  refused,
  type ScriptedService,
  startScriptedService,
} from '../__fixtures__/scriptedService';
import type { AccountToken, KVAccountTokenUsage, TokenPair } from './AccountToken';
import { KVAccountTokenManager } from './KVAccountTokenManager';

const NOW = 1_800_000_000;
const WEEK = 604_800;

let service: ScriptedService;
beforeAll(async () => {
  service = await startScriptedService();
});
beforeEach(() => {
  // Only the date is mocked here, since fake timers are not switched on: `vi.waitFor` and the
  // requests still run in real time.
  vi.setSystemTime(NOW * 1000);
  service.script(done({ token: 'new', expire_at: NOW + 3600 }));
});
afterAll(() => service.stop());

const token = (use: KVAccountTokenUsage, seconds: number, text: string = use): AccountToken => ({
  use,
  token: text,
  expireAt: NOW + seconds,
});

/** A manager after a restart of the app, with stored tokens. */
function restore(accessLeft: number, refreshLeft = 2 * WEEK) {
  const manager = new KVAccountTokenManager(service.host);
  const setToken = vi.fn();
  manager.tokenStorage = {
    setToken,
    // The stub ignores what `setToken` was given, so a getter that runs after a token was set to
    // null would bring the stored one back.
    getToken: (use) => token(use, use === 'access' ? accessLeft : refreshLeft),
  };
  return { manager, setToken };
}

const paths = () => service.sent.map(({ path }) => path);
/**
 * Resolves when a request has reached the service, even if it is still unanswered.
 */
const settled = () => vi.waitFor(() => expect(service.sent).not.toHaveLength(0));

// A token must have more than 300 seconds left: 301 returns the stored one without a request, 300
// causes a refresh. The restored manager has refreshed nothing yet, so only the expiry counts.
it.each([
  [301, 'access', 0],
  [300, 'new', 1],
])('with %s seconds left returns the %s token', async (left, expected, requests) => {
  const { manager } = restore(left);
  await expect(manager.getAccessToken()).resolves.toMatchObject({ token: expected });
  expect(service.sent).toHaveLength(requests);
});

it('refreshes the token once for all simultaneous callers, and stores it once', async () => {
  const { manager, setToken } = restore(0);
  const callers = [
    manager.getAccessToken(),
    manager.getAccessToken(true),
    manager.getAccessToken(),
  ];
  const fresh = token('access', 3600, 'new');
  await expect(Promise.all(callers)).resolves.toEqual([fresh, fresh, fresh]);
  expect(service.sent).toMatchObject([
    { path: 'account/refresh_access_token', body: { refresh_token: 'refresh' } },
  ]);
  expect(setToken.mock.calls).toEqual([['access', fresh]]);

  await manager.getAccessToken(true);
  expect(service.sent).toHaveLength(2);
});

// The new token expires at `NOW + 3600`, which the device already shows, so it seems to have 0
// seconds left. Its age decides instead: 299 seconds is below the limit of 300, and at 300 seconds
// it is refreshed.
it('uses a new token for five minutes when the clock of the device is an hour fast', async () => {
  vi.setSystemTime((NOW + 3600) * 1000);
  const { manager } = restore(3600);
  await manager.getAccessToken();
  vi.setSystemTime((NOW + 3600 + 299) * 1000);
  await expect(manager.getAccessToken()).resolves.toMatchObject({ token: 'new' });
  expect(service.sent).toHaveLength(1);
  vi.setSystemTime((NOW + 3600 + 300) * 1000);
  await manager.getAccessToken();
  expect(service.sent).toHaveLength(2);
});

it('fails for all waiting callers when the sign-in has expired, and tries again for the next one', async () => {
  service.script(refused(-16202));
  const { manager } = restore(0);
  const outcomes = await Promise.allSettled([manager.getAccessToken(), manager.getAccessToken()]);
  const expired = { status: 'rejected', reason: { code: -16202, message: '' } };
  expect(outcomes).toEqual([expired, expired]);
  // The failure has emptied the waiting list and cleared the busy flag. With the flag still set,
  // this call would wait forever instead of sending a second request.
  await expect(manager.getAccessToken()).rejects.toMatchObject({ code: -16202 });
  expect(service.sent).toHaveLength(2);
});

it('takes over the tokens with which another window has renewed the sign-in', async () => {
  const renewal = {
    access: token('access', 3600, 'theirs'),
    refresh: token('refresh', 60, 'theirs'),
  };
  const { manager } = restore(0);
  const fetchRenewal = vi.fn(async (): Promise<TokenPair | undefined> => renewal);
  Object.assign(manager.tokenStorage ?? {}, { fetchRenewal });
  service.script(refused(-16202), done({ token: 'new', expire_at: NOW + 2 * WEEK }));
  await expect(manager.getAccessToken()).resolves.toEqual(renewal.access);
  expect(fetchRenewal).toHaveBeenCalledWith(token('refresh', 2 * WEEK));

  // The token that it has taken over expires soon. It renews this one itself, unless the other window
  // has done so, too.
  fetchRenewal.mockResolvedValue(undefined);
  await manager.getAccessToken(true);
  await vi.waitFor(() => expect(manager.currentRefreshToken).toMatchObject({ token: 'new' }));
  expect(service.sent.slice(1).map(({ body }) => body.refresh_token)).toEqual(['theirs', 'theirs']);
});

it.each([
  ['a fresh token', done({ token: 'late', expire_at: NOW + 3600 })],
  ['a refusal', refused(-16202)],
])('ignores %s that arrives after the user has signed out', async (_, late) => {
  let answer = () => {};
  const released = new Promise<void>((resolve) => {
    answer = resolve;
  });
  service.script(
    async () => {
      await released;
      return typeof late === 'object' ? late : {};
    },
    done({ token: 'of the next user', expire_at: NOW + 3600 }),
  );
  const { manager, setToken } = restore(0);
  const caller = manager.getAccessToken();
  await settled();
  manager.currentAccessToken = null;
  manager.currentRefreshToken = null;
  await expect(caller).rejects.toBe('not logged in');

  manager.currentAccessToken = token('access', 0, 'next');
  manager.currentRefreshToken = token('refresh', 2 * WEEK, 'next');
  const next = manager.getAccessToken();
  // The former user's answer is released only now, while the next user's caller is waiting.
  // Without the sign-in check, it would settle that caller with the wrong token or refusal.
  answer();
  await expect(next).resolves.toMatchObject({ token: 'of the next user' });
  expect(manager.currentAccessToken).toMatchObject({ token: 'of the next user' });
  expect(setToken.mock.calls.flat()).not.toContainEqual(expect.objectContaining({ token: 'late' }));
});

it.each([
  [WEEK, true, ['account/refresh_refresh_token']],
  [WEEK + 1, true, []],
  [WEEK, false, []],
])('with %s seconds left and renewal %s asks for %s', async (left, isRenewing, expected) => {
  const { manager, setToken } = restore(3600, left);
  manager.shouldRefreshRefreshToken = isRenewing;
  expect(manager.currentRefreshToken).toMatchObject({ token: 'refresh' });
  if (expected.length) {
    // This token has less than a week left, too, but is not renewed in turn: it is stored while
    // the busy flag is still set. Hence the single write.
    const renewed = token('refresh', 3600, 'new');
    await vi.waitFor(() => expect(setToken.mock.calls).toEqual([['refresh', renewed]]));
    expect(manager.currentRefreshToken).toEqual(renewed);
  }
  expect(paths()).toEqual(expected);
});

it('can renew both tokens of a sign-in at the same time', async () => {
  const { manager } = restore(0, 60);
  await expect(manager.getAccessToken()).resolves.toMatchObject({ token: 'new' });
  await vi.waitFor(() => expect(manager.currentRefreshToken).toMatchObject({ token: 'new' }));
  // Sorted because the two requests run side by side and may arrive in either order.
  expect(paths().sort()).toEqual(['account/refresh_access_token', 'account/refresh_refresh_token']);
});

it('renews the refresh token of an app that runs for weeks', async () => {
  const { manager } = restore(0, 2 * WEEK);
  await manager.getAccessToken();
  expect(paths()).toEqual(['account/refresh_access_token']);
  // One week later, the access token has long expired and the refresh token has exactly one week
  // left. Refreshing the first also checks the second, which is what starts the renewal here.
  vi.setSystemTime((NOW + WEEK) * 1000);
  await manager.getAccessToken();
  await vi.waitFor(() => expect(paths()).toContain('account/refresh_refresh_token'));
});
