/*
 * Moves money in and out of running bots and reports what can be moved. A POST picks its bot,
 * passes a chain of refusals and appends a `processing` record to that bot's own `transfers` list,
 * which the GET on the same path later reads back. The response carries only the new id, because
 * the outcome isn't known yet. A separate list offers the profit that several bots can release
 * together.
 */
import { positiveAmount } from '../core/amounts';
import { answer, refusalCode, refuse } from '../core/reply';
import type { Services } from '../core/services';
import { filledText, oneOf, record } from '../core/shapes';
import { OPERATOR } from '../exchangeRules';
import { nextId } from '../ids';
import type { ServicesState } from '../state';
import type { Bot } from './bot';
import { botOf, snapshotOf } from './botContext';
import { transferRecord } from './record';
import { refusal } from './refusals';
import type { TransferRequest } from './strategy';

const readRequest = record({
  type: oneOf('profit', 'margin', 'investment'),
  direction: oneOf('in', 'out'),
  amount: positiveAmount,
  coin: filledText,
});

/**
 * Starts a transfer between a bot and the user's account. The money moves two seconds later; a push
 * then tells clients the result.
 */
function startTransfer(state: ServicesState, bot: Bot, request: TransferRequest) {
  const { strategy, stage, transfers, type } = bot;
  const isMargin = request.type === 'margin';
  if (stage !== 'running') {
    refuse(isMargin ? refusal.marginOfStoppedBot : refusal.badParams, 'the bot does not run');
  }
  if (!strategy.checkTransfer) {
    refuse(refusalCode.malformed, `nothing moves in or out of a ${type}`);
  }
  // Finished transfers stay in the list, so only one that is still `processing` blocks the next.
  if (transfers.some(({ status }) => status === 'processing')) {
    refuse(isMargin ? refusal.marginPending : refusal.transferPending, 'one transfer at a time');
  }
  const snapshot = snapshotOf(state);
  // The result is ignored, so a strategy can stop the transfer only by throwing, as `refuse` does.
  // This must come before the id is taken and the record pushed, so that a refused request leaves
  // no trace in the list.
  strategy.checkTransfer(request, snapshot);
  const id = nextId(state);
  const startedAt = snapshot.now;
  transfers.push({ ...request, id, startedAt, status: 'processing', error: undefined });
  return answer({ transfer_id: id });
}

/**
 * Whether the profit of this bot can be released together with that of others. Arbitrage bots
 * release theirs one by one.
 */
const releasesProfit = ({ type, exchange }: Bot): boolean =>
  exchange === OPERATOR && ['grid_v3', 'grid_pro', 'short_grid'].includes(type);

export function transfers({ router, state }: Services): void {
  const rules = { access: 'account' } as const;

  // Both paths share one handler. The kind of transfer comes from `type` in the body, not from the
  // path.
  for (const path of ['/orders/:type/:id/transfer/', '/order/:type/:id/transfer-margin'] as const) {
    router.post('tradeServiceHost', path, rules, (call) =>
      startTransfer(state, botOf(state, call), call.body(readRequest)),
    );
  }
  router.get('tradeServiceHost', '/orders/:type/:id/transfer/', rules, (call) =>
    answer({ results: botOf(state, call).transfers.map(transferRecord) }),
  );

  router.get('tradeServiceHost', '/orders/statistical/extractable_profit/', rules, ({ user }) => {
    const own = state.bots.filter(({ userId, stage }) => userId === user.id && stage === 'running');
    const rows = own.filter(releasesProfit).map((bot) => ({
      kv_order_id: bot.id,
      kv_order_type: bot.type,
      base: bot.base,
      quote: bot.quote,
      max_amount: bot.strategy.releasableProfit?.() ?? 0,
      symbol: `${bot.base}/${bot.quote}`,
      withdraw_currency: bot.quote,
    }));
    // Strategies without `releasableProfit` got 0 above, so they drop out here together with bots
    // that have nothing to release.
    return answer(rows.filter(({ max_amount }) => max_amount > 0));
  });
}
