/*
 * Simulates this exchange's HTTP interface on top of an ExchangeCore, which supplies the pairs,
 * accounts, orders and clock. Public GET routes read the market straight from the core. Signed
 * calls enter at POST /tapi, where answerSigned authenticates the form body before it picks an
 * operation. Results are renamed to the exchange's fields, with coins in lower case and often as
 * part of a key. A failure is named by a short reason, which `refuse` turns into the error body.
 */
import { type ExchangeCore, type MarketPair, type Order, refuseFor } from '../exchangeCore';
import { levelTexts } from '../format';
import { answerByPath, type Protocol, type ProtocolRequest } from '../protocol';
import { checkSignature, checkTime, hmacOf } from '../signature';

/**
 * The id has no separator: base BTC and quote IDR give "btcidr".
 */
const idOf = ({ base, quote }: MarketPair) => (base + quote).toLowerCase();

/**
 * The signature covers the raw body, so the HMAC is taken over `body` as received and not over the
 * parsed fields, whose order or escaping could differ once written out again.
 */
function authenticate({ headers, body }: ProtocolRequest, core: ExchangeCore) {
  const account = core.accountOf(headers.key);
  checkSignature(headers.sign, hmacOf('sha512', account.secret, body));
  const fields = new URLSearchParams(body);
  // The request brings its own tolerance in `recvWindow`. Number turns a missing field into 0.
  checkTime(fields.get('timestamp'), core.now(), Number(fields.get('recvWindow')));
  return { account, fields };
}

/**
 * Field names depend on the pair: an order for 2 BTC with 0.5 filled gives order_btc "2" and
 * remain_btc "1.5". `pair` is split off because only its base is needed, for these keys.
 */
function record({ pair, ...order }: Order) {
  const coin = pair.base.toLowerCase();
  return {
    order_id: String(order.id),
    type: order.side,
    price: String(order.price),
    submit_time: String(order.time),
    status: { open: 'open', filled: 'filled', canceled: 'cancelled' }[order.state],
    [`order_${coin}`]: String(order.amount),
    [`remain_${coin}`]: String(order.amount - order.filled),
  };
}

/** Answers a signed request. All of them go to one path; the field `method` names the operation. */
function answerSigned(request: ProtocolRequest, core: ExchangeCore): unknown {
  const { account, fields } = authenticate(request, core);
  const kind = fields.get('method');
  if (kind === 'getInfo') {
    // Builds one map of coin to amount for the chosen part of each balance, so free and frozen
    // sums land in two separate objects with the same coins as keys.
    const sums = (part: 'free' | 'frozen') =>
      Object.fromEntries(
        [...account.balances].map(([coin, balance]) => [coin.toLowerCase(), String(balance[part])]),
      );
    return { balance: sums('free'), balance_hold: sums('frozen') };
  }
  // getInfo has returned by now, since it names no pair. The operations below share this lookup,
  // so an unknown `method` also passes through it before it is refused as invalid.
  const pair = core.pairOf(fields.get('pair'));
  const side = fields.get('type');
  if (kind === 'trade') {
    // The amount arrives in a field named after the base coin, such as `btc`. It stays a text, or
    // null when the field is missing, and is handed to the core like that.
    const amount = fields.get(pair.base.toLowerCase());
    const payload = { pair, side, amount, price: fields.get('price') };
    return { order_id: core.place(account, payload).id };
  }
  if (kind === 'cancelOrder') {
    const id = fields.get('order_id');
    // Refuse a cancellation with the wrong side: this exchange requires the order's side along with
    // its id.
    if (core.find(account, id).side !== side) refuseFor('order');
    // `side` can be echoed from the request, because the check above has matched it to the order.
    return { order_id: core.cancel(account, id).id, type: side };
  }
  if (kind === 'openOrders') return { orders: core.openOrders(account, pair).map(record) };
  if (kind === 'orderHistory') return { orders: core.closedOrders(account, pair).map(record) };
  return refuseFor('invalid');
}

const answer = answerByPath({
  'GET /api/pairs': (_request, core) =>
    core.pairs.map((pair) => ({
      id: idOf(pair),
      symbol: idOf(pair).toUpperCase(),
      traded_currency: pair.base.toLowerCase(),
      base_currency: pair.quote.toLowerCase(),
      price_round: pair.priceDecimals,
      volume_precision: 2,
      trade_min_traded_currency: pair.minAmount,
      trade_min_base_currency: 1,
      trade_fee_percent: 0.3,
      is_maintenance: 0,
    })),
  'GET /api/ticker/*': (_request, core, pairId) => {
    const pair = core.pairOf(pairId);
    const { last, high, low, volume, value } = core.ticker(pair);
    const volumes = {
      [`vol_${pair.base.toLowerCase()}`]: String(volume),
      [`vol_${pair.quote.toLowerCase()}`]: String(value),
    };
    // Prices stay numbers here while the two volumes are texts. The core's clock counts
    // milliseconds, so dividing by 1000 gives seconds, with a fraction where there is one.
    return { ticker: { last, high, low, ...volumes, server_time: core.now() / 1000 } };
  },
  'GET /api/depth/*': (_request, core, pairId) => {
    const { bids, asks } = core.book(core.pairOf(pairId));
    return { buy: bids.map(levelTexts), sell: asks.map(levelTexts) };
  },
  'GET /api/trades/*': (_request, core, pairId) =>
    core.tradesOf(core.pairOf(pairId)).map(({ id, price, amount, side, time }) => ({
      tid: String(id),
      price: String(price),
      amount: String(amount),
      type: side,
      date: String(Math.floor(time / 1000)),
    })),
  'POST /tapi': (request, core) => ({ success: 1, return: answerSigned(request, core) }),
});

/**
 * Keyed by the reason of a refusal. `refuse` looks the text up directly and has no fallback, so a
 * new reason needs an entry here.
 */
const texts = {
  key: 'Invalid credentials. API not found or session has expired.',
  signature: 'Invalid credentials. Bad sign.',
  clock: 'Invalid timestamp.',
  funds: 'Insufficient balance.',
  order: 'invalid order.',
  pair: 'invalid_pair',
  invalid: 'Invalid parameter.',
  limit: 'Too many requests.',
} as const;

export const indodax: Protocol = {
  answer,
  // Only the rate limit changes the HTTP status. Other refusals arrive with status 200, so a
  // client must look at `success` in the body to tell them from answers.
  refuse: ({ reason }) => ({
    status: reason === 'limit' ? 429 : 200,
    body: { success: 0, error: texts[reason] },
  }),
};
