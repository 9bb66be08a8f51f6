/*
 * Takes in, cancels and lists manual spot orders through two APIs that differ in how requests are
 * signed and shaped. Both lead to the same two helpers, which check that the key belongs to the
 * named exchange, change the order and then push it to its owner. Lists go through the shared
 * paging code, with the statuses fixed by the route. Apart from requests, a task that runs every
 * second fills open orders whose price has been reached, working on the same state.
 */
import { amount } from '../core/amounts';
import { answer, refusalCode, refuse } from '../core/reply';
import type { Services } from '../core/services';
import { anything, filledText, oneOf, optional, type Reader, record } from '../core/shapes';
import { expectAccepted, feeRateOf } from '../exchangeRules';
import type { VaultKey } from '../state';
import { listOrders, readOrderQuery } from './orderLists';
import {
  cancelOrder,
  matchOrders,
  notifyOwner,
  type OrderDetails,
  type OrderPayload,
  placeOrder,
} from './orders';

/**
 * Upper-cases after the check for text, so "eth/btc" and "ETH/BTC" are the same pair in all later
 * comparisons.
 */
const coin: Reader<string> = (value, name) => filledText(value, name).toUpperCase();

const readOrder = record({
  exchange: filledText,
  base: coin,
  quote: coin,
  symbol: coin,
  type: oneOf('limit', 'market'),
  side: oneOf('buy', 'sell'),
  price: optional(amount),
  amount: optional(amount),
  spending: optional(amount),
});
const readCancel = record({
  exchange: filledText,
  order_id: filledText,
  base: coin,
  quote: coin,
  symbol: coin,
  side: oneOf('buy', 'sell'),
});
const readQuery = record({
  exchange: filledText,
  symbol: optional(filledText),
  orderId: optional(filledText),
  limit: optional(amount),
  direct: optional(filledText),
  is_manual: anything,
});

/**
 * Receives and lists manual orders. Clients use the RPC service for some exchanges, and the V2 API
 * for the others.
 */
export function spotTrading({ router, state, pushes, everySecond }: Services): void {
  const byAddress = { access: 'signedAddress' } as const;
  const byPath = { access: 'signedPath' } as const;
  // Limit orders fill nowhere else: without this task they would stay open until cancelled.
  everySecond(() => matchOrders(state, pushes));

  // Returns the bare id, which RPC sends as it is and V2 wraps in an object.
  const place = (
    key: VaultKey,
    exchange: string,
    payload: OrderPayload & { readonly symbol: string },
  ) => {
    expectAccepted(key, exchange);
    // The order is built from base and quote alone. Without this check, a symbol of BTC/USDT with
    // the base ETH would silently trade ETH.
    if (payload.symbol !== `${payload.base}/${payload.quote}`) {
      refuse(refusalCode.malformed, 'symbol names another pair than base and quote');
    }
    const order = placeOrder(state, key, payload);
    // A market order has already filled inside placeOrder, so its owner gets it as "closed" in
    // this first push.
    notifyOwner(state, pushes, order);
    return order.id;
  };
  // The details in named must match the stored order, or cancelOrder refuses before any funds are
  // released.
  const cancel = (key: VaultKey, exchange: string, id: string, named: OrderDetails) => {
    expectAccepted(key, exchange);
    const order = cancelOrder(state, key, id, named);
    notifyOwner(state, pushes, order);
    return answer({ id });
  };

  router.post('tradeRPCHost', '/trades/create_order', byAddress, ({ key, body }) => {
    const { exchange, ...payload } = body(readOrder);
    return answer(place(key, exchange, payload));
  });
  router.post('tradeRPCHost', '/trades/cancel_order', byAddress, ({ key, body }) => {
    const { exchange, order_id, ...named } = body(readCancel);
    return cancel(key, exchange, order_id, named);
  });
  // Cancelled orders are listed among the closed ones, whether or not a part of them was filled.
  for (const [path, states] of [
    ['/trades/fetch_open_orders', ['open']],
    ['/trades/fetch_closed_orders', ['closed', 'canceled']],
  ] as const) {
    router.post('tradeRPCHost', path, byAddress, ({ key, body }) => {
      const { exchange, symbol, orderId: fromId, limit, direct, is_manual } = body(readQuery);
      expectAccepted(key, exchange);
      // Here the trades of bots are included unless is_manual is truthy. The V2 lists work the
      // other way round and need include_strategy=true. Such trades have the status "closed", so
      // the list of open orders doesn't show them in either case.
      const withBots = !is_manual;
      return answer(listOrders(state, key, { states, symbol, fromId, limit, direct, withBots }));
    });
  }

  router.post('publicApiHost', '/:exchange/spot/private/order/', byPath, (call) => {
    const { exchange, ...payload } = call.body(readOrder);
    // V2 names the exchange in both the path and the body. They must agree, since only the one
    // from the body is passed on.
    if (exchange !== call.parameter('exchange')) refuse(refusalCode.malformed, 'two exchanges');
    return answer({ id: place(call.key, exchange, payload) });
  });
  router.delete('publicApiHost', '/:exchange/spot/private/order/:id/', byPath, (call) =>
    cancel(call.key, call.parameter('exchange'), call.parameter('id'), {
      symbol: call.query.get('symbol') ?? undefined,
      side: call.query.get('side') ?? undefined,
    }),
  );
  for (const [path, states] of [
    ['open_orders', ['open']],
    ['closed_orders', ['closed', 'canceled']],
  ] as const) {
    router.get('publicApiHost', `/:exchange/spot/private/${path}/`, byPath, (call) => {
      expectAccepted(call.key, call.parameter('exchange'));
      return answer(listOrders(state, call.key, { states, ...readOrderQuery(call.query) }));
    });
  }
  router.get('publicApiHost', '/:exchange/spot/private/fee_rate/', byPath, (call) => {
    expectAccepted(call.key, call.parameter('exchange'));
    return answer([{ maker: feeRateOf(call.key.exchange) }]);
  });
  // This path names no exchange, so there is nothing to compare with the key, and the rate is that
  // of the key's own exchange.
  router.get('publicApiHost', '/sapi/v1/fee_rate/', byPath, ({ key }) =>
    answer([{ maker: feeRateOf(key.exchange) }]),
  );
}
