/*
 * Issues, finds and deletes the tokens of signed-in users, all kept in `state.accountTokens` under
 * their text. The tokens of one sign-in share a `signIn` id, which refreshing passes on, so that
 * they can be ended together.
 */
import { randomBytes } from 'node:crypto';
import { refusalCode, refuse } from '../core/reply';
import type { AccountState, AccountToken, TokenUse, User } from './accountState';

interface IssuedToken {
  readonly token: string;
  readonly expire_at: number;
}

/**
 * In seconds, as is `expireAt`, while `Date.now()` counts milliseconds: one hour and 30 days.
 */
const LIFETIME_SECONDS = { access: 3600, refresh: 30 * 86400 } as const;

function issue(state: AccountState, token: Omit<AccountToken, 'expireAt'>): IssuedToken {
  const text = randomBytes(24).toString('hex');
  const expireAt = Math.floor(Date.now() / 1000) + LIFETIME_SECONDS[token.use];
  state.accountTokens.set(text, { ...token, expireAt });
  return { token: text, expire_at: expireAt };
}

export function startSignIn(state: AccountState, userId: string) {
  const signIn = randomBytes(8).toString('hex');
  return {
    access_token: issue(state, { userId, signIn, use: 'access' }),
    refresh_token: issue(state, { userId, signIn, use: 'refresh' }),
  };
}

function find(state: AccountState, text: string, use: TokenUse): AccountToken | undefined {
  const token = state.accountTokens.get(text);
  // The use must match, so a refresh token can't serve as an access token.
  return token?.use === use && token.expireAt * 1000 > Date.now() ? token : undefined;
}

export function refresh(state: AccountState, refreshToken: string, use: TokenUse): IssuedToken {
  const { userId, signIn, replaces } =
    find(state, refreshToken, 'refresh') ??
    refuse(refusalCode.signInExpired, 'the refresh token is unknown or has expired');
  // A refresh token stays valid until its successor is used. If R1 was exchanged for R2 but the
  // reply got lost, R1 still works; the first use of R2 deletes it.
  if (replaces) state.accountTokens.delete(replaces);
  return issue(state, {
    userId,
    signIn,
    use,
    replaces: use === 'refresh' ? refreshToken : undefined,
  });
}

export function signedInUser(state: AccountState, accessToken: string): User | undefined {
  const token = find(state, accessToken, 'access');
  return token && state.users.find(({ id }) => id === token.userId);
}

/**
 * Also true for an expired token that is still stored.
 */
export const isSignedIn = (state: AccountState, accessToken: string): boolean =>
  state.accountTokens.has(accessToken);

export function endSignIns(state: AccountState, isEnded: (token: AccountToken) => boolean): void {
  for (const [text, token] of state.accountTokens)
    if (isEnded(token)) state.accountTokens.delete(text);
}
