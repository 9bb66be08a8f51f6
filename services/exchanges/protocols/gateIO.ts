/*
 * Serves spot trading over REST and streams tickers and order books over a socket, with
 * `ExchangeCore` as the source of both. Private routes start with `authenticate` and hand its
 * account to the core; orders come back through `record`. On the socket, a subscription sends its
 * first frame at once and registers a function that sends the next one after each change. The book
 * stream remembers what it sent last, because its later frames must also report levels that have
 * vanished.
 */
import { type ExchangeCore, type MarketPair, type Order, refuseFor } from '../exchangeCore';
import { averagePrice, bookTexts, levelTexts } from '../format';
import { answerByPath, CLOCK_TOLERANCE, type Protocol, type ProtocolRequest } from '../protocol';
import { checkSignature, checkTime, hashOf, hmacOf } from '../signature';

const idOf = ({ base, quote }: MarketPair) => `${base}_${quote}`;

function authenticate(
  { headers, method, path, search, body }: ProtocolRequest,
  core: ExchangeCore,
) {
  // Refuse requests with a broker id: the app must not send one.
  if (headers['x-gate-channel-id']) refuseFor('invalid');
  const account = core.accountOf(headers.key);
  const time = String(headers.timestamp);
  // The signature covers the decoded query, so `a%2Cb` in the URL is signed as `a,b`.
  const query = decodeURIComponent(search);
  // Five lines in a fixed order, with the body present only as its SHA-512 hash. A request without
  // a query still keeps an empty line in third place; dropping it would shift the rest and change
  // the digest.
  const text = [method, path, query, hashOf('sha512', body), time].join('\n');
  checkSignature(headers.sign, hmacOf('sha512', account.secret, text));
  // The header is in seconds and the core in milliseconds, hence the factor.
  checkTime(Number(time) * 1000, core.now(), CLOCK_TOLERANCE);
  return account;
}

/**
 * `status` calls a filled order `closed`, whereas `finish_as` in `record` keeps the word `filled`.
 * Both spell the canceled state with a double l.
 */
const states = { open: 'open', filled: 'closed', canceled: 'cancelled' };

/**
 * An order placed with `spending` is measured in the quote currency, so `amount` and `left` switch
 * units together: spending 100 with a cost of 40 leaves '60'. Other orders count in the base
 * currency: an amount of 2 with 0.5 filled leaves '1.5'.
 */
const record = (order: Order) => ({
  id: String(order.id),
  text: order.clientOrderId,
  currency_pair: idOf(order.pair),
  status: states[order.state],
  finish_as: order.state === 'canceled' ? 'cancelled' : order.state,
  type: order.type,
  side: order.side,
  amount: String(order.spending ?? order.amount),
  price: String(order.price),
  left: String(
    order.spending === undefined ? order.amount - order.filled : order.spending - order.cost,
  ),
  filled_total: String(order.cost),
  avg_deal_price: String(averagePrice(order)),
  create_time_ms: order.time,
});

const answer = answerByPath({
  'GET /api/v4/margin/currency_pairs': () => [],
  'GET /api/v4/spot/currency_pairs': (_request, core) =>
    core.pairs.map((pair) => ({
      id: idOf(pair),
      base: pair.base,
      quote: pair.quote,
      fee: '0.2',
      min_base_amount: String(pair.minAmount),
      amount_precision: pair.amountDecimals,
      precision: pair.priceDecimals,
      trade_status: 'tradable',
    })),
  'GET /api/v4/spot/tickers': ({ query }, core) => {
    const pair = core.pairOf(query.get('currency_pair'));
    const { last, high, low, volume, value } = core.ticker(pair);
    return [
      {
        currency_pair: idOf(pair),
        last: String(last),
        high_24h: String(high),
        low_24h: String(low),
        base_volume: String(volume),
        quote_volume: String(value),
      },
    ];
  },
  'GET /api/v4/spot/order_book': ({ query }, core) => {
    const book = core.book(core.pairOf(query.get('currency_pair')));
    return { current: core.now(), ...bookTexts(book) };
  },
  'GET /api/v4/spot/trades': ({ query }, core) => {
    const pair = core.pairOf(query.get('currency_pair'));
    return core.tradesOf(pair).map(({ id, price, amount, side, time }) => ({
      id: String(id),
      currency_pair: idOf(pair),
      price: String(price),
      amount: String(amount),
      side,
      create_time_ms: String(time),
    }));
  },
  'GET /api/v4/spot/accounts': (request, core) =>
    [...authenticate(request, core).balances].map(([currency, { free, frozen }]) => ({
      currency,
      available: String(free),
      locked: String(frozen),
    })),
  'POST /api/v4/spot/orders': (request, core) => {
    const account = authenticate(request, core);
    const { currency_pair, text, side, type, price, amount } = JSON.parse(request.body);
    // The amount of a market buy is the sum to spend in the quote currency; for sells and limit
    // orders it is the quantity of the base currency. A market buy with amount '50' therefore
    // becomes a spending of '50', with no `amount` passed on.
    const size = side === 'buy' && type === 'market' ? { spending: amount } : { amount };
    const payload = { pair: core.pairOf(currency_pair), side, type, price, clientOrderId: text };
    return record(core.place(account, { ...payload, ...size }));
  },
  'GET /api/v4/spot/orders': (request, core) => {
    const account = authenticate(request, core);
    const pair = core.pairOf(request.query.get('currency_pair'));
    // Returns closed orders only; open ones have their own route, `open_orders`.
    return core.closedOrders(account, pair).map(record);
  },
  'DELETE /api/v4/spot/orders/*': (request, core, id) =>
    record(core.cancel(authenticate(request, core), id)),
  'GET /api/v4/spot/orders/*': (request, core, id) =>
    record(core.find(authenticate(request, core), id)),
  'GET /api/v4/spot/open_orders': (request, core) => {
    const account = authenticate(request, core);
    // Each pair gets an entry, also one without open orders, whose total is then 0.
    return core.pairs.map((pair) => {
      const orders = core.openOrders(account, pair);
      return { currency_pair: idOf(pair), total: orders.length, orders: orders.map(record) };
    });
  },
});

