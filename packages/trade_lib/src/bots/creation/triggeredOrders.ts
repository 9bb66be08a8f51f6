/*
 * Maps the forms for orders that wait for a price condition to a `BotOrder`. Stop limits and
 * trailing stops are created at the shared path, the other two at a path of their own type. None
 * of them sets `skipsLimitCheck`, so `createOrder` runs its filter before sending them.
 */
import type {
  SmartTradeParams,
  STProParams,
  StopLimitParam,
  TrailingStopLimitParam,
} from '../../orders/CreateOrderRequest';
import { type BotOrder, orNull, pathOfType, SHARED_PATH } from './BotOrder';

/**
 * The order itself is nested in `customParam`, with `stop` and `limit` beside it. Its `price` is
 * sent under the name `placed`.
 */
export function stopLimit({ stop, limit, customParam }: StopLimitParam): BotOrder {
  const { type, base, quote, side, amount, price } = customParam;
  return {
    kv_order_type: type,
    path: SHARED_PATH,
    base,
    quote,
    kv_order_data: { amount, stop, limit, placed: price, side },
  };
}

/**
 * Two types are sent: `kv_order_type` names the bot, and `type` inside the data is the form's
 * `conditionType`. An empty `amount` or `quantity` becomes null.
 */
export function stopLimitPro(order: STProParams): BotOrder {
  return {
    kv_order_type: order.type,
    path: pathOfType(order.type),
    base: order.base,
    quote: order.quote,
    kv_order_data: {
      type: order.conditionType,
      side: order.side,
      condition: order.condition,
      condition_direction: order.condition_direction,
      price: order.price,
      amount: orNull(order.amount),
      quantity: orNull(order.quantity),
    },
  };
}

/**
 * Only the three percent fields turn into null when empty; the others are passed on just as the
 * form gives them.
 */
export function smartTrade(order: SmartTradeParams): BotOrder {
  return {
    kv_order_type: order.type,
    path: pathOfType(order.type),
    base: order.base,
    quote: order.quote,
    kv_order_data: {
      smart_type: order.smart_type,
      buy: order.buy,
      trigger: order.trigger,
      amount: order.amount,
      trailing_percentage: order.trailing_percentage,
      loss_stop: order.loss_stop,
      trailing_buy_percent: orNull(order.trailing_buy_percent),
      trigger_profit_percent: orNull(order.trigger_profit_percent),
      stop_loss_percent: orNull(order.stop_loss_percent),
    },
  };
}

/**
 * Describes a new trailing stop. A trailing sale is created in the same way, but buys nothing
 * first.
 */
export function trailingStop(order: TrailingStopLimitParam): BotOrder {
  // The order's own `type` isn't read: a `trailing_sell` is also sent as `trailing_stop`.
  const { base, quote, buy, trigger, trailing_percentage, amount, loss_stop } = order;
  return {
    kv_order_type: 'trailing_stop',
    path: SHARED_PATH,
    base,
    quote,
    kv_order_data: { buy, trigger, trailing_percentage, amount, loss_stop },
  };
}
