/*
 * Maps the forms for recurring purchases, timed orders, rebalancing and two kinds of arbitrage to
 * a `BotOrder`. The first two use the shared path, the others a path made from their type. Both
 * arbitrage builders skip the limit check, because the pair in `base` and `quote` is only one of
 * their two markets.
 */
import type {
  AIPParam,
  CMFSAParams,
  FSAParams,
  SmartRebalanceParam,
  TWAPParam,
} from '../../orders/CreateOrderRequest';
import { type BotOrder, orNull, pathOfType, SHARED_PATH, whenSet } from './BotOrder';

/**
 * The form has no side to choose: this bot is sent as a buyer in every case.
 */
export function dca({ type, base, quote, per_volume, interval }: AIPParam): BotOrder {
  return {
    kv_order_type: type,
    path: SHARED_PATH,
    base,
    quote,
    kv_order_data: { per_volume, interval, side: 'buy' },
  };
}

/**
 * An empty `interval` is left out of the data rather than sent as null.
 */
export function twap(order: TWAPParam): BotOrder {
  const { type, base, quote, total_volume, total_times, side, interval } = order;
  return {
    kv_order_type: type,
    path: SHARED_PATH,
    base,
    quote,
    kv_order_data: { total_volume, total_times, side, ...whenSet('interval', interval) },
  };
}

/**
 * `investment` is counted in the quote coin and sent as `quote_total_investment`. `index_id` is
 * left out when empty.
 */
export function rebalance(order: SmartRebalanceParam): BotOrder {
  return {
    kv_order_type: order.type,
    path: pathOfType(order.type),
    // The service expects "_" as the base coin of a rebalance bot, whose several coins are listed
    // in `portfolio`.
    base: '_',
    quote: order.quote,
    kv_order_data: {
      portfolio: order.portfolio,
      kv_order_sub_type: order.subType,
      quote_total_investment: order.investment,
      rebalance_enabled: order.rebalance_enabled,
      rebalance_trigger_type: order.rebalance_trigger_type,
      rebalance_param: order.rebalance_param,
      ...whenSet('index_id', order.index_id),
    },
  };
}

/**
 * The spot market fills the common fields, and its exchange replaces the key's market in the
 * request. The swap market, with its own key, goes into `kv_order_data`.
 */
export function arbitrage(order: FSAParams): BotOrder {
  return {
    kv_order_type: order.type,
    path: pathOfType(order.type),
    exchange: order.spotExchange,
    base: order.spotBase,
    quote: order.spotQuote,
    skipsLimitCheck: true,
    kv_order_data: {
      swap_exchange: order.swapExchange,
      swap_key_id: order.swap_key_id,
      swap_base: order.swapBase,
      swap_quote: order.swapQuote,
      investment: order.investment,
      leverage: order.leverage,
      direction: order.direction,
      price_diff_limit: order.price_diff_limit,
      price_ratio: orNull(order.price_ratio),
    },
  };
}

/**
 * Sets no `exchange`, so `createOrder` falls back to the market of the key.
 */
export function coinMarginedArbitrage(order: CMFSAParams): BotOrder {
  return {
    kv_order_type: order.type,
    path: pathOfType(order.type),
    base: order.base,
    quote: order.quote,
    skipsLimitCheck: true,
    kv_order_data: {
      swap_exchange: order.swap_exchange,
      swap_key_id: order.swap_key_id,
      swap_base: order.swap_base,
      swap_quote: order.swap_quote,
      investment: order.investment,
      open_price_diff_limit: order.open_price_diff_limit,
    },
  };
}
