import { knownUser } from '../account/users';
import { advanceBots, clientClockOf } from '../bots/botContext';
import { botRecord } from '../bots/record';
import { positiveAmount } from '../core/amounts';
import { answer, plain } from '../core/reply';
import type { Services } from '../core/services';
import { anyRecord, filledText, oneOf, record } from '../core/shapes';
import { futuresOf } from '../futures/account';
import { matchFutures } from '../futures/orders';
import { findMarket, movePrices } from '../markets/prices';
import { busyGrid, gridFleet } from '../seed/bots';
import { seedBots } from '../seed/seedBots';
import { matchOrders, spotOrderRecord } from '../spot/orders';
import { advanceWithdrawals } from '../wallet/withdrawals';
import type { LocalCalls } from './localCall';

/**
 * The maximum number of steps in which a jump in time is simulated. A longer jump has larger steps.
 */
const MAX_PRICE_STEPS = 3600;

/** Requests for tests that read or change the trading data of the server. */
export function tradingCalls({ state, pushes }: Services): LocalCalls {
  return {
    /** All bots, orders and keys of a user as the server stores them: `/local/orders?account=…`. */
    'GET /local/orders': ({ query }) => {
      const user = knownUser(state, query.get('account') ?? '');
      const ofUser = <T extends { readonly userId: string }>(all: readonly T[]): T[] =>
        all.filter(({ userId }) => userId === user.id);
      return plain({
        bots: ofUser(state.bots).map((bot) => ({
          ...botRecord(bot, clientClockOf(state)),
          stage: bot.stage,
          holdings: Object.fromEntries(bot.ledger.holdings),
        })),
        orders: ofUser(state.spotOrders).map((order) => ({
          ...spotOrderRecord(state, order),
          exchange: order.exchange,
          key_id: order.keyId,
        })),
        keys: ofUser(state.keys).map(({ id, exchange, balances }) => ({
          key_id: id,
          exchange,
          balances: Object.fromEntries(balances),
          futures: futuresOf(state, { id }).wallet,
        })),
      });
    },

    /** Sets the clock forward and simulates all prices, bots, orders and withdrawals until then. */
    'POST /local/time': ({ body }) => {
      const { seconds } = body(record({ seconds: positiveAmount }));
      const steps = Math.min(Math.ceil(seconds), MAX_PRICE_STEPS);
      for (let step = 0; step < steps; step += 1) {
        state.skippedMs += Math.round((seconds * 1000) / steps);
        movePrices(state.prices);
        matchOrders(state, pushes);
        matchFutures(state);
        advanceBots(state, pushes);
        advanceWithdrawals(state);
      }
      return answer();
    },

    /**
     * Sets the maintenance of a pair. The state 0 ends it, 1 warns users, and 2 forbids all
     * trading.
     */
    'POST /local/pair': ({ body }) => {
      const pair = body(record({ base: filledText, quote: filledText, state: oneOf(0, 1, 2) }));
      const symbol = `${pair.base}/${pair.quote}`;
      if (pair.state === 0) state.pairStates.delete(symbol);
      else state.pairStates.set(symbol, pair.state);
      return answer();
    },

    /**
     * Adds `count` running grids on the pairs of all keys of a user. They began some time ago, so
     * clients find them only in the lists of bots.
     */
    'POST /local/grids': ({ body }) => {
      const { account, count } = body(record({ account: filledText, count: positiveAmount }));
      const user = knownUser(state, account);
      const keys = state.keys.filter(({ userId }) => userId === user.id);
      const pairs = [...state.prices.coins.keys()].flatMap((coin) =>
        keys.flatMap(({ exchange }) => findMarket(state.prices, exchange, coin, 'USDT') ?? []),
      );
      seedBots(state, gridFleet(account, pairs, count));
      return answer();
    },

    'POST /local/busy_grid': ({ body }) => {
      const { account, lines } = body(record({ account: filledText, lines: positiveAmount }));
      seedBots(state, [busyGrid(account, lines)]);
      return answer();
    },

    /**
     * Puts a record at the top of a user's list of bots, for example one that clients can't read.
     */
    'POST /local/bots': ({ body }) => {
      const injected = body(record({ account: filledText, record: anyRecord }));
      state.injectedBots.push({
        userId: knownUser(state, injected.account).id,
        record: injected.record,
      });
      return answer();
    },
  };
}
