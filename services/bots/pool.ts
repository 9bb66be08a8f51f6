/*
 * Filters the shared list of bots anew for each request, so a bot disappears from these answers as
 * soon as it leaves the running stage. Both listing routes pass their bots through
 * `publicRecords`, which applies the query, removes private fields and adds the profit. The copy
 * route creates nothing: it only confirms the id and tells the type.
 */
import { decimalText, tidy } from '../core/amounts';
import { matchesFilter } from '../core/matchesFilter';
import { answer, refusalCode, refuse } from '../core/reply';
import type { Services } from '../core/services';
import { filledText, record } from '../core/shapes';
import { type Bot, profitOf } from './bot';
import { clientClockOf, snapshotOf } from './botContext';
import { botRecord } from './record';

/** Serves the running bots that everybody may see and copy, and statistics of all running bots. */
export function pool({ router, state }: Services): void {
  const open = { access: 'open' } as const;
  const account = { access: 'account' } as const;
  const runningBots = () => state.bots.filter(({ stage }) => stage === 'running');

  const publicRecords = (bots: readonly Bot[], query: URLSearchParams) => {
    // The type must match exactly, so a request without `kv_order_type` gets an empty list.
    const matching = bots.filter(
      (bot) =>
        bot.type === query.get('kv_order_type') &&
        matchesFilter(query.get('exchange'), bot.exchange) &&
        matchesFilter(query.get('base'), bot.base) &&
        matchesFilter(query.get('quote'), bot.quote),
    );
    // Leave out the owners and keys of the bots: the pool is public.
    return matching.map((bot) => {
      const {
        user_id: _user,
        key_id: _key,
        ...publicFields
      } = botRecord(bot, clientClockOf(state));
      // Despite the name of the field this is a fraction: a profit of 10 on 200 invested gives
      // 0.05.
      const percent = tidy(profitOf(bot, snapshotOf(state)) / bot.strategy.invested());
      return { ...publicFields, bot_id: bot.id, profit_percent: decimalText(percent) };
    });
  };
  router.get('tradeServiceHost', '/pool/bots', open, ({ query }) =>
    answer(publicRecords(runningBots(), query)),
  );
  router.get('tradeServiceHost', '/pool/my_bots', account, ({ user, query }) =>
    answer(
      publicRecords(
        runningBots().filter(({ userId }) => userId === user.id),
        query,
      ),
    ),
  );
  router.post('tradeServiceHost', '/pool/copy_bot', account, ({ body }) => {
    const { bot_id } = body(record({ bot_id: filledText }));
    const copied = runningBots().find(({ id }) => id === bot_id);
    if (!copied) refuse(refusalCode.malformed, 'this bot is not in the pool');
    return answer({ bot_id, kv_order_type: copied.type });
  });

  router.get('tradeServiceHost', '/order/statistic/bots', open, () => {
    // Types come from the running bots themselves, so a type without any is missing instead of
    // having a count of 0.
    const types = [...new Set(runningBots().map(({ type }) => type))];
    return answer(
      types.map((type) => ({
        kv_order_type: type,
        count: runningBots().filter((bot) => bot.type === type).length,
      })),
    );
  });
  router.get('tradeServiceHost', '/order/grid_pro/bearish_ratio', open, ({ query }) => {
    // The pair "btc_usdt" becomes BTC and USDT. A missing pair leaves two empty strings instead of
    // undefined.
    const [base = '', quote = ''] = (query.get('pair') ?? '').toUpperCase().split('_');
    const grids = runningBots().filter((bot) => bot.base === base && bot.quote === quote);
    const bearish = grids.filter(({ strategy }) => strategy.earnCoin === base);
    // One bot of four that earns its base coin gives 0.25. Without bots the ratio is the neutral
    // 0.5, which avoids dividing 0 by 0.
    return answer({ bearish_ratio: grids.length > 0 ? bearish.length / grids.length : 0.5 });
  });
}
