/*
 * Answers a REST API that uses arrays instead of objects, so the position of a value carries its
 * meaning. Public routes read the core directly; those under auth first check key, signature and a
 * growing nonce, whose last value is kept on the account. Amounts are signed in orders and trades:
 * positive buys, negative sells. Pair ids need their own lookup here because one currency has a
 * different name than in the core.
 */
import { type ExchangeCore, type MarketPair, type Order, refuseFor } from '../exchangeCore';
import { averagePrice } from '../format';
import { answerByPath, type Protocol, type ProtocolRequest } from '../protocol';
import { checkSignature, hmacOf } from '../signature';

/** This exchange calls USDT "UST". */
const idOf = ({ base, quote }: MarketPair) => (base + quote).replace('USDT', 'UST');

/**
 * Compares the id with those generated for each pair instead of taking it apart, so the renamed
 * currency needs no reverse conversion: base BTC and quote USDT are found under "tBTCUST". The
 * comparison is case-sensitive, and an id without a match is refused.
 */
const pairOf = (id: string | undefined, core: ExchangeCore) =>
  core.pairs.find((pair) => `t${idOf(pair)}` === id) ?? refuseFor('pair');

function authenticate({ headers, path, body }: ProtocolRequest, core: ExchangeCore) {
  const account = core.accountOf(headers['bfx-apikey']);
  const nonce = String(headers['bfx-nonce']);
  // The signed text starts with "/api", which isn't part of the request's path here. Path
  // "/v2/auth/r/wallets", nonce 17 and body "{}" give "/api/v2/auth/r/wallets17{}".
  const text = `/api${path}${nonce}${body}`;
  checkSignature(headers['bfx-signature'], hmacOf('sha384', account.secret, text));
  // The nonce must exceed the last one, so an equal value is refused too. A missing or malformed
  // nonce becomes NaN, for which the comparison is false. Testing for "not larger" thus refuses
  // it, while a test with <= would let it pass.
  const isLarger = Number(nonce) > account.lastNonce;
  if (!isLarger) refuseFor('clock');
  // Stored only after both checks, so a refused request doesn't use up a nonce.
  account.lastNonce = Number(nonce);
  return account;
}

/**
 * An open order with 0.4 filled at the price 100 reads "PARTIALLY FILLED @ 100(0.4)". Cancellation
 * is tested first, so a canceled order never shows its fills here.
 */
const stateOf = ({ state, filled, price }: Order) => {
  if (state === 'canceled') return 'CANCELED';
  if (!filled) return 'ACTIVE';
  return `${state === 'open' ? 'PARTIALLY FILLED' : 'EXECUTED'} @ ${price}(${filled})`;
};

/** Converts an order into an array of 32 values. The position of a value says what it means. */
function record(order: Order): unknown[] {
  // The sign carries the side: a sell of 2 with 0.5 filled has -1.5 remaining and -2 in total.
  const sign = order.side === 'buy' ? 1 : -1;
  // Positions without a value stay null. They can't be left out, since that would shift the values
  // after them.
  const row = new Array(32).fill(null);
  row[0] = order.id;
  row[3] = `t${idOf(order.pair)}`;
  row[4] = row[5] = order.time;
  row[6] = sign * (order.amount - order.filled);
  row[7] = sign * order.amount;
  row[8] = `EXCHANGE ${order.type.toUpperCase()}`;
  row[13] = stateOf(order);
  row[16] = order.price;
  row[17] = averagePrice(order);
  return row;
}

const notification = (kind: string, content: unknown[]) => [
  Date.now(),
  kind,
  null,
  null,
  content,
  null,
  'SUCCESS',
  '',
];

const answer = answerByPath({
  'GET /v2/conf/*': (_request, core) => [
    core.pairs.map((pair) => [
      idOf(pair),
      [null, null, null, String(pair.minAmount), '2000', null, null, null, null, null, null],
    ]),
    [],
    [],
    [],
  ],
  'GET /v2/ticker/*': (_request, core, pairId) => {
    const { last, open, high, low, volume } = core.ticker(pairOf(pairId, core));
    // Bid and ask are both the last price. The fifth value is the absolute change: last 110 and
    // open 100 give 10.
    return [last, 0, last, 0, last - open, 0, last, volume, high, low];
  },
  // The order book lists single orders as [order id, price, amount]. Asks have negative amounts.
  'GET /v2/book/*/R0': (_request, core, pairId) => {
    // The order ids are made up from the position in the list. Those of asks start at 100, which
    // keeps them apart from the bids as long as there are at most 100 bids.
    const { bids, asks } = core.book(pairOf(pairId, core));
    return [
      ...bids.map(([price, quantity], index) => [index, price, quantity]),
      ...asks.map(([price, quantity], index) => [100 + index, price, -quantity]),
    ];
  },
  'GET /v2/trades/*/hist': (_request, core, pairId) =>
    core
      .tradesOf(pairOf(pairId, core))
      .map(({ id, time, side, amount, price }) => [
        id,
        time,
        side === 'buy' ? amount : -amount,
        price,
      ]),
  'POST /v2/auth/r/wallets': (request, core) =>
    [...authenticate(request, core).balances].map(([coin, { free, frozen }]) => [
      'exchange',
      coin.replace('USDT', 'UST'),
      free + frozen,
      0,
      free,
    ]),
  'POST /v2/auth/w/order/submit': (request, core) => {
    const account = authenticate(request, core);
    const { symbol, amount, price, type } = JSON.parse(request.body);
    // "EXCHANGE LIMIT" is split into the wallet and the kind of order, the same form that record
    // writes. Other wallets are refused before an order is placed.
    const [wallet, kind] = String(type).split(' ');
    if (wallet !== 'EXCHANGE') refuseFor('invalid');
    // The sign of the amount decides the side, and the core gets the absolute value: "-0.5"
    // becomes a sell of 0.5.
    const order = core.place(account, {
      pair: pairOf(symbol, core),
      side: Number(amount) > 0 ? 'buy' : 'sell',
      type: kind?.toLowerCase(),
      amount: Math.abs(Number(amount)),
      price,
    });
    // A submitted order is wrapped in a further array, whereas the notification about a
    // cancellation contains the row itself.
    return notification('on-req', [record(order)]);
  },
  'POST /v2/auth/w/order/cancel': (request, core) => {
    const order = core.cancel(authenticate(request, core), JSON.parse(request.body).id);
    return notification('oc-req', record(order));
  },
  'POST /v2/auth/r/orders/*': (request, core, pairId) =>
    core.openOrders(authenticate(request, core), pairOf(pairId, core)).map(record),
  'POST /v2/auth/r/orders/*/hist': (request, core, pairId) =>
    core.closedOrders(authenticate(request, core), pairOf(pairId, core)).map(record),
});

const codes = {
  key: [10100, 'apikey: invalid'],
  signature: [10100, 'apikey: digest invalid'],
  clock: [10114, 'nonce: small'],
  funds: [10001, 'Invalid order: not enough exchange balance for the order'],
  order: [10001, 'Order not found.'],
  pair: [10020, 'symbol: invalid'],
  invalid: [10001, 'Invalid order: minimum size not reached'],
  limit: [11010, 'ratelimit: error'],
} as const;

export const bitfinex: Protocol = {
  answer,
  // Every refusal has the status 500, and only the body tells them apart, for example ["error",
  // 10020, "symbol: invalid"].
  refuse: ({ reason }) => ({ status: 500, body: ['error', ...codes[reason]] }),
};
