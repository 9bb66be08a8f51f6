/*
 * Simulates this exchange's HTTP interface over an ExchangeCore. Private routes, and the order
 * book too, first pass `authenticate`, which checks headers and returns the account that the core
 * then works on. Handlers return bare data, and the exported protocol wraps it in the envelope
 * with the success code. Refusals skip that envelope: `refuse` builds a body with a code and
 * message from the reason.
 */
import { type ExchangeCore, type MarketPair, type Order, refuseFor } from '../exchangeCore';
import { bookTexts, stepText } from '../format';
import { answerByPath, type Protocol, type ProtocolRequest } from '../protocol';
import { checkSignature, checkTime, hmacOf } from '../signature';

/**
 * In milliseconds, the unit of core.now(), so five seconds.
 */
const CLOCK_TOLERANCE = 5000;

const idOf = ({ base, quote }: MarketPair) => `${base}-${quote}`;

/**
 * Proves the caller in steps: the account by its key, the signature over the request, the signed
 * passphrase, then the clock. The account must come first, since its secret is needed for both
 * signatures.
 */
function authenticate(
  { headers, method, path, search, body }: ProtocolRequest,
  core: ExchangeCore,
) {
  // Refuse requests with a broker id: the app must not send one.
  if (headers['kc-api-partner']) refuseFor('invalid');
  const account = core.accountOf(headers['kc-api-key']);
  const time = String(headers['kc-api-timestamp']);
  // Both signatures use the same secret and base64 form, and differ only in the text.
  const sign = (text: string) => hmacOf('sha256', account.secret, text, 'base64');
  // The query belongs to the signed text, but the question mark appears only if there is a query.
  // A call for /api/v1/accounts with type=trade is signed as "/api/v1/accounts?type=trade".
  const address = search ? `${path}?${search}` : path;
  // The parts are joined without separators, in this order: a GET at time 1700000000000 starts
  // with "1700000000000GET/api/". The time is used as the text that was sent, so no number
  // formatting can alter it.
  checkSignature(headers['kc-api-sign'], sign(time + method + address + body));
  // The passphrase header carries an HMAC of the passphrase, not the passphrase itself.
  checkSignature(headers['kc-api-passphrase'], sign(account.passphrase));
  checkTime(time, core.now(), CLOCK_TOLERANCE);
  return account;
}

/**
 * Two flags together express the state: an open order has `active` true, a canceled one has
 * `cancelExist` true, and a filled one has both false.
 */
const record = (order: Order) => ({
  id: String(order.id),
  symbol: idOf(order.pair),
  type: order.type,
  side: order.side,
  price: String(order.price),
  size: String(order.amount),
  dealSize: String(order.filled),
  dealFunds: String(order.cost),
  fee: '0',
  feeCurrency: order.pair.quote,
  active: order.state === 'open',
  cancelExist: order.state === 'canceled',
  createdAt: order.time,
});

/**
 * Calls with "hf" in their path are for accounts with high-frequency matching, as all accounts have
 * today.
 */
const answer = answerByPath({
  'GET /api/ua/v1/account/mode': () => ({ selfAccountMode: 'CLASSIC' }),
  'GET /api/v1/hf/accounts/opened': (request, core) => {
    // Called only for its refusals. The account is not needed, as the answer is the same for each
    // one.
    authenticate(request, core);
    return true;
  },
  'GET /api/v2/symbols': (_request, core) =>
    core.pairs.map((pair) => ({
      symbol: idOf(pair),
      name: idOf(pair),
      baseCurrency: pair.base,
      quoteCurrency: pair.quote,
      baseMinSize: String(pair.minAmount),
      baseMaxSize: '10000',
      quoteMinSize: '0.1',
      quoteMaxSize: '99999999',
      baseIncrement: stepText(pair.amountDecimals),
      quoteIncrement: stepText(pair.amountDecimals),
      priceIncrement: stepText(pair.priceDecimals),
      enableTrading: true,
    })),
  'GET /api/v1/market/stats': ({ query }, core) => {
    const pair = core.pairOf(query.get('symbol'));
    const { last, high, low, volume, value } = core.ticker(pair);
    return { symbol: idOf(pair), last, high, low, vol: volume, volValue: value, time: core.now() };
  },
  'GET /api/v3/market/orderbook/level2': (request, core) => {
    // The book does not depend on the account, yet this route takes signed requests only, unlike
    // the statistics and trades.
    authenticate(request, core);
    const book = core.book(core.pairOf(request.query.get('symbol')));
    return { time: core.now(), ...bookTexts(book) };
  },
  'GET /api/v1/market/histories': ({ query }, core) =>
    core.tradesOf(core.pairOf(query.get('symbol'))).map(({ id, price, amount, side, time }) => ({
      sequence: String(id),
      price: String(price),
      size: String(amount),
      side,
      time: time * 1e6,
    })),
  'GET /api/v1/accounts': (request, core) =>
    [...authenticate(request, core).balances].map(([currency, { free, frozen }]) => ({
      currency,
      type: request.query.get('type'),
      balance: String(free + frozen),
      available: String(free),
      holds: String(frozen),
    })),
  'POST /api/v1/hf/orders': (request, core) => {
    const account = authenticate(request, core);
    // `symbol`, `size` and `clientOid` are taken out because the core knows them by other names.
    // The remaining body fields, such as side, type and price, pass through `payload` unchanged.
    // In the call below, `pair`, `amount` and `clientOrderId` follow the spread, so they win over
    // body fields of the same names.
    const { symbol, size, clientOid, ...payload } = JSON.parse(request.body);
    const pair = core.pairOf(symbol);
    return {
      orderId: core.place(account, { ...payload, pair, amount: size, clientOrderId: clientOid }).id,
    };
  },
  'DELETE /api/v1/hf/orders/*': (request, core, id) => ({
    orderId: core.cancel(authenticate(request, core), id).id,
  }),
  'GET /api/v1/hf/orders/active': (request, core) =>
    core
      .openOrders(authenticate(request, core), core.pairOf(request.query.get('symbol')))
      .map(record),
  'GET /api/v1/hf/orders/done': (request, core) => ({
    items: core
      .closedOrders(authenticate(request, core), core.pairOf(request.query.get('symbol')))
      .map(record),
  }),
});

/**
 * Each reason maps to a code and a message, in the order in which `refuse` unpacks them. Three
 * reasons share the code 400100 and differ only in their message.
 */
const codes = {
  key: ['400003', 'KC-API-KEY not exists'],
  signature: ['400005', 'Invalid KC-API-SIGN'],
  clock: ['400002', 'KC-API-TIMESTAMP Invalid'],
  funds: ['200004', 'Balance insufficient!'],
  order: ['400100', 'order_not_exist_or_not_allow_to_cancel'],
  pair: ['400100', 'Unsupported trading pair.'],
  invalid: ['400100', 'Invalid Parameter.'],
  limit: ['429000', 'Too Many Requests'],
} as const;

export const kucoin: Protocol = {
  // Adds the envelope in one place, so handlers must not add it themselves. The check for opened
  // accounts, for example, returns true and leaves as code "200000" with data true.
  answer: (request, core) => ({ code: '200000', data: answer(request, core) }),
  refuse: ({ reason }) => {
    const [code, msg] = codes[reason];
    // Unlike an answer, a refusal shows in the HTTP status as well: 429 for the rate limit and 400
    // otherwise.
    return { status: reason === 'limit' ? 429 : 400, body: { code, msg } };
  },
};
