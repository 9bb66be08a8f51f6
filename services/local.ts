import type { Faults } from './core/faults';
import { readFault } from './core/faults';
import { pathOf } from './core/hosts';
import { answer, plain, type Reply, refusalCode, refuse } from './core/reply';
import { anyRecord, filledText, number, optional, type Reader, record } from './core/shapes';
import type { Sockets } from './core/sockets';
import { coinOf, setCoinPrice } from './prices';
import { issueAccountToken, type ServicesState, seedState } from './state';

interface LocalCall {
  readonly requestHost: string;
  body<T>(reader: Reader<T>): T;
}

/**
 * Switches for tests and for the app's simulated phone. No real service has them, so they stand
 * outside the router: they need no device parameters, and no fault ever hits them.
 */
export function createLocalCalls(state: ServicesState, faults: Faults, sockets: Sockets) {
  const calls: Record<string, (call: LocalCall) => Reply> = {
    /** Every pair that an exchange lists: the phone's own market database. */
    'GET /local/markets': () => plain(state.prices.markets),

    'GET /local/codes': () => plain(state.sentCodes),

    /** The texts that the app's settings store holds once this account has signed in. */
    'POST /local/session': ({ body, requestHost }) => {
      const { account } = body(record({ account: filledText }));
      const user =
        state.users.find((each) => each.account === account) ??
        refuse(refusalCode.malformed, `no user has the account ${account}`);
      const tokens = {
        access: { use: 'access', ...issueAccountToken(state, user.id, 'access') },
        refresh: { use: 'refresh', ...issueAccountToken(state, user.id, 'refresh') },
      };
      return plain({
        account_token: JSON.stringify(tokens),
        account_info_new: JSON.stringify({
          isInitialized: true,
          userId: user.id,
          accounts: [{ account, account_type: 'email' }],
          nickname: user.nickname,
          avatar: `http://${requestHost}${pathOf('avatarHost')}/default.png`,
          otpState: 'not_bound',
        }),
      });
    },

    /** The price stays where it is put until a call without `price` lets it walk again. */
    'POST /local/price': ({ body }) => {
      const { base, price } = body(record({ base: filledText, price: optional(number) }));
      const coin = coinOf(state.prices, base) ?? refuse(refusalCode.malformed, `no coin ${base}`);
      if (price !== undefined) setCoinPrice(coin, price);
      coin.held = price !== undefined;
      return answer();
    },

    'POST /local/ad_config': ({ body }) => {
      state.adConfig = body(anyRecord);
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
    'POST /local/sockets/send': ({ body }) => {
      const { path, text } = body(record({ path: filledText, text: filledText }));
      sockets.send(path, text);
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
