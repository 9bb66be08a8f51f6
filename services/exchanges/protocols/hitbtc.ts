/*
 * Translates REST routes into calls on the shared `ExchangeCore` and shapes the results for this
 * protocol. Public routes need no account; the spot routes under `/api/3/spot` call
 * `authenticate`, which takes key, signature and time from a single header. Orders are returned
 * through `record`, also after placing and canceling. A refusal gives an HTTP status plus a
 * numeric code and message in the body.
 */
import { type ExchangeCore, type MarketPair, type Order, refuseFor } from '../exchangeCore';
import { levelTexts, stepText } from '../format';
import { answerByPath, type Protocol, type ProtocolRequest } from '../protocol';
import { checkSignature, checkTime, hmacOf } from '../signature';

/**
 * In milliseconds, so ten seconds. This protocol uses its own limit, not the `CLOCK_TOLERANCE`
 * exported by the protocol module.
 */
const CLOCK_TOLERANCE = 10_000;

const idOf = ({ base, quote }: MarketPair) => base + quote;

function authenticate(request: ProtocolRequest, core: ExchangeCore) {
  const { headers, method, path, search, body } = request;
  // The header holds the scheme and a base64 token, separated by a space. A missing header turns
  // into the text `undefined`, which fails the scheme check and is refused as a key problem.
  const [kind, token = ''] = String(headers.authorization).split(' ');
  if (kind !== 'HS256') refuseFor('key');
  // The decoded token has the form `key:signature:time`.
  const [key, signature, time] = Buffer.from(token, 'base64').toString().split(':');
  const account = core.accountOf(key);
  // The time stands at the end, after the body, and is the same text as in the token. A GET with
  // the query `symbol=BTCUSDT` signs the method, path, `?symbol=BTCUSDT` and then the time.
  const text = method + path + (search && `?${search}`) + body + time;
  checkSignature(signature, hmacOf('sha256', account.secret, text));
  checkTime(time, core.now(), CLOCK_TOLERANCE);
  return account;
}

const timeText = (time: number) => new Date(time).toISOString();

/**
 * Only open orders are split by their fills. An order canceled after a partial fill stays
 * `canceled`, and `quantity_cumulative` shows what was filled.
 */
const stateOf = ({ state, filled }: Order) => {
  if (state !== 'open') return state;
  return filled ? 'partiallyFilled' : 'new';
};

/**
 * The prefix of `client_order_id` belongs together with the DELETE route, which expects `hit-`
 * before the id: order 7 is canceled through `hit-7`. Changing one without the other breaks
 * canceling.
 */
const record = (order: Order) => ({
  id: order.id,
  client_order_id: `hit-${order.id}`,
  symbol: idOf(order.pair),
  side: order.side,
  status: stateOf(order),
  type: order.type,
  time_in_force: 'GTC',
  quantity: String(order.amount),
  quantity_cumulative: String(order.filled),
  price: String(order.price),
  created_at: timeText(order.time),
  updated_at: timeText(order.time),
});

const answer = answerByPath({
  'GET /api/3/public/symbol': (_request, core) =>
    Object.fromEntries(
      core.pairs.map((pair) => [
        idOf(pair),
        {
          type: 'spot',
          base_currency: pair.base,
          quote_currency: pair.quote,
          status: 'working',
          quantity_increment: stepText(pair.amountDecimals),
          tick_size: stepText(pair.priceDecimals),
          take_rate: '0.0025',
          make_rate: '0.001',
        },
      ]),
    ),
  'GET /api/3/public/ticker/*': (_request, core, pairId) => {
    // The two volumes are taken out because `value` needs another name, `volume_quote`; the
    // remaining fields pass through under the core's names.
    const { volume, value, ...prices } = core.ticker(core.pairOf(pairId));
    return { ...prices, volume, volume_quote: value, timestamp: timeText(core.now()) };
  },
  'GET /api/3/public/orderbook/*': (_request, core, pairId) => {
    const { bids, asks } = core.book(core.pairOf(pairId));
    const timestamp = timeText(core.now());
    return { timestamp, bid: bids.map(levelTexts), ask: asks.map(levelTexts) };
  },
  'GET /api/3/public/trades/*': (_request, core, pairId) =>
    core.tradesOf(core.pairOf(pairId)).map(({ id, price, amount, side, time }) => ({
      id,
      price: String(price),
      qty: String(amount),
      side,
      timestamp: timeText(time),
    })),
  'GET /api/3/spot/balance': (request, core) =>
    [...authenticate(request, core).balances].map(([currency, { free, frozen }]) => ({
      currency,
      available: String(free),
      reserved: String(frozen),
    })),
  'POST /api/3/spot/order': (request, core) => {
    const account = authenticate(request, core);
    const { symbol, quantity, ...payload } = JSON.parse(request.body);
    // The wire name `quantity` becomes the core's `amount`. The explicit fields stand last so that
    // they win over equal names in the payload.
    return record(core.place(account, { ...payload, pair: core.pairOf(symbol), amount: quantity }));
  },
  'DELETE /api/3/spot/order/hit-*': (request, core, id) =>
    record(core.cancel(authenticate(request, core), id)),
  'GET /api/3/spot/order': (request, core) =>
    core
      .openOrders(authenticate(request, core), core.pairOf(request.query.get('symbol')))
      .map(record),
  'GET /api/3/spot/history/order': (request, core) =>
    core
      .closedOrders(authenticate(request, core), core.pairOf(request.query.get('symbol')))
      .map(record),
});

/**
 * Each entry is the HTTP status, the code in the body and the message. Key and clock refusals
 * share the first two and differ only in the message.
 */
const codes = {
  key: [401, 1002, 'Authorization is required or has been failed'],
  signature: [401, 1004, 'Unsupported authorization method'],
  clock: [401, 1002, 'Request timestamp is out of the window'],
  funds: [400, 20001, 'Insufficient funds'],
  order: [400, 20002, 'Order not found'],
  pair: [400, 2001, 'Symbol not found'],
  invalid: [400, 10001, 'Validation error'],
  limit: [429, 429, 'Too many requests'],
} as const;

export const hitbtc: Protocol = {
  answer,
  refuse: ({ reason }) => {
    const [status, code, message] = codes[reason];
    return { status, body: { error: { code, message } } };
  },
};
