/*
 * Registers the routes through which users act on their existing bots: stopping, restarting,
 * taking profit, setting fee rates and triggers, and changes specific to a type. A handler looks
 * up the bot first, then checks its stage, type or strategy, and only then changes it. A refusal
 * ends the handler at once, so the code after a check can rely on it. Except for the fee rate
 * route, every handler pushes the changed bot to its owner before it answers.
 */
import { amount } from '../core/amounts';
import { matchesFilter } from '../core/matchesFilter';
import { answer, refusalCode, refuse } from '../core/reply';
import type { Services } from '../core/services';
import {
  anyRecord,
  anything,
  filledText,
  flag,
  list,
  oneOf,
  optional,
  record,
  text,
} from '../core/shapes';
import { PAIR_STATE, type ServicesState } from '../state';
import { type Bot, beginClosing, recover } from './bot';
import { botOf, notifyOwner, ownBot, snapshotOf } from './botContext';
import { olderTypes } from './botTypes';
import { type PathFamily, refusal, refusalByPath } from './refusals';

const readBotId = record({ kv_order_id: filledText });
const readCancel = record({
  kv_order_id: filledText,
  convert_into_earn_coin: optional(flag),
  close_note: optional(text),
});
const readFeeRate = record({
  kv_order_id: filledText,
  set_to_exchange: oneOf(0, 1),
  fee_rate: amount,
});
const readTriggers = list(
  record({ type: filledText, price: optional(amount), direction: optional(amount) }),
);

/**
 * The part of an ending that all cancel routes share. Each caller adds `convert` itself.
 */
const userCancel = { reason: 'user_cancel', status: 'canceled' } as const;

/** Changes that only some bot types support. Each change has a route with its name. */
const changes = ['interrupt', 'rename', 'update_rebalance_param', 'update_portfolio'] as const;

/**
 * Shared by both single-bot cancel routes. `path` only selects the refusal code: a closed pair
 * gives -50 under "/order/" and -50005 under "/orders/".
 */
function stop(
  state: ServicesState,
  path: PathFamily,
  bot: Bot,
  { convert_into_earn_coin, close_note }: ReturnType<typeof readCancel>,
): void {
  const { base, quote, ending, stage } = bot;
  // Cancelling a bot that has ended but could start again gives up the retry. This must come
  // before the next check, which would refuse every ended bot. A second cancel finds `canRetry`
  // false and is refused there.
  if (stage === 'ended' && ending?.canRetry) {
    bot.ending = { ...ending, canRetry: false };
    return;
  }
  if (stage === 'closing' || stage === 'ended') {
    refuse(refusal.alreadyStopped, 'the bot has stopped already');
  }
  const convert = convert_into_earn_coin ?? false;
  // Only a conversion has to sell coins, so a closed pair doesn't prevent a plain cancel. The
  // check precedes the assignments below, so that a refused request leaves the bot as it was.
  if (convert && state.pairStates.get(`${base}/${quote}`) === PAIR_STATE.closed) {
    refuse(refusalByPath[path].forbidden, 'nothing can be sold on this pair now', { base, quote });
  }
  bot.closeNote = close_note ?? null;
  beginClosing(bot, { ...userCancel, convert });
}

