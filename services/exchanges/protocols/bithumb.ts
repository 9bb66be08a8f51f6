/*
 * Maps a REST API with token authentication onto an ExchangeCore. Public routes convert its
 * prices, books and trades, while the account and order routes first check the token, which
 * carries the access key, the time and a hash of the parameters. Market ids have the quote first
 * and are reversed for the core. Market buys are the special case: they state a sum to spend
 * instead of an amount, and both placing and reporting an order take this into account.
 */
import { type ExchangeCore, type MarketPair, type Order, refuseFor } from '../exchangeCore';
import { bookUnits } from '../format';
import { answerByPath, CLOCK_TOLERANCE, type Protocol, type ProtocolRequest } from '../protocol';
import { checkSignature, checkTime, hashOf, hmacOf, readToken } from '../signature';

const idOf = ({ base, quote }: MarketPair) => `${quote}-${base}`;

/**
 * Turns "KRW-BTC" into "BTCKRW", the base-first order in which the core looks up pairs.
 */
const pairOf = (id: unknown, core: ExchangeCore) =>
  core.pairOf(String(id).split('-').reverse().join(''));

function authenticate({ headers, search, body }: ProtocolRequest, core: ExchangeCore) {
  // Refuse requests with a broker id: the app must not send one.
  if (headers['open-api-partner']) refuseFor('invalid');
  // The token has to be read before its signature can be checked, because the access key among its
  // claims leads to the secret.
  const { claims, signature, text } = readToken(headers.authorization);
  const account = core.accountOf(claims.access_key);
  checkSignature(signature, hmacOf('sha256', account.secret, text, 'base64url'));
  // A JSON body is rewritten as a query string in the order of its fields:
  // {"market":"KRW-BTC","side":"bid"} becomes "market=KRW-BTC&side=bid". The client must hash the
  // same text, so order and encoding matter.
  const query = body ? String(new URLSearchParams(JSON.parse(body))) : search;
  // The token's signature covers only the token. This hash ties the parameters to it, so changed
  // parameters no longer fit. A request without parameters has nothing to hash.
  checkSignature(claims.query_hash, query ? hashOf('sha512', query) : undefined);
  checkTime(claims.timestamp, core.now(), CLOCK_TOLERANCE);
  return account;
}

/**
 * A defined `spending` marks a market buy by sum. If 50000 was to be spent, ord_type is "price"
 * and price is "50000"; otherwise both come from the order's own type and price.
 */
const record = (order: Order) => ({
  uuid: String(order.id),
  market: idOf(order.pair),
  side: order.side === 'buy' ? 'bid' : 'ask',
  ord_type: order.spending === undefined ? order.type : 'price',
  price: String(order.spending ?? order.price),
  state: { open: 'wait', filled: 'done', canceled: 'cancel' }[order.state],
  volume: String(order.amount),
  remaining_volume: String(order.amount - order.filled),
  executed_volume: String(order.filled),
  created_at: new Date(order.time).toISOString(),
});

const answer = answerByPath({
  'GET /v1/market/all': (_request, core) => core.pairs.map((pair) => ({ market: idOf(pair) })),
  'GET /v1/ticker': ({ query }, core) => {
    const pair = pairOf(query.get('markets'), core);
    const { last, open, high, low, volume, value } = core.ticker(pair);
    return [
      {
        market: idOf(pair),
        trade_price: last,
        opening_price: open,
        high_price: high,
        low_price: low,
        acc_trade_volume_24h: volume,
        acc_trade_price_24h: value,
        trade_timestamp: core.now(),
      },
    ];
  },
  'GET /v1/orderbook': ({ query }, core) => {
    const book = core.book(pairOf(query.get('markets'), core));
    return [{ timestamp: core.now(), orderbook_units: bookUnits(book) }];
  },
  'GET /v1/trades/ticks': ({ query }, core) =>
    core.tradesOf(pairOf(query.get('market'), core)).map(({ id, price, amount, side, time }) => ({
      market: query.get('market'),
      sequential_id: id,
      trade_price: price,
      trade_volume: amount,
      ask_bid: side === 'buy' ? 'BID' : 'ASK',
      timestamp: time,
    })),
  'GET /v1/accounts': (request, core) =>
    [...authenticate(request, core).balances].map(([currency, { free, frozen }]) => ({
      currency,
      balance: String(free),
      locked: String(frozen),
    })),
  'POST /v2/orders': (request, core) => {
    const account = authenticate(request, core);
    const { market, side, order_type: type, price, volume } = JSON.parse(request.body);
    // An order of the type "price" is a market buy order. Its field `price` contains the sum to
    // spend.
    const isMarketBuy = type === 'price';
    // The core gets either `spending` or `amount`, never both. That is what lets record recognize
    // a market buy later.
    const order = core.place(account, {
      pair: pairOf(market, core),
      side: side === 'bid' ? 'buy' : 'sell',
      type: isMarketBuy ? 'market' : type,
      price,
      ...(isMarketBuy ? { spending: price } : { amount: volume }),
    });
    // Market, side and type are echoed as the client sent them; only the id comes from the placed
    // order.
    return { order_id: String(order.id), market, side, order_type: type };
  },
  'DELETE /v2/order': (request, core) => {
    // The id is in the query string, which authenticate has compared with the token's hash, as the
    // body is empty for this request.
    const { id } = core.cancel(authenticate(request, core), request.query.get('order_id'));
    return { order_id: String(id) };
  },
  'GET /v1/orders': (request, core) => {
    const orders = core.ordersOf(
      authenticate(request, core),
      pairOf(request.query.get('market'), core),
    );
    // The filter runs after the conversion because the client asks with this API's names, such as
    // "wait" for open. Without a state parameter nothing matches and the list is empty.
    return orders.map(record).filter(({ state }) => state === request.query.get('state'));
  },
});

const codes = {
  key: [401, 'invalid_access_key'],
  signature: [401, 'invalid_jwt'],
  clock: [401, 'expired_jwt'],
  funds: [400, 'insufficient_funds_bid'],
  order: [404, 'order_not_found'],
  pair: [400, 'invalid_market'],
  invalid: [400, 'invalid_parameter'],
  limit: [429, 'too_many_requests'],
} as const;

export const bithumb: Protocol = {
  answer,
  refuse: ({ reason }) => {
    // The short name identifies the error for clients, while the message is just the core's
    // reason.
    const [status, name] = codes[reason];
    return { status, body: { error: { name, message: reason } } };
  },
};
