/*
 * Simulates this exchange's HTTP interface over an ExchangeCore. Public routes take their symbol
 * from the query, while signed routes read a form body through `authenticate`, which also hands
 * back the parsed fields and a lazy pair lookup. Both order lists run through ordersOf and differ
 * only in the states they admit. The exported protocol puts each result into an envelope with the
 * server time, and refusals get a code instead.
 */
import type { ExchangeCore, MarketPair, Order } from '../exchangeCore';
import { bookTexts } from '../format';
import { answerByPath, CLOCK_TOLERANCE, type Protocol, type ProtocolRequest } from '../protocol';
import { checkSignature, checkTime, hashOf, hmacOf } from '../signature';

const idOf = ({ base, quote }: MarketPair) => `${base}_${quote}`.toLowerCase();

/**
 * The signed text mixes two sources: the form fields without `sign`, and three values sent as
 * headers. They are sorted by name, hashed with MD5, and the hash is then signed with the
 * account's secret.
 */
function authenticate({ headers, body }: ProtocolRequest, core: ExchangeCore) {
  const fields = new URLSearchParams(body);
  const account = core.accountOf(fields.get('api_key'));
  // Works on a copy, because `fields` must keep `sign` for the comparison below.
  const signedFields = new Map(fields);
  signedFields.delete('sign');
  for (const name of ['echostr', 'signature_method', 'timestamp']) {
    // A missing header becomes the text "undefined" and takes part in the signature like that.
    signedFields.set(name, String(headers[name]));
  }
  // Sorting makes the text independent of the order in which the fields were sent. A typical
  // result starts "api_key=…&echostr=…&signature_method=…&symbol=…&timestamp=…".
  const text = [...signedFields.keys()].sort().map((name) => `${name}=${signedFields.get(name)}`);
  // The upper case matters: this digest is itself the input of the HMAC, and lower-case hex would
  // give another signature.
  const digest = hashOf('md5', text.join('&')).toUpperCase();
  checkSignature(fields.get('sign'), hmacOf('sha256', account.secret, digest));
  checkTime(headers.timestamp, core.now(), CLOCK_TOLERANCE);
  // `pair` is a function so that the symbol is looked up only on demand. Balances and
  // cancellations never call it, so they work without a `symbol` field.
  return { account, fields, pair: () => core.pairOf(fields.get('symbol')) };
}

/**
 * Combines state and fill into one number: 0 is open and untouched, 1 open and partly filled, 2
 * filled, 3 canceled after a partial fill, and -1 canceled with nothing filled.
 */
const stateOf = ({ state, filled }: Order) => {
  if (state === 'open') return filled ? 1 : 0;
  if (state === 'filled') return 2;
  return filled ? 3 : -1;
};

const record = (order: Order) => ({
  orderId: String(order.id),
  symbol: idOf(order.pair),
  type: order.type === 'market' ? `${order.side}_market` : order.side,
  price: String(order.price),
  origQty: String(order.amount),
  executedQty: String(order.filled),
  cummulativeQuoteQty: String(order.cost),
  status: stateOf(order),
  time: order.time,
});

const ordersOf = (request: ProtocolRequest, core: ExchangeCore, states: readonly string[]) => {
  const { account, pair } = authenticate(request, core);
  // The pair is resolved after authentication, so a bad signature is reported before a bad symbol.
  const orders = core.ordersOf(account, pair()).filter(({ state }) => states.includes(state));
  // `total` counts the orders left after the filter, not all orders of the account.
  return { total: orders.length, orders: orders.map(record) };
};

const answer = answerByPath({
  'GET /v2/accuracy.do': (_request, core) =>
    core.pairs.map((pair) => ({
      symbol: idOf(pair),
      quantityAccuracy: String(pair.amountDecimals),
      priceAccuracy: String(pair.priceDecimals),
      minTranQua: String(pair.minAmount),
    })),
  'GET /v2/ticker/24hr.do': ({ query }, core) => {
    const pair = core.pairOf(query.get('symbol'));
    const { last, high, low, volume, value } = core.ticker(pair);
    const ticker = { latest: last, high, low, vol: volume, turnover: value };
    return [{ symbol: idOf(pair), ticker, timestamp: core.now() }];
  },
  'GET /v2/depth.do': ({ query }, core) => {
    const book = core.book(core.pairOf(query.get('symbol')));
    return { timestamp: core.now(), ...bookTexts(book) };
  },
  'GET /v2/trades.do': ({ query }, core) =>
    core.tradesOf(core.pairOf(query.get('symbol'))).map(({ id, price, amount, side, time }) => ({
      tid: String(id),
      price,
      amount,
      type: side,
      date_ms: time,
    })),
  'POST /v2/supplement/user_info_account.do': (request, core) => {
    const balances = [...authenticate(request, core).account.balances];
    return {
      balances: balances.map(([coin, { free, frozen }]) => ({
        asset: coin.toLowerCase(),
        free: String(free),
        locked: String(frozen),
      })),
    };
  },
  'POST /v2/supplement/create_order.do': (request, core) => {
    const { account, fields, pair } = authenticate(request, core);
    // Side and type share one field: "sell_market" splits into sell and market, while plain "buy"
    // has no second part and falls back to limit. `record` joins them again in the same way.
    const [side, type = 'limit'] = String(fields.get('type')).split('_');
    const [price, amount] = [fields.get('price'), fields.get('amount')];
    // A market buy states in `price` how much of the quote currency to spend. With type=buy_market
    // and price=50 the core gets spending "50" and no amount; other orders, market sells included,
    // give an amount of the base coin.
    const size = fields.get('type') === 'buy_market' ? { spending: price } : { amount };
    const order = core.place(account, { pair: pair(), side, type, price, ...size });
    return { symbol: idOf(order.pair), order_id: String(order.id) };
  },
  'POST /v2/supplement/cancel_order.do': (request, core) => {
    const { account, fields } = authenticate(request, core);
    return record(core.cancel(account, fields.get('orderId')));
  },
  'POST /v2/supplement/orders_info_no_deal.do': (request, core) =>
    ordersOf(request, core, ['open']),
  'POST /v2/supplement/orders_info_history.do': (request, core) =>
    ordersOf(request, core, ['open', 'filled', 'canceled']),
  // The list of contracts is empty, since none are simulated.
  'GET /cfd/openApi/v1/pub/instrument': () => [],
});

const codes = {
  key: 10005,
  signature: 10007,
  clock: 10600,
  funds: 10016,
  order: 10025,
  pair: 10008,
  invalid: 10003,
  limit: 10004,
} as const;

/**
 * `result` is the text 'true' or 'false', not a boolean, so both texts would count as true in a
 * plain condition.
 */
export const lbank: Protocol = {
  answer: (request, core) => ({
    result: 'true',
    data: answer(request, core),
    error_code: 0,
    ts: core.now(),
  }),
  // Sets no HTTP status, so the failure is told by the body alone.
  refuse: ({ reason }) => ({ body: { result: 'false', error_code: codes[reason] } }),
};
