/*
 * Reports what a user's keys and bots are worth, in dollars unless a row names its currency. The
 * routes filter the shared `state.keys` and `state.bots` by owner, value each bot's ledger against
 * a market snapshot, and turn most sums into decimal text. Everything is computed anew for each
 * request and nothing is stored. The profit of the day depends on the history that bots record
 * while they run.
 */
import type { User } from '../account/accountState';
import { decimalText, sumOf, tidy } from '../core/amounts';
import { matchesFilter } from '../core/matchesFilter';
import { answer } from '../core/reply';
import type { Services } from '../core/services';
import { coinOf } from '../markets/prices';
import type { ServicesState } from '../state';
import { type Bot, profitOf } from './bot';
import { clientClockOf, snapshotOf } from './botContext';
import { worth } from './ledger';
import { botRecord } from './record';

const DAY = 86_400_000;

/** The value of a user's spot balances at the day's opening prices. */
function valueAtOpening({ keys, prices }: ServicesState, userId: string): number {
  const holdings = keys
    .filter((key) => key.userId === userId)
    .flatMap(({ balances }) => [...balances]);
  // A coin without a known opening price counts as 0. Otherwise, 1 free and 0.5 used ETH that
  // opened at 3000 add 4500.
  return tidy(
    sumOf(
      holdings,
      ([coin, { free, used }]) => (free + used) * (coinOf(prices, coin)?.openOfDay ?? 0),
    ),
  );
}

function botAsset(state: ServicesState, bot: Bot) {
  const { strategy, history, ledger } = bot;
  const snapshot = snapshotOf(state);
  // Ledger worth and profit are in the bot's `earnCoin`, so each figure needs this conversion
  // before it is shown as dollars.
  const dollars = (amount: number): number => amount * snapshot.price(strategy.earnCoin, 'USDT');
  const balance = worth(ledger, strategy.earnCoin, snapshot);
  const profit = profitOf(bot, snapshot);
  // History points are in order of time, so this finds the latest one that is at least a day old.
  // A younger or restarted bot has none, and its whole profit then counts as today's.
  const yesterday = history.findLast(({ time }) => time <= snapshot.now - DAY);
  const { user_order_name, kv_order_sub_type, portfolio } = strategy.data(clientClockOf(state));
  // `profitOf` subtracts the investment and the money moved in from the worth, so `balance -
  // profit` gives these two back: a worth of 1040 with a profit of 40 shows 1000.
  return {
    ...botRecord(bot, clientClockOf(state)),
    investment: decimalText(dollars(balance - profit)),
    assets_total_in_usd: decimalText(dollars(balance)),
    profit_today: decimalText(dollars(profit - (yesterday?.profit ?? 0))),
    total_profit: decimalText(dollars(profit)),
    kv_order_data: { user_order_name: user_order_name ?? null, kv_order_sub_type, portfolio },
  };
}

/** The value of a user's running bots in dollars, by the bots' type. */
function valueByType(state: ServicesState, userId: string): Record<string, string> {
  const values = new Map<string, number>();
  for (const { userId: owner, stage, type, ledger } of state.bots) {
    // Bots that are opening or closing still hold coins, so they count here, unlike in
    // `runningBots`.
    if (owner !== userId || stage === 'ended') continue;
    values.set(type, (values.get(type) ?? 0) + worth(ledger, 'USDT', snapshotOf(state)));
  }
  return Object.fromEntries([...values].map(([type, value]) => [type, decimalText(tidy(value))]));
}

/** Serves the value and the profit of a user's accounts and bots. */
export function assets({ router, state }: Services): void {
  const rules = { access: 'account' } as const;

  const runningBots = (user: User): Bot[] =>
    state.bots.filter(({ userId, stage }) => userId === user.id && stage === 'running');

  router.get('tradeServiceHost', '/assets/today', rules, ({ user }) =>
    answer({
      bot_assets: runningBots(user).map((bot) => botAsset(state, bot)),
      init_assets: decimalText(valueAtOpening(state, user.id)),
      withdraw: '0',
      deposit: '0',
    }),
  );
  router.get('tradeServiceHost', '/assets/today_init', rules, ({ user }) => {
    // The futures part adds up the wallets of these keys. A key without a futures account adds 0.
    const keys = state.keys.filter(({ userId }) => userId === user.id);
    return answer({
      spot_init_assets: decimalText(valueAtOpening(state, user.id)),
      fund_init_assets: '0',
      future_init_assets: decimalText(sumOf(keys, ({ id }) => state.futures.get(id)?.wallet ?? 0)),
      deposit: '0',
      withdraw: '0',
    });
  });

  router.get('tradeServiceHost', '/order/order_balance', rules, ({ user }) =>
    answer(valueByType(state, user.id)),
  );
  router.get('tradeServiceHost', '/order/grid_profits', rules, ({ user, query }) => {
    const bots = runningBots(user).filter(({ type }) => matchesFilter(query.get('type'), type));
    const profits = bots.map((bot) => ({
      kv_order_id: bot.id,
      currency: bot.strategy.earnCoin,
      profit: profitOf(bot, snapshotOf(state)),
    }));
    // Sums the rows of each currency first, since profits in different coins can't be added
    // directly.
    const currencies = [...new Set(profits.map(({ currency }) => currency))].map((currency) => ({
      currency,
      profit: tidy(sumOf(profits, (row) => (row.currency === currency ? row.profit : 0))),
    }));
    const { price } = snapshotOf(state);
    // The total is in USDT: 0.01 ETH at 3000 and 0.001 BTC at 50000 make 80.
    return answer({
      total_profit: tidy(
        sumOf(currencies, ({ currency, profit }) => profit * price(currency, 'USDT')),
      ),
      total_currencies: currencies,
      profit_data: profits,
    });
  });
}
