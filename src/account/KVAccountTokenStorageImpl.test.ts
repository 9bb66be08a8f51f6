/*
 * Checks that a tab saves and deletes its own tokens but leaves those of another sign-in alone.
 * Each storage instance plays one browser tab, and all of them share the same `Config`. Saving can
 * continue after `setToken` returns, so the tests poll or pause before they read.
 */
import type { AccountToken } from '@kestrelvane/account_client';
import { beforeEach, expect, it, vi } from 'vitest';
import { Config } from '../device/Config';
import { KVAccountTokenStorageImpl, readStoredTokens } from './KVAccountTokenStorageImpl';

const token = (use: AccountToken['use'], text: string) => ({ use, token: text, expireAt: 1 });

const openTab = () => new KVAccountTokenStorageImpl({ access: null, refresh: null });

const signIn = (user: string, tab = openTab()) => {
  // The access token goes first, because the first refresh token saves both at once.
  tab.setToken('access', token('access', user));
  tab.setToken('refresh', token('refresh', user));
  return tab;
};

const signOut = (tab: KVAccountTokenStorageImpl) => {
  tab.setToken('access', null);
  tab.setToken('refresh', null);
};

/**
 * Gives pending saves time to finish. Polling can't show that a late save changed nothing, as it
 * would succeed too early.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve, 10));

beforeEach(() => Config.setString('account_token', ''));

it('saves renewed tokens, deletes them at the sign-out, and saves those of the next user', async () => {
  const tab = signIn('Ada');
  const renewed = { access: token('access', 'renewed'), refresh: token('refresh', 'renewed') };
  tab.setToken('refresh', renewed.refresh);
  tab.setToken('access', renewed.access);
  await vi.waitFor(async () => expect(await readStoredTokens()).toEqual(renewed));
  signOut(tab);
  await vi.waitFor(async () =>
    expect(await readStoredTokens()).toEqual({ access: null, refresh: null }),
  );

  // Without pauses, saves from Ada's sign-out may still be pending when Ben's tokens are stored.
  // They must then find a foreign refresh token and write nothing.
  signIn('Ada', tab);
  signOut(tab);
  signIn('Ben', tab);
  await settled();
  expect((await readStoredTokens()).refresh).toEqual(token('refresh', 'Ben'));
});

it.each<[string, (tab: KVAccountTokenStorageImpl) => void]>([
  ['gets a new access token', (tab) => tab.setToken('access', token('access', 'renewed'))],
  ['gets a new refresh token', (tab) => tab.setToken('refresh', token('refresh', 'renewed'))],
  ['signs out', signOut],
])('keeps a sign-in of another browser tab when the former user %s', async (_, change) => {
  const former = signIn('Ada');
  await settled();
  signIn('Ben');
  await settled();
  change(former);
  await settled();
  expect(await readStoredTokens()).toEqual({
    access: token('access', 'Ben'),
    refresh: token('refresh', 'Ben'),
  });
});