const codes = {
  key: [401, 'INVALID_KEY'],
  signature: [401, 'INVALID_SIGNATURE'],
  clock: [403, 'REQUEST_EXPIRED'],
  funds: [400, 'BALANCE_NOT_ENOUGH'],
  order: [404, 'ORDER_NOT_FOUND'],
  pair: [400, 'INVALID_CURRENCY_PAIR'],
  invalid: [400, 'INVALID_PARAM_VALUE'],
  limit: [429, 'TOO_MANY_REQUESTS'],
} as const;

type Send = (method: string, ...params: unknown[]) => void;

/** Sends the ticker of a pair. Returns a function that sends it again. */
function streamTicker(pair: MarketPair, core: ExchangeCore, send: Send): () => void {
  const sendTicker = () => {
    const { last, high, low, volume, value } = core.ticker(pair);
    send('ticker.update', idOf(pair), {
      last: String(last),
      high: String(high),
      low: String(low),
      baseVolume: String(volume),
      quoteVolume: String(value),
    });
  };
  sendTicker();
  return sendTicker;
}

/** Sends the order book of a pair. Returns a function that sends its changes. */
function streamBook(pair: MarketPair, core: ExchangeCore, send: Send): () => void {
  // Kept between calls as the base for the next comparison. Each subscription has its own copy of
  // this variable, so streams don't disturb each other.
  let sentBook = core.book(pair);
  send('depth.update', true, bookTexts(sentBook), idOf(pair));
  return () => {
    const book = core.book(pair);
    // Send levels with a quantity of 0 when they have disappeared since the last frame.
    const changes = (side: 'bids' | 'asks') => {
      // Looks prices up in the current book. If bids of [100, 2] and [99, 1] were sent and only
      // [100, 3] is left, the changes are 99 with 0, then 100 with 3. Levels that stayed the same
      // are sent again too.
      const prices = new Map(book[side]);
      const gone = sentBook[side].filter(([price]) => !prices.has(price));
      return [...gone.map(([price]) => [price, 0] as const), ...book[side]].map(levelTexts);
    };
    send('depth.update', false, { bids: changes('bids'), asks: changes('asks') }, idOf(pair));
    // Must come after both sides are compared; set earlier, no level would ever count as gone.
    sentBook = book;
  };
}

export const gateIO: Protocol = {
  answer,
  refuse: ({ reason }) => {
    const [status, label] = codes[reason];
    return { status, body: { label, message: reason } };
  },
  connect(socket, _path, core) {
    // Pushed frames carry a null id, which separates them from replies, where the client's own id
    // is returned.
    const send: Send = (method, ...params) =>
      socket.send(JSON.stringify({ method, params, id: null }));
    socket.on('message', (bytes) => {
      const { id, method, params } = JSON.parse(String(bytes));
      const [kind] = String(method).split('.');
      // The confirmation goes out before the stream is created, since creating it already sends
      // the first data frame.
      socket.send(JSON.stringify({ id, error: null, result: { status: 'success' } }));
      // Methods of the `server` group need no more than the confirmation above.
      if (kind === 'server') return;
      const stream = kind === 'ticker' ? streamTicker : streamBook;
      // `stream` runs first and sends the current state; the function it returns is what
      // `onChange` receives. The result of `onChange` then handles the closing of the socket.
      socket.on('close', core.onChange(stream(core.pairOf(params[0]), core, send)));
    });
  },
};
