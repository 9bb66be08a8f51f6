import { currentCode, newAuthenticatorKey } from '../account/authenticatorCode';
import { startSignIn } from '../account/tokens';
import { accountList, authenticatorState, knownUser } from '../account/users';
import type { Faults } from '../core/faults';
import { readFault } from '../core/faults';
import { pathOf } from '../core/hosts';
import { answer, plain, type Reply, refusalCode, refuse } from '../core/reply';
import type { Services } from '../core/services';
import {
  anyRecord,
  anything,
  filledText,
  flag,
  list,
  number,
  oneOf,
  optional,
  record,
} from '../core/shapes';
import { REFUSED_API_KEY } from '../exchangeRules';
import { nextId } from '../ids';
import { coinOf, setCoinPrice } from '../markets/prices';
import { readPair } from '../markets/readPair';
import { seedState } from '../seed/seedState';
import { addVaultKey, newVaultKey } from '../state';
import type { LocalCall, LocalCalls } from './localCall';
import { quotationCalls } from './quotationCalls';
import { tradingCalls } from './tradingCalls';

const readPush = record({ account: filledText, channel: filledText, data: anything });

/**
 * Requests by which tests and the app's simulated phone control the services. Real services don't
 * have them, so they aren't in the router: they need no device parameters, and simulated faults
 * don't affect them.
 */
export function createLocalCalls(services: Services, faults: Faults) {
  const { state, sockets, pushes } = services;
  const calls: LocalCalls = {
    ...tradingCalls(services),
    ...quotationCalls(services),

    /** All pairs of all exchanges, for the market database of the simulated phone. */
    'GET /local/markets': () => plain(state.prices.markets),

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

    /** Sets the country from which all requests seem to come. Users in "CN" can't sign up. */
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

    /** Fixes the price of a coin. A call without `price` lets it move again. */
    'POST /local/price': ({ body }) => {
      const { base, price } = body(record({ base: filledText, price: optional(number) }));
      const coin = coinOf(state.prices, base) ?? refuse(refusalCode.malformed, `no coin ${base}`);
      if (price !== undefined) setCoinPrice(coin, price);
      coin.isPriceFixed = price !== undefined;
      return answer();
    },

    'POST /local/ad_config': ({ body }) => {
      state.adConfig = body(anyRecord);
      return answer();
    },

    /** Sets the favourites of a user, as if chosen on another device. */
    'POST /local/favourites': ({ body }) => {
      const { account, pairs } = body(record({ account: filledText, pairs: list(readPair) }));
      state.favourites.set(knownUser(state, account).id, pairs);
      return answer();
    },

    'GET /local/reports': () => plain(state.reports),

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

    /** Sets the price alarms that the former push service returns to every device. */
    'POST /local/legacy_alarms': ({ body }) => {
      state.legacyAlarms = body(list(anyRecord));
      return answer();
    },

    'POST /local/faults': ({ body }) => {
      faults.add(body(readFault));
      return answer();
    },
    'DELETE /local/faults': () => {
      faults.clear();
      return answer();
    },

    'POST /local/sockets/cut': ({ body }) => {
      sockets.cut(body(record({ path: filledText })).path);
      return answer();
    },
    'POST /local/sockets/close': ({ body }) => {
      sockets.closeCleanly(body(record({ path: filledText })).path);
      return answer();
    },
    'POST /local/sockets/send': ({ body }) => {
      const { path, text } = body(record({ path: filledText, text: filledText }));
      sockets.send(path, text);
      return answer();
    },

    /** Sends a frame to the account sockets of a user, such as a changed bot on "kv_order". */
    'POST /local/push': ({ body }) => {
      const { account, channel, data } = body(readPush);
      pushes.send(knownUser(state, account).id, channel, data);
      return answer();
    },

    /**
     * Expires all tokens of one use. The use "code" expires all sent codes, and allows new ones at
     * once; "session" ends all operations that wait for their next step.
     */
    'POST /local/expire': ({ body }) => {
      const { use } = body(
        record({ use: oneOf('access', 'refresh', 'trading', 'code', 'session') }),
      );
      for (const token of state.accountTokens.values()) if (token.use === use) token.expireAt = 0;
      if (use === 'trading') for (const token of state.tradingTokens.values()) token.expireAt = 0;
      if (use === 'code') for (const code of state.codes) code.sentAt = code.expireAt = 0;
      if (use === 'session') state.operations.clear();
      return answer();
    },

    'POST /local/reset': () => {
      Object.assign(state, seedState());
      faults.clear();
      return answer();
    },
  };
  return (method: string, path: string, call: LocalCall): Reply => {
    const name = `${method} ${path}`;
    const run = Object.hasOwn(calls, name) ? calls[name] : undefined;
    return run ? run(call) : refuse(refusalCode.unknownPath, `there is no ${name}`);
  };
}
