/*
 * Converts bots, transfers, orders and pairs into the records that clients read, with amounts as
 * decimal text and times on the client's clock. A bot has two statuses: a coarse one for lists,
 * and an inner one that names the current step. Both derive from the stage, the first remaining
 * step and the ending, and nothing here changes the bot.
 */
import { decimalText } from '../core/amounts';
import type { Bot, Transfer } from './bot';
import type { Pair, SimulatedOrder } from './ledger';
import type { ClientClock } from './strategy';

/** The bot's status for lists. Most of the steps in which it starts count as "open". */
function statusOf({ stage, steps, ending }: Bot): string {
  // The first entry is the current step. It is undefined when no steps are left.
  const step = steps[0]?.name;
  if (stage === 'ended') return ending?.status ?? 'canceled';
  // A bot that closes with the status "closed" isn't being cancelled, so it falls through and
  // stays "open" until it has ended.
  if (stage === 'closing' && ending?.status !== 'closed') {
    return step === 'pre-cancel' ? step : 'canceling';
  }
  return stage === 'opening' && step === 'prepare' ? step : 'open';
}

/** The status in the bot's `kv_order_data`, which names the current step. */
function innerStatusOf(bot: Bot): string {
  // Once the bot has ended, both statuses agree.
  if (bot.stage === 'ended') return statusOf(bot);
  // A pending step comes first, then the state that the strategy reports, if it has one, and
  // "running" as the last resort.
  return bot.steps[0]?.name ?? bot.strategy.runningState?.() ?? 'running';
}

export const transferRecord = ({ id, status, error, type, direction, amount, coin }: Transfer) => ({
  transfer_id: id,
  status,
  error,
  type,
  direction,
  amount: decimalText(amount),
  coin,
});

/** Converts a bot into the record that clients receive in lists, details and pushes. */
export function botRecord(bot: Bot, clock: ClientClock) {
  // The strategy's own data is spread first into `kv_order_data`, so the common fields after it
  // win over fields of the same name. A bot without transfers gets null, not an empty list.
  const { ending, strategy, transfers } = bot;
  return {
    kv_order_id: bot.id,
    user_id: bot.userId,
    kv_order_type: bot.type,
    base: bot.base,
    quote: bot.quote,
    exchange: bot.exchange,
    create_time: clock.clientTime(bot.createdAt),
    close_time: bot.closedAt === undefined ? null : clock.clientTime(bot.closedAt),
    status: statusOf(bot),
    key_id: bot.keyId,
    transfer_record: transfers.length > 0 ? transfers.map(transferRecord) : null,
    note: bot.note,
    close_note: bot.closeNote,
    copy_type: bot.copyType,
    kv_order_data: {
      ...strategy.data(clock),
      status: innerStatusOf(bot),
      reason_by: ending?.reason ?? null,
      error: ending?.reason ?? null,
      convert_into_earn_coin: ending?.convert ?? false,
      // Leave the field out when it is undefined: it would replace that of `strategy.data`.
      ...(ending?.canRetry === undefined ? {} : { can_retry: ending.canRetry }),
    },
  };
}

/**
 * Takes `clientTime` out of the clock and calls it alone, so a clock must not rely on `this`.
 */
export function orderRecord(order: SimulatedOrder, exchange: string, { clientTime }: ClientClock) {
  // Orders fill completely or not at all: `filled` is either the whole amount or 0.
  const isFilled = order.filledAt !== undefined;
  // A filled order of 3 coins at 20 costs 60. An open one has cost nothing yet.
  const cost = isFilled ? order.price * order.amount : 0;
  return {
    exchange_order_id: order.id,
    exchange,
    type: order.type,
    base: order.base,
    quote: order.quote,
    symbol: `${order.base}/${order.quote}`,
    timestamp: clientTime(order.placedAt),
    lastTradeTimestamp: order.filledAt === undefined ? null : clientTime(order.filledAt),
    tag: order.tag,
    side: order.side,
    price: decimalText(order.price),
    amount: decimalText(order.amount),
    filled: decimalText(isFilled ? order.amount : 0),
    cost: decimalText(cost),
    average: decimalText(isFilled ? order.price : 0),
    fee: decimalText(order.fee),
    fee_coin: order.quote,
    fee_in_quote: decimalText(order.fee),
    fee_refund_in_quote: '0',
    fee_income_cost: '0',
    fee_income_coin: order.quote,
    status: isFilled ? 'closed' : 'open',
  };
}

/**
 * A side without an order is passed on as it is.
 */
export const pairRecord = ({ buy, sell }: Pair, exchange: string, clock: ClientClock) => ({
  buy: buy && orderRecord(buy, exchange, clock),
  sell: sell && orderRecord(sell, exchange, clock),
});
