import type { AccountToken } from '@kestrelvane/account_client';
import { expect, it, vi } from 'vitest';
import { KVAccountTokenStorageImpl, readStoredTokens } from './KVAccountTokenStorageImpl';

const token = (use: AccountToken['use'], text: string) => ({ use, token: text, expireAt: 1 });

const openTab = (user: string) => {
  const tab = new KVAccountTokenStorageImpl({ access: null, refresh: null });
  tab.setToken('refresh', token('refresh', user));
  return tab;
};

it('saves a renewed access token, but never over the sign-in of another browser tab', async () => {
  const former = openTab('Ada');
  former.setToken('access', token('access', 'renewed'));
  await vi.waitFor(async () =>
    expect((await readStoredTokens()).access).toEqual(token('access', 'renewed')),
  );

  openTab('Ben');
  former.setToken('access', token('access', 'renewed again'));
  await new Promise((resolve) => setTimeout(resolve, 10));
  expect(await readStoredTokens()).toEqual({ access: null, refresh: token('refresh', 'Ben') });
});