export function operation({ router, state, pushes }: Services): void {
  const rules = { access: 'account' } as const;
  const pushToOwner = (bot: Bot) => notifyOwner(state, pushes, bot);

  router.post('tradeServiceHost', '/order/cancel', rules, ({ user, body }) => {
    const payload = body(readCancel);
    const bot = ownBot(state, { userId: user.id, id: payload.kv_order_id });
    if (!olderTypes.includes(bot.type)) {
      refuse(refusalCode.malformed, `a ${bot.type} is stopped by a call of its own`);
    }
    stop(state, '/order/', bot, payload);
    pushToOwner(bot);
    return answer();
  });
  router.post('tradeServiceHost', '/orders/:type/:id/cancel/', rules, (call) => {
    const bot = botOf(state, call);
    const payload = call.body(readCancel);
    // The path and the body both name the bot, and the two ids must agree.
    if (olderTypes.includes(bot.type) || payload.kv_order_id !== bot.id) {
      refuse(refusalCode.malformed, `this is no call to stop ${bot.type} ${payload.kv_order_id}`);
    }
    stop(state, '/orders/', bot, payload);
    pushToOwner(bot);
    return answer();
  });
  router.post('tradeServiceHost', '/order/cancel_all', rules, ({ user, body }) => {
    const { exchange, key_id, kv_order_type } = body(anyRecord);
    // Bots that are already closing or ended are left out instead of refused. The filter builds a
    // separate array, so the stages that change in the loop don't affect the selection or the ids
    // in the answer.
    const bots = state.bots.filter(
      (bot) =>
        bot.userId === user.id &&
        (bot.stage === 'opening' || bot.stage === 'running') &&
        matchesFilter(exchange, bot.exchange) &&
        matchesFilter(key_id, bot.keyId) &&
        matchesFilter(kv_order_type, bot.type),
    );
    for (const bot of bots) {
      // Without a conversion nothing depends on the state of the pair, so `stop` and its checks
      // aren't needed here.
      beginClosing(bot, { ...userCancel, convert: false });
      pushToOwner(bot);
    }
    return answer(bots.map(({ id }) => id));
  });

  router.post('tradeServiceHost', '/order/recover', rules, ({ user, body }) => {
    const bot = ownBot(state, { userId: user.id, id: body(readBotId).kv_order_id });
    // Also refuses a bot without an ending, and one whose retry was given up by a cancel.
    if (!bot.ending?.canRetry) refuse(refusal.badParams, 'this bot cannot start again');
    recover(bot);
    pushToOwner(bot);
    return answer();
  });
  router.post('tradeServiceHost', '/order/take_profit', rules, ({ user, body }) => {
    const bot = ownBot(state, { userId: user.id, id: body(readBotId).kv_order_id });
    if (bot.stage !== 'ended' || !bot.strategy.takeProfit) {
      refuse(refusal.badParams, 'there is no profit to take');
    }
    bot.strategy.takeProfit();
    pushToOwner(bot);
    return answer();
  });
  router.post('tradeServiceHost', '/order/update_grid_fee_rate', rules, ({ user, body }) => {
    const { kv_order_id, set_to_exchange, fee_rate } = body(readFeeRate);
    const chosen = ownBot(state, { userId: user.id, id: kv_order_id });
    // With `set_to_exchange` 1 the given bot only determines the exchange: the rate goes to all
    // bots of the user there, whatever their type or stage. With 0 it goes to the given bot alone.
    const bots = set_to_exchange
      ? state.bots.filter(
          ({ userId, exchange }) => userId === user.id && exchange === chosen.exchange,
        )
      : [chosen];
    // Strategies without a fee rate are skipped silently.
    for (const { strategy } of bots) strategy.setFeeRate?.(fee_rate);
    return answer();
  });

  router.post('tradeServiceHost', '/orders/:type/:id/trigger_price/', rules, (call) => {
    const bot = botOf(state, call);
    const triggers = call.body(readTriggers);
    if (bot.stage === 'closing' || bot.stage === 'ended') {
      refuse(refusal.alreadyStopped, 'the bot has stopped already');
    }
    for (const { type, price, direction } of triggers) {
      if (!bot.strategy.setTrigger) refuse(refusalCode.malformed, `a ${bot.type} has no triggers`);
      bot.strategy.setTrigger({ type, price, direction: direction ?? 1 });
    }
    pushToOwner(bot);
    // A trigger without a price is answered with null, since JSON would drop an undefined field.
    return answer(triggers.map(({ type, price }) => ({ type, price: price ?? null })));
  });
  for (const change of changes) {
    router.post('tradeServiceHost', `/orders/:type/:id/${change}/`, rules, (call) => {
      const bot = botOf(state, call);
      // The function is called detached from its object, so implementations in a strategy can't
      // use `this`. An arbitrage, for example, offers `interrupt` but is refused for `rename`.
      const applyChange = bot.strategy.changes?.[change];
      if (!applyChange) refuse(refusalCode.malformed, `a ${bot.type} knows no ${change}`);
      // The body isn't checked for a shape here. Each strategy has to validate what it reads from
      // it.
      const changed = applyChange(call.body(anything), snapshotOf(state));
      pushToOwner(bot);
      return answer(changed);
    });
  }
}
