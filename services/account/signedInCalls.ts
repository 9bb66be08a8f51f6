/*
 * Offers the calls that need a token but no further steps. Each finds its user or sign-in through
 * the token in the body and gives its result in the first response. Signing out deletes tokens
 * from the shared state, either those of one sign-in or all of the user's.
 */
import type { Services } from '../core/services';
import { filledText, record } from '../core/shapes';
import type { Operations } from './operations';
import { endSignIns, refresh } from './tokens';
import { accountList, userOfToken } from './users';

const readAccess = record({ access_token: filledText });
const readRefresh = record({ refresh_token: filledText });

/** Calls of a signed-in client: reading the profile, refreshing tokens and signing out. */
export function signedInCalls({ state }: Services, { singleStep }: Operations): void {
  singleStep('/account/user_info', readAccess, ({ access_token }) => {
    const user = userOfToken(state, access_token);
    return {
      user_id: user.id,
      accounts: accountList(user),
      nickname: user.nickname,
      head_path: user.headPath,
    };
  });

  // Both refresh routes take a refresh token; the last argument decides which kind is issued.
  singleStep('/account/refresh_access_token', readRefresh, ({ refresh_token }) =>
    refresh(state, refresh_token, 'access'),
  );
  singleStep('/account/refresh_refresh_token', readRefresh, ({ refresh_token }) =>
    refresh(state, refresh_token, 'refresh'),
  );

  singleStep('/account/logout', readAccess, ({ access_token }) => {
    // Called for its refusal only: an unknown or expired token must not be answered as a
    // successful sign-out.
    userOfToken(state, access_token);
    const ended = state.accountTokens.get(access_token)?.signIn;
    endSignIns(state, ({ signIn }) => signIn === ended);
    return {};
  });
  singleStep('/account/logout_all', readAccess, ({ access_token }) => {
    const user = userOfToken(state, access_token);
    endSignIns(state, ({ userId }) => userId === user.id);
    return {};
  });
}
