/*
 * Maps REST routes to the shared `ExchangeCore` and renames its markets, balances and orders to
 * the fields of this protocol. Market data routes read the core directly, while account and order
 * routes go through `authenticate`, which yields the account that the core call needs. Order
 * records are built in one place, with numbers as strings and times as ISO text. A refusal becomes
 * an HTTP status with a message.
 */
import { createHmac } from 'node:crypto';
import { type ExchangeCore, type MarketPair, type Order, refuseFor } from '../exchangeCore';
import { bookTexts, stepText } from '../format';
import { answerByPath, CLOCK_TOLERANCE, type Protocol, type ProtocolRequest } from '../protocol';
import { checkSignature, checkTime } from '../signature';

const idOf = ({ base, quote }: MarketPair) => `${base}-${quote}`;

function authenticate(
  { headers, method, path, search, body }: ProtocolRequest,
  core: ExchangeCore,
) {
  const account = core.accountOf(headers['cb-access-key']);
  const time = String(headers['cb-access-timestamp']);
  // `search` comes without its question mark, which is put back only if there is a query; a lone
  // `?` would change the digest. A GET of `/orders` with `status=done` signs the time followed by
  // `GET/orders?status=done`.
  const text = time + method + path + (search && `?${search}`) + body;
  // The stored secret is base64 text. The HMAC key is the bytes it decodes to, not the text.
  const secret = Buffer.from(account.secret, 'base64');
  const expected = createHmac('sha256', secret).update(text).digest('base64');
  checkSignature(headers['cb-access-sign'], expected);
  // The passphrase isn't part of the signed text, so it needs its own comparison.
  if (headers['cb-access-passphrase'] !== account.passphrase) refuseFor('key');
  // The header counts seconds, the core milliseconds: 1700000000 becomes 1700000000000.
  checkTime(Number(time) * 1000, core.now(), CLOCK_TOLERANCE);
  return account;
}

const timeText = (time: number) => new Date(time).toISOString();

/**
 * Filled and canceled orders both get the status `done`; `done_reason` keeps which of the two it
 * was and stays undefined while the order is open.
 */
const record = (order: Order) => ({
  id: String(order.id),
  product_id: idOf(order.pair),
  side: order.side,
  type: order.type,
  price: String(order.price),
  size: String(order.amount),
  filled_size: String(order.filled),
  executed_value: String(order.cost),
  status: order.state === 'open' ? 'open' : 'done',
  done_reason: order.state === 'open' ? undefined : order.state,
  created_at: timeText(order.time),
});

const answer = answerByPath({
  'GET /products': (_request, core) =>
    core.pairs.map((pair) => ({
      id: idOf(pair),
      base_currency: pair.base,
      quote_currency: pair.quote,
      base_increment: stepText(pair.amountDecimals),
      quote_increment: stepText(pair.priceDecimals),
      min_market_funds: '1',
      status: 'online',
    })),
  'GET /products/*/ticker': (_request, core, pairId) => {
    const { last, volume } = core.ticker(core.pairOf(pairId));
    return { price: String(last), volume: String(volume), time: timeText(core.now()) };
  },
  'GET /products/*/book': (_request, core, pairId) => {
    const book = core.book(core.pairOf(pairId));
    return { ...bookTexts(book), sequence: 1 };
  },
  // The `side` of a trade is the maker's side on this exchange.
  'GET /products/*/trades': (_request, core, pairId) =>
    core.tradesOf(core.pairOf(pairId)).map(({ id, price, amount, side, time }) => ({
      trade_id: id,
      price: String(price),
      size: String(amount),
      side: side === 'buy' ? 'sell' : 'buy',
      time: timeText(time),
    })),
  'GET /accounts': (request, core) =>
    [...authenticate(request, core).balances].map(([currency, { free, frozen }]) => ({
      currency,
      balance: String(free + frozen),
      available: String(free),
      hold: String(frozen),
    })),
  'POST /orders': (request, core) => {
    const account = authenticate(request, core);
    const { product_id, size, ...payload } = JSON.parse(request.body);
    // `pair` and `amount` follow the spread, so fields of the same name in the body can't replace
    // them.
    return record(core.place(account, { ...payload, pair: core.pairOf(product_id), amount: size }));
  },
  'DELETE /orders/*': (request, core, id) => `"${core.cancel(authenticate(request, core), id).id}"`,
  'GET /orders': (request, core) => {
    const { query } = request;
    // Any value other than `done`, or none, selects open orders. The filter below compares with
    // the status made by `record`, so canceled orders count as done.
    const wantedStatus = query.get('status') === 'done' ? 'done' : 'open';
    return core
      .ordersOf(authenticate(request, core), core.pairOf(query.get('product_id')))
      .map(record)
      .filter(({ status }) => status === wantedStatus);
  },
});

const codes = {
  key: [401, 'Invalid API Key'],
  signature: [401, 'invalid signature'],
  clock: [400, 'request timestamp expired'],
  funds: [400, 'Insufficient funds'],
  order: [404, 'order not found'],
  pair: [404, 'NotFound'],
  invalid: [400, 'Invalid order size'],
  limit: [429, 'Private rate limit exceeded'],
} as const;

export const coinbasePro: Protocol = {
  answer,
  refuse: ({ reason }) => {
    const [status, message] = codes[reason];
    return { status, body: { message } };
  },
};
