/*
 * Simulates this exchange's HTTP interface over an ExchangeCore. Market routes carry the pair in
 * their path and are open, while account and order routes first pass `authenticate`, which returns
 * the account for the core to work on. Sides, types and states are upper case outside and lower
 * case in the core, so they are converted in both directions. Answers are sent without an
 * envelope, and refusals become a status with a code and message.
 */
import type { ExchangeCore, MarketPair, Order } from '../exchangeCore';
import { averagePrice, levelTexts } from '../format';
import { answerByPath, CLOCK_TOLERANCE, type Protocol, type ProtocolRequest } from '../protocol';
import { checkSignature, checkTime, hmacOf } from '../signature';

const idOf = ({ base, quote }: MarketPair) => `${base}_${quote}`;

/**
 * Signs three lines: method, path and content. The content depends on whether the request has a
 * body; in both cases the timestamp from the header is part of it.
 */
function authenticate({ headers, method, path, query, body }: ProtocolRequest, core: ExchangeCore) {
  const account = core.accountOf(headers.key);
  const time = String(headers.signtimestamp);
  // The timestamp travels as a header but is signed as if it were a query parameter, so it is
  // added to a copy of the query.
  const fields = new URLSearchParams([...query, ['signTimestamp', time]]);
  // The signed parameters are ordered by name: symbol=BTC_USDT at time 5 becomes
  // "signTimestamp=5&symbol=BTC_USDT", whatever the order in the address.
  fields.sort();
  // With a body, its raw text is signed without URL escaping, and the query is left out. Without
  // one, the sorted parameters are written out with the usual escaping.
  const content = body ? `requestBody=${body}&signTimestamp=${time}` : String(fields);
  const text = [method, path, content].join('\n');
  checkSignature(headers.signature, hmacOf('sha256', account.secret, text, 'base64'));
  checkTime(time, core.now(), CLOCK_TOLERANCE);
  return account;
}

/**
 * Closed states only change case, as in "FILLED" and "CANCELED". An open order is NEW until
 * something has been filled.
 */
const stateOf = ({ state, filled }: Order) => {
  if (state !== 'open') return state.toUpperCase();
  return filled ? 'PARTIALLY_FILLED' : 'NEW';
};

/**
 * An order is sized either by coin or by money. One that spends 50 shows quantity "0" and amount
 * "50"; one for 2 coins shows quantity "2" and amount "0". The filled fields report both measures
 * for each order.
 */
const record = (order: Order) => ({
  id: String(order.id),
  clientOrderId: '',
  symbol: idOf(order.pair),
  state: stateOf(order),
  accountType: 'SPOT',
  side: order.side.toUpperCase(),
  type: order.type.toUpperCase(),
  price: String(order.price),
  avgPrice: String(averagePrice(order)),
  quantity: String(order.spending === undefined ? order.amount : 0),
  amount: String(order.spending ?? 0),
  filledQuantity: String(order.filled),
  filledAmount: String(order.cost),
  createTime: order.time,
  updateTime: order.time,
});

const answer = answerByPath({
  'GET /markets': (_request, core) =>
    core.pairs.map((pair) => ({
      symbol: idOf(pair),
      baseCurrencyName: pair.base,
      quoteCurrencyName: pair.quote,
      state: 'NORMAL',
      symbolTradeLimit: {
        priceScale: pair.priceDecimals,
        quantityScale: pair.amountDecimals,
        minQuantity: String(pair.minAmount),
        minAmount: '1',
      },
    })),
  'GET /markets/*/ticker24h': (_request, core, pairId) => {
    const pair = core.pairOf(pairId);
    // The prices that need no new name stay together in `prices` and are spread into the answer.
    // `last` is taken out because it is sent as `close`.
    const { last, volume, value, ...prices } = core.ticker(pair);
    const volumes = { quantity: volume, amount: value };
    return { ...prices, symbol: idOf(pair), close: last, ...volumes, ts: core.now() };
  },
  // Each side of the order book is one flat array: price, quantity, price, quantity …
  'GET /markets/*/orderBook': (_request, core, pairId) => {
    const { bids, asks } = core.book(core.pairOf(pairId));
    return { time: core.now(), bids: bids.flatMap(levelTexts), asks: asks.flatMap(levelTexts) };
  },
  'GET /markets/*/trades': (_request, core, pairId) =>
    core.tradesOf(core.pairOf(pairId)).map(({ id, price, amount, side, time }) => ({
      id: String(id),
      price: String(price),
      quantity: String(amount),
      takerSide: side.toUpperCase(),
      createTime: time,
    })),
  'GET /accounts/balances': (request, core) => {
    const balances = [...authenticate(request, core).balances];
    // Balances are grouped by account type, so the reply is a list even though it holds just the
    // spot account.
    return [
      {
        accountType: 'SPOT',
        balances: balances.map(([currency, { free, frozen }]) => ({
          currency,
          available: String(free),
          hold: String(frozen),
        })),
      },
    ];
  },
  'POST /orders': (request, core) => {
    const account = authenticate(request, core);
    const { symbol, side, type, quantity, amount, price } = JSON.parse(request.body);
    // The core expects lower case. The raw `side` and `type` are still needed for the comparison
    // on the next line, which uses upper case.
    const kind = { side: side.toLowerCase(), type: type.toLowerCase() };
    // A market buy is sized by `amount`, the money to spend, and every other order by `quantity`,
    // in coins. A market buy with amount "50" thus reaches the core as spending "50", with no
    // amount.
    const size = side === 'BUY' && type === 'MARKET' ? { spending: amount } : { amount: quantity };
    const payload = { ...kind, ...size, pair: core.pairOf(symbol), price };
    return { id: String(core.place(account, payload).id), clientOrderId: '' };
  },
  'DELETE /orders/*': (request, core, id) => {
    core.cancel(authenticate(request, core), id);
    // The id is echoed as it stood in the path. The state is fixed and does not come from the
    // order that the core has just canceled.
    return { orderId: id, state: 'PENDING_CANCEL', code: 200, message: '' };
  },
  'GET /orders': (request, core) =>
    core
      .openOrders(authenticate(request, core), core.pairOf(request.query.get('symbol')))
      .map(record),
  'GET /orders/history': (request, core) =>
    core
      .closedOrders(authenticate(request, core), core.pairOf(request.query.get('symbol')))
      .map(record),
});

/**
 * Each entry holds the HTTP status, the code and the message, in the order `refuse` unpacks them.
 * `as const` keeps them as tuples, so each part has its own type there.
 */
const codes = {
  key: [401, 21100, 'Invalid account'],
  signature: [401, 1000, 'Invalid signature'],
  clock: [401, 21101, 'Invalid timestamp'],
  funds: [400, 21709, 'Low available balance'],
  order: [400, 21301, 'Order not found'],
  pair: [400, 24101, 'Invalid symbol'],
  invalid: [400, 24104, 'Invalid quantity'],
  limit: [429, 429, 'Too many requests'],
} as const;

export const poloniex: Protocol = {
  answer,
  refuse: ({ reason }) => {
    const [status, code, message] = codes[reason];
    return { status, body: { code, message } };
  },
};
