import type { User } from '../account/accountState';
import { signedInUser } from '../account/tokens';
import type { ServicesState, TradingToken, VaultKey } from '../state';
import { refusalCode, refuse } from './reply';
import type { SentRequest } from './request';
import { checkSignature, findTradingToken, signedTexts } from './signatures';

/**
 * What the handler of a call receives, for each kind of authorisation. Each kind is described by
 * the headers that a request needs.
 */
export interface Grants {
  open: Record<never, never>;
  /** The request's `Authorization` header is the account token alone. */
  account: { user: User };
  /** The request's `Authorization` header is the account token alone, or is missing. */
  accountIfSent: { user: User | undefined };
  /** The request's `Authorization` header is "Bearer " and the account token. */
  bearer: { user: User; accountToken: string };
  /**
   * The request's `Authorization` header is "Bearer " and an API key's trading token. Nothing is
   * signed.
   */
  trading: { user: User; key: VaultKey };
  /**
   * The request's `Authorization` header is "Bearer ACCOUNT|TRADING|SWAP", with three tokens. One of
   * the last two may be empty.
   */
  wallet: { user: User; key: VaultKey };
  /**
   * The request's `Authorization` header is the account token, and `Trade-Token` the API key's
   * trading token. The signature covers the whole address.
   */
  signedAddress: { user: User; key: VaultKey };
  /**
   * The request's `Authorization` header is "Bearer " and the API key's trading token. The
   * signature covers the path.
   */
  signedPath: { user: User; key: VaultKey };
}

export type Access = keyof Grants;

type Authorizers = { [A in Access]: (request: SentRequest, state: ServicesState) => Grants[A] };

function userOf(token: string, state: ServicesState): User {
  if (token === '') refuse(refusalCode.signInExpired, 'the account token is missing');
  if (/^Bearer /i.test(token)) {
    refuse(refusalCode.signInExpired, 'this call takes the bare account token, without "Bearer"');
  }
  return (
    signedInUser(state, token) ??
    refuse(refusalCode.signInExpired, 'the account token is unknown or has expired')
  );
}

function bearerToken({ headers }: SentRequest): string {
  // The space after "Bearer" is optional: clients without a token send "Bearer ", and HTTP drops a
  // space at the end.
  const token = /^Bearer(?: |$)(.*)/.exec(headers.authorization ?? '')?.[1];
  return token ?? refuse(refusalCode.signInExpired, 'this call takes "Bearer " and a token');
}

function keyWithOwner(
  { keyId }: TradingToken,
  state: ServicesState,
): { user: User; key: VaultKey } {
  const key = state.keys.find(({ id }) => id === keyId);
  const user = state.users.find(({ id }) => id === key?.userId);
  if (!key || !user) refuse(refusalCode.tradingTokenRefused, 'the key is gone');
  return { user, key };
}

/** Returns the key of a trading token together with its owner, who must have sent the request. */
function ownKey(user: User, token: TradingToken, state: ServicesState) {
  const owned = keyWithOwner(token, state);
  if (owned.user !== user) {
    refuse(refusalCode.tradingTokenRefused, 'the trading token belongs to another user');
  }
  return owned;
}

const authorizers: Authorizers = {
  open: () => ({}),
  account: ({ headers }, state) => ({ user: userOf(headers.authorization ?? '', state) }),
  accountIfSent: ({ headers: { authorization } }, state) => ({
    user: authorization === undefined ? undefined : userOf(authorization, state),
  }),
  bearer(request, state) {
    const accountToken = bearerToken(request);
    return { user: userOf(accountToken, state), accountToken };
  },
  trading: (request, state) => keyWithOwner(findTradingToken(state, bearerToken(request)), state),

  wallet(request, state) {
    const [account = '', spot, swap] = bearerToken(request).split('|');
    const user = userOf(account, state);
    return ownKey(user, findTradingToken(state, spot || swap || ''), state);
  },

  signedAddress(request, state) {
    const user = userOf(request.headers.authorization ?? '', state);
    const token = findTradingToken(state, String(request.headers['trade-token']));
    checkSignature(request, token, signedTexts.address(request));
    return ownKey(user, token, state);
  },

  signedPath(request, state) {
    const token = findTradingToken(state, bearerToken(request));
    const account = request.target.includes('/fapi') ? 'swap' : 'spot';
    if (token.account !== 'both' && token.account !== account) {
      refuse(refusalCode.tradingTokenRefused, `this call takes the ${account} trading token`);
    }
    checkSignature(request, token, signedTexts.path(request));
    return keyWithOwner(token, state);
  },
};

export const authorize = <A extends Access>(
  access: A,
  request: SentRequest,
  state: ServicesState,
): Grants[A] => authorizers[access](request, state);
