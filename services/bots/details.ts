/*
 * Serves what a client shows about a single bot: its record, its open and filled orders, paired
 * trades, profit chart, loan records and the lists peculiar to some bot types. Each route first
 * finds the bot through `botOf` or `ownBot`, then reads its ledger, history or strategy and
 * converts the result with the caller's clock. Nothing here changes a bot. Strategies implement
 * pairs, loans and special lists optionally, so the routes must cope with their absence.
 */
import { decimalText } from '../core/amounts';
import { matchesFilter } from '../core/matchesFilter';
import { answer, refusalCode, refuse } from '../core/reply';
import type { Services } from '../core/services';
import type { Bot } from './bot';
import { botOf, clientClockOf, ownBot } from './botContext';
import type { SimulatedOrder } from './ledger';
import { botRecord, orderRecord, pairRecord } from './record';

const PAIRS_PAGE_SIZE = 20;

/** Lists that only some bot types have, by the last part of their path. */
const specialLists = ['incomes', 'rebalance_records', 'snapshots'] as const;

export function botDetails({ router, state }: Services): void {
  const rules = { access: 'account' } as const;
  const recordsOf = ({ exchange }: Bot, orders: readonly SimulatedOrder[]) =>
    orders.map((order) => orderRecord(order, exchange, clientClockOf(state)));

  router.get('tradeServiceHost', '/orders/:type/:id/', rules, (call) => {
    const bot = botOf(state, call);
    // The ledger records filled trades, while open orders come from the strategy. The number of
    // placed orders is therefore the sum: 7 trades and 3 open orders give 10.
    const open = bot.strategy.openOrders().length;
    return answer({
      ...botRecord(bot, clientClockOf(state)),
      exchange_open_orders_count: open,
      placed_exchange_order_count: bot.ledger.trades.length + open,
    });
  });
  router.get('tradeServiceHost', '/orders/:type/:id/open_exchange_orders/', rules, (call) => {
    const bot = botOf(state, call);
    return answer(recordsOf(bot, bot.strategy.openOrders()));
  });
  router.get('tradeServiceHost', '/orders/:type/:id/closed_exchange_orders/', rules, (call) => {
    const bot = botOf(state, call);
    const orders = bot.ledger.trades.filter(({ tag }) => matchesFilter(call.query.get('tag'), tag));
    return answer({ results: recordsOf(bot, orders) });
  });
  router.get('tradeServiceHost', '/order/:id/exchange_orders', rules, (call) => {
    const bot = ownBot(state, { userId: call.user.id, id: call.parameter('id') });
    // A missing, empty or zero `pgnm` falls back to 10. A missing `pgno` becomes 0, which is the
    // first page, as pages count from 0 here.
    const size = Number(call.query.get('pgnm') || 10);
    const start = Number(call.query.get('pgno')) * size;
    // The ledger appends trades, so the newest is last. `toReversed` copies the list; reversing it
    // in place would scramble the ledger itself.
    return answer(recordsOf(bot, bot.ledger.trades.toReversed().slice(start, start + size)));
  });

  /** The paired trades of a bot, newest first. */
  const pairsOf = (bot: Bot) => {
    // A strategy that doesn't pair its trades yields an empty list, not a refusal.
    const pairs = bot.strategy.pairs?.() ?? [];
    return pairs.toReversed().map((pair) => pairRecord(pair, bot.exchange, clientClockOf(state)));
  };
  router.get('tradeServiceHost', '/orders/:type/:id/paired_exchange_orders/', rules, (call) => {
    const pairs = pairsOf(botOf(state, call));
    // Count the page token from the oldest pair, so that new pairs don't shift the pages.
    const end = Number(call.query.get('page_token') ?? pairs.length);
    // The token is the number of pairs not yet sent. With 45 pairs, the first page starts at 0 and
    // returns the token 25. If 2 pairs are added before the next call, start is 47 - 25 = 22,
    // which skips the 2 new pairs and the 20 already sent. The following token is 5, and the page
    // after that ends with null.
    const start = pairs.length - end;
    const remaining = end - PAIRS_PAGE_SIZE;
    return answer({
      results: pairs.slice(start, start + PAIRS_PAGE_SIZE),
      next_page_token: remaining > 0 ? String(remaining) : null,
    });
  });
  router.get('tradeServiceHost', '/order/:id/exchange_closed_orders', rules, (call) => {
    const limit = Number(call.query.get('limit') || PAIRS_PAGE_SIZE);
    const bot = ownBot(state, { userId: call.user.id, id: call.parameter('id') });
    return answer(pairsOf(bot).slice(0, limit));
  });
  router.get('tradeServiceHost', '/order/:type/:id/exchange_closed_orders_new', rules, (call) => {
    const limit = Number(call.query.get('limit') || PAIRS_PAGE_SIZE);
    return answer(pairsOf(botOf(state, call)).slice(0, limit));
  });

  router.get('tradeServiceHost', '/orders/:type/:id/history_chart/', rules, (call) => {
    const { history } = botOf(state, call);
    // `trades` is a running total, so the difference from the previous entry gives the trades of
    // that interval. The first entry has no predecessor and is compared with 0: totals of 4, 4 and
    // 9 become 4, 0 and 5.
    return answer(
      history.map(({ time, invested, profit, trades }, index) => ({
        timestamp: clientClockOf(state).clientTime(time),
        profit: decimalText(profit),
        balance: decimalText(invested + profit),
        transaction: trades - (history[index - 1]?.trades ?? 0),
        investment: decimalText(invested),
      })),
    );
  });
  router.get('tradeServiceHost', '/order/:id/loan_records', rules, (call) => {
    const { strategy } = ownBot(state, { userId: call.user.id, id: call.parameter('id') });
    const [page, size] = ['page', 'page_size'].map((name) => Number(call.query.get(name)));
    // Missing parameters arrive as 0 and become page 1 with 20 records; unlike `pgno` above, this
    // page number starts at 1. A bot without a loan gets an empty list.
    return answer(
      strategy.loan?.records(page || 1, size || 20, clientClockOf(state)) ?? { records: [] },
    );
  });

  for (const name of specialLists) {
    router.get('tradeServiceHost', `/orders/:type/:id/${name}/`, rules, (call) => {
      const bot = botOf(state, call);
      const list =
        bot.strategy.lists?.[name] ?? refuse(refusalCode.malformed, `a ${bot.type} has no ${name}`);
      // The strategy supplies a function rather than a finished list, because the times in the
      // entries depend on the caller's clock.
      const entries = list(clientClockOf(state));
      // Clients expect the snapshots as an array, and every other list as a page. A single page
      // contains the whole list.
      return answer(name === 'snapshots' ? entries : { results: entries, next_page_token: null });
    });
  }
}
