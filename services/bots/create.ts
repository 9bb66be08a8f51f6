/*
 * Turns a client's request into a running bot held in the shared state. The routes read the body,
 * then `create` runs the creation rules, the decimal check, `createBot` and the owner's
 * notification in that order, so a refusal from either check leaves no bot behind. `createBot` can
 * also be called directly with a chosen snapshot, but then neither check has run.
 */
import { amount } from '../core/amounts';
import { answer, refusalCode, refuse } from '../core/reply';
import type { Services } from '../core/services';
import { anyRecord, filledText, flag, oneOf, optional, record, text } from '../core/shapes';
import { feeRateOf } from '../exchangeRules';
import { nextId } from '../ids';
import { findTooPreciseField, marketRules } from '../spot/listing';
import type { ServicesState } from '../state';
import { type Bot, startBot } from './bot';
import { futuresAccount, spotAccount } from './botAccounts';
import { notifyOwner, snapshotOf } from './botContext';
import { type CreationPath, createDraftOf, usesFuturesAccount } from './botTypes';
import { checkCreation } from './creationRules';
import { createLedger, type MarketSnapshot } from './ledger';
import { refusal } from './refusals';

/**
 * Only the outer fields are checked here. `kv_order_data` may be any record, because its contents
 * depend on the bot type and are left to the draft function for that type.
 */
export const readBot = record({
  key_id: filledText,
  exchange: filledText,
  base: filledText,
  quote: filledText,
  note: optional(text),
  copy_from: optional(text),
  copy_type: optional(text),
  kv_order_type: filledText,
  kv_order_data: anyRecord,
  ignore_state: optional(flag),
});
type BotRequest = ReturnType<typeof readBot>;

interface Creation {
  /**
   * Decides, together with the type, which draft function applies; a type without one for this
   * path is refused.
   */
  readonly path: CreationPath;
  readonly request: BotRequest;
  readonly userId: string;
  /** The time and the prices at which the bot is created; by default the current ones. */
  readonly snapshot?: MarketSnapshot;
}

/**
 * Creates a bot and starts it. Call `checkCreation` first: it checks whether the user may have
 * another bot.
 */
export function createBot(
  state: ServicesState,
  { path, request, userId, snapshot = snapshotOf(state) }: Creation,
): Bot {
  const { kv_order_type: type, key_id: keyId, exchange, base, quote } = request;
  const createDraft =
    createDraftOf(path, type) ?? refuse(refusalCode.malformed, `no ${type} is created by ${path}`);
  // The key must match both id and user, so another user's key counts as missing. A missing key
  // gives `undefined`, which differs from the non-empty `exchange`, and so ends in the same
  // refusal as a key for a different exchange.
  const key = state.keys.find((each) => each.id === keyId && each.userId === userId);
  if (key?.exchange !== exchange) {
    refuse(refusalCode.tradingTokenRefused, `no such key on ${exchange}`);
  }

  const accountOf = usesFuturesAccount(type) ? futuresAccount : spotAccount;
  const account = accountOf(state, keyId);
  const draft = createDraft({
    type,
    exchange,
    base,
    quote,
    account,
    snapshot,
    data: request.kv_order_data,
  });
  // Taken after the draft is built, so a request refused there never reaches the numbering.
  const id = nextId(state);
  const identity = {
    id,
    userId,
    keyId,
    type,
    exchange,
    base,
    quote,
    createdAt: snapshot.now,
    note: request.note ?? null,
    copyType: request.copy_type ?? null,
  };
  const bot = startBot(identity, createLedger(id, feeRateOf(exchange)), account, draft);
  // Comes last, so the bot is listed only once `startBot` has returned.
  state.bots.push(bot);
  return bot;
}

const readStopOrder = record({
  limit: optional(amount),
  price: optional(amount),
  amount: optional(amount),
});

/**
 * Types of bots that send the user's price and amount unchanged to the exchange. The exchange
 * refuses numbers with too many decimals, so these are checked here.
 */
const stopOrderTypes = ['stop-limit', 'stop_limit_pro'];

/**
 * Does nothing for other types. `limit` takes precedence over `price`: with limit 10.5 and price
 * 11, 10.5 is the value checked, and `price` counts only when `limit` is absent.
 */
function checkDecimals(state: ServicesState, request: BotRequest): void {
  if (!stopOrderTypes.includes(request.kv_order_type)) return;
  const order = readStopOrder(request.kv_order_data, 'kv_order_data');
  const tooPreciseField = findTooPreciseField(marketRules(state.prices, request), {
    price: order.limit ?? order.price,
    amount: order.amount,
  });
  if (tooPreciseField) refuse(refusal.badParams, `Invalid ${tooPreciseField}: too many decimals`);
}

/** Creates bots for users, and tells clients whether a user may do so. */
export function creation({ router, state, pushes }: Services): void {
  const rules = { access: 'account' } as const;

  const create = (path: CreationPath, request: BotRequest, userId: string) => {
    // Reduces three paths to two: `/orders/:type/` becomes `/orders/`, while both `/order/create`
    // and `/order/:type/create` become `/order/`.
    checkCreation(state, path === '/orders/:type/' ? '/orders/' : '/order/', {
      userId,
      keyId: request.key_id,
      type: request.kv_order_type,
      exchange: request.exchange,
      base: request.base,
      quote: request.quote,
      ignoreState: request.ignore_state ?? false,
    });
    checkDecimals(state, request);
    const bot = createBot(state, { path, request, userId });
    notifyOwner(state, pushes, bot);
    return answer({ kv_order_id: bot.id, kv_order_type: bot.type }, { status: 0 });
  };

  router.post('tradeServiceHost', '/order/create', rules, ({ user, body }) =>
    create('/order/create', body(readBot), user.id),
  );
  for (const path of ['/order/:type/create', '/orders/:type/'] as const) {
    router.post('tradeServiceHost', path, rules, (call) => {
      const request = call.body(readBot);
      const type = call.parameter('type');
      // The type is given twice and must agree: a `grid` body sent to `/order/stop-limit/create`
      // is refused before `create` runs.
      if (type !== request.kv_order_type) {
        refuse(
          refusalCode.malformed,
          `a ${request.kv_order_type} was sent to the call for ${type}`,
        );
      }
      return create(path, request, call.user.id);
    });
  }

  for (const verb of ['ask', 'query'] as const) {
    router.post('tradeServiceHost', `/order/${verb}_trade_permission`, rules, ({ body }) => {
      // The body is read only to check its shape; the result is dropped and the reply carries no
      // data.
      body(record({ use: oneOf('grid') }));
      return answer();
    });
  }
}
