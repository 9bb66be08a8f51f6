import { decimalText, sumOf, tidy } from '../core/amounts';
import { answer, refusalCode, refuse } from '../core/reply';
import type { Services } from '../core/services';
import { filledText, oneOf, record } from '../core/shapes';
import type { Bot } from './bot';
import { clientClockOf, snapshotOf } from './botContext';
import { worth } from './ledger';
import { botRecord } from './record';

/** Running bots that anyone may look at and copy, and figures over all of them. */
export function pool({ router, state }: Services): void {
  const open = { access: 'open' } as const;
  const account = { access: 'account' } as const;
  const running = () => state.bots.filter(({ stage }) => stage === 'running');
  const profitOf = ({ ledger, strategy }: Bot): number =>
    worth(ledger, strategy.earnCoin, snapshotOf(state)) - strategy.invested();

  const publicRecords = (bots: readonly Bot[], query: URLSearchParams) => {
    const matching = bots.filter(
      (bot) =>
        bot.type === query.get('kv_order_type') &&
        (query.get('exchange') ?? bot.exchange) === bot.exchange &&
        (query.get('base') ?? bot.base) === bot.base &&
        (query.get('quote') ?? bot.quote) === bot.quote,
    );
    // Neither the owner of a bot nor its key is made public.
    return matching.map((bot) => {
      const {
        user_id: _user,
        key_id: _key,
        ...publicFields
      } = botRecord(bot, clientClockOf(state));
      const percent = tidy(profitOf(bot) / bot.strategy.invested());
      return { ...publicFields, bot_id: bot.id, profit_percent: decimalText(percent) };
    });
  };
  router.get('tradeServiceHost', '/pool/bots', open, ({ query }) =>
    answer(publicRecords(running(), query)),
  );
  router.get('tradeServiceHost', '/pool/my_bots', account, ({ user, query }) =>
    answer(
      publicRecords(
        running().filter(({ userId }) => userId === user.id),
        query,
      ),
    ),
  );
  router.post('tradeServiceHost', '/pool/copy_bot', account, ({ body }) => {
    const { bot_id } = body(record({ bot_id: filledText }));
    const copied = running().find(({ id }) => id === bot_id);
    if (!copied) return refuse(refusalCode.malformed, 'this bot is not in the pool');
    return answer({ bot_id, kv_order_type: copied.type });
  });

  router.get('tradeServiceHost', '/order/statistic/bots', open, () => {
    const kinds = [...new Set(running().map(({ type }) => type))];
    return answer(
      kinds.map((kind) => ({
        kv_order_type: kind,
        count: running().filter(({ type }) => type === kind).length,
      })),
    );
  });
  router.get('tradeServiceHost', '/order/grid_pro/bearish_ratio', open, ({ query }) => {
    const [base = '', quote = ''] = (query.get('pair') ?? '').toUpperCase().split('_');
    const grids = running().filter((bot) => bot.base === base && bot.quote === quote);
    const bearish = grids.filter(({ strategy }) => strategy.earnCoin === base);
    return answer({ bearish_ratio: grids.length > 0 ? bearish.length / grids.length : 0.5 });
  });
  router.get('tradeServiceHost', '/order/grid_profits', account, ({ user, query }) => {
    const bots = running().filter(
      ({ userId, type }) => userId === user.id && (query.get('type') || type) === type,
    );
    const profits = bots.map((bot) => ({
      kv_order_id: bot.id,
      currency: bot.strategy.earnCoin,
      profit: profitOf(bot),
    }));
    const currencies = [...new Set(profits.map(({ currency }) => currency))].map((currency) => ({
      currency,
      profit: tidy(sumOf(profits, (row) => (row.currency === currency ? row.profit : 0))),
    }));
    const { price } = snapshotOf(state);
    return answer({
      total_profit: tidy(
        sumOf(currencies, ({ currency, profit }) => profit * price(currency, 'USDT')),
      ),
      total_currencies: currencies,
      profit_data: profits,
    });
  });

  for (const verb of ['ask', 'query'] as const) {
    router.post('tradeServiceHost', `/order/${verb}_trade_permission`, account, ({ body }) => {
      body(record({ use: oneOf('grid') }));
      return answer();
    });
  }
}
