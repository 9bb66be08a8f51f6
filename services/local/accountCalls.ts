import { currentCode, newAuthenticatorKey } from '../account/authenticatorCode';
import { startSignIn } from '../account/tokens';
import { accountList, authenticatorState, knownUser } from '../account/users';
import { pathOf } from '../core/hosts';
import { answer, plain } from '../core/reply';
import type { Services } from '../core/services';
import { filledText, flag, list, number, oneOf, optional, record } from '../core/shapes';
import { REFUSED_API_KEY } from '../exchangeRules';
import { nextId } from '../ids';
import { addVaultKey, newVaultKey } from '../keys/newVaultKey';
import { readPair } from '../markets/readPair';
import type { LocalCalls } from './localCall';

/** Requests by which tests read or change users: their sign-ins, codes, keys and favourites. */
export const accountCalls = ({ state }: Services): LocalCalls => ({
  'GET /local/codes': () => plain(state.codes),

  /** The current code of the user's authenticator app: `/local/otp?account=…`. */
  'GET /local/otp': ({ query }) => {
    const { authenticator } = knownUser(state, query.get('account') ?? '');
    return plain({ code: authenticator && currentCode(authenticator.key) });
  },

  /** Binds an authenticator app, as if the user had done so on another device. */
  'POST /local/authenticator': ({ body }) => {
    const user = knownUser(state, body(record({ account: filledText })).account);
    user.authenticator = { key: newAuthenticatorKey(), confirmed: true };
    return answer();
  },

  /** Sets the country from which all requests seem to come. In "CN" the app offers no sign-up. */
  'POST /local/country': ({ body }) => {
    state.callerCountry = body(record({ country_code: filledText })).country_code;
    return answer();
  },

  /** Signs an account in. Returns the values that the app would have saved in its settings. */
  'POST /local/session': ({ body, requestHost }) => {
    const { account } = body(record({ account: filledText }));
    const user = knownUser(state, account);
    const { access_token, refresh_token } = startSignIn(state, user.id);
    const storedToken = (use: string, { token, expire_at }: typeof access_token) => ({
      use,
      token,
      expireAt: expire_at,
    });
    return plain({
      account_token: JSON.stringify({
        access: storedToken('access', access_token),
        refresh: storedToken('refresh', refresh_token),
      }),
      account_info_new: JSON.stringify({
        isInitialized: true,
        userId: user.id,
        accounts: accountList(user),
        nickname: user.nickname,
        avatar: `http://${requestHost}${pathOf('avatarHost')}/${user.headPath || 'default.png'}`,
        otpState: authenticatorState(user),
      }),
    });
  },

  /** Sets the favourites of a user, as if chosen on another device. */
  'POST /local/favourites': ({ body }) => {
    const { account, pairs } = body(record({ account: filledText, pairs: list(readPair) }));
    state.favourites.set(knownUser(state, account).id, pairs);
    return answer();
  },

  /** The push notifications of a user: `/local/notifications?account=…`. */
  'GET /local/notifications': ({ query }) => {
    const { id } = knownUser(state, query.get('account') ?? '');
    return plain(
      state.notifications
        .filter(({ userId }) => userId === id)
        .map(({ text, data }) => ({ text, data })),
    );
  },

  /** Adds a key, as if the user had imported it on another device. */
  'POST /local/keys': ({ body }) => {
    const { account, exchange, refused, balances } = body(
      record({
        account: filledText,
        exchange: filledText,
        refused: optional(flag),
        balances: optional(record({ USDT: number, ETH: number })),
      }),
    );
    const apiKey = refused ? REFUSED_API_KEY : undefined;
    const key = newVaultKey({
      userId: knownUser(state, account).id,
      exchange,
      balances: balances ?? { USDT: 500 },
      apiKey,
    });
    addVaultKey(state, { ...key, id: `${key.id}-${nextId(state)}` });
    return answer();
  },

  /**
   * Expires all tokens of one use. The use "code" expires all sent codes, and allows new ones at
   * once; "session" ends all operations that wait for their next step.
   */
  'POST /local/expire': ({ body }) => {
    const { use } = body(record({ use: oneOf('access', 'refresh', 'trading', 'code', 'session') }));
    for (const token of state.accountTokens.values()) if (token.use === use) token.expireAt = 0;
    if (use === 'trading') for (const token of state.tradingTokens.values()) token.expireAt = 0;
    if (use === 'code') for (const code of state.codes) code.sentAt = code.expireAt = 0;
    if (use === 'session') state.operations.clear();
    return answer();
  },
});
