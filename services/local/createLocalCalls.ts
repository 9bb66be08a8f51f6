import { knownUser } from '../account/users';
import { type Faults, readFault } from '../core/faults';
import { answer, plain, type Reply, refusalCode, refuse } from '../core/reply';
import type { Services } from '../core/services';
import { anyRecord, anything, filledText, list, number, optional, record } from '../core/shapes';
import { coinOf, setCoinPrice } from '../markets/prices';
import { seedState } from '../seed/seedState';
import { accountCalls } from './accountCalls';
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
    ...accountCalls(services),
    ...tradingCalls(services),
    ...quotationCalls(services),

    /** All pairs of all exchanges, for the market database of the simulated phone. */
    'GET /local/markets': () => plain(state.prices.markets),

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

    'GET /local/reports': () => plain(state.reports),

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
