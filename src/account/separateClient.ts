import {
  type AccountToken,
  isSignInExpired,
  type KVAccount,
  type ResetOtpFields,
  type SessionHandler,
  type TokenPair,
  type TokenResult,
} from '@kestrelvane/account_client';
import { concatMap, defer, type Observable, tap } from 'rxjs';
import type { AccountInfo } from '../store/AppStoreState';
import { getStore } from '../store/dispatch';
import { createAccountClient, fetchAccountInfo } from './accountClient';

/*
 * Account operations that fetch new tokens, such as signing in, run on a separate client. The app's
 * client takes over the tokens only after success, so a failed or cancelled operation doesn't
 * change who is signed in.
 */

function createSeparateClient(): KVAccount {
  const client = createAccountClient();
  client.tokenManager.shouldRefreshRefreshToken = false;
  return client;
}

/** Signs in or up with `start` on a separate client, and emits the new user's account data. */
export const signInWithSeparateClient = (
  app: KVAccount,
  start: (client: KVAccount) => Promise<unknown>,
): Observable<AccountInfo> =>
  defer(() => {
    const client = createSeparateClient();
    return defer(() => start(client)).pipe(
      concatMap(() => fetchAccountInfo(client)),
      tap(() => {
        const { currentAccessToken, currentRefreshToken } = client.tokenManager;
        // Ends a sign-in that couldn't be restored: the new tokens would look like its renewal.
        app.forgetTokens();
        app.tokenManager.currentAccessToken = currentAccessToken;
        app.tokenManager.currentRefreshToken = currentRefreshToken;
      }),
    );
  });

/**
 * Fetches an access token for a saved refresh token. `undefined` if that has expired, or belongs to
 * another user than this one.
 */
export async function fetchTokensOf(
  userId: string | undefined,
  refresh: AccountToken,
): Promise<TokenPair | undefined> {
  const client = createSeparateClient();
  client.tokenManager.currentRefreshToken = refresh;
  try {
    const owner = await fetchAccountInfo(client);
    const access = client.tokenManager.currentAccessToken;
    return access && owner.userId === userId ? { access, refresh } : undefined;
  } catch (error) {
    if (isSignInExpired(error)) return undefined;
    throw error;
  }
}

const isOwnAccount = (name: string): boolean =>
  !!getStore()
    .getState()
    .accountInfo.accounts?.some(({ account }) => account === name);

/**
 * Requests the removal of a lost authenticator. The app takes over the new tokens only if the
 * account belongs to the signed-in user: the lost authenticator may be another user's.
 */
export const resetOtpWithSeparateClient = (
  app: KVAccount,
  fields: ResetOtpFields,
  handler: SessionHandler,
): Observable<TokenResult> =>
  defer(() => {
    const client = createSeparateClient();
    return defer(() => client.unbindOtpDangerously(fields, handler)).pipe(
      tap(() => {
        if (!isOwnAccount(fields.account)) return;
        const { currentAccessToken, currentRefreshToken } = client.tokenManager;
        if (currentAccessToken) app.tokenManager.currentAccessToken = currentAccessToken;
        if (currentRefreshToken) app.tokenManager.currentRefreshToken = currentRefreshToken;
      }),
    );
  });
