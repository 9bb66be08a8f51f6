import type {
  KVAccount,
  ResetOtpFields,
  SessionHandler,
  TokenResult,
} from '@kestrelvane/account_client';
import { concatMap, defer, type Observable, tap } from 'rxjs';
import type { AccountInfo } from '../store/accountSlice';
import { getStore } from '../store/dispatch';
import { createAccountClient, fetchAccountInfo } from './accountClient';

/*
 * Operations that bring tokens run on a client of their own. The app's client takes the tokens
 * over at the end, so whoever fails or gives up on the way stays who they were.
 */

function createSeparateClient(): KVAccount {
  const client = createAccountClient();
  client.tokenManager.shouldRefreshRefreshToken = false;
  return client;
}

/** Signs in or up with `start`, and gives the record of the user who is then signed in. */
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
        app.tokenManager.currentAccessToken = currentAccessToken;
        app.tokenManager.currentRefreshToken = currentRefreshToken;
      }),
    );
  });

const isOwnAccount = (name: string): boolean =>
  !!getStore()
    .getState()
    .accountInfo.accounts?.some(({ account }) => account === name);

/** A lost authenticator may be that of another account than the signed-in user's. */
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
