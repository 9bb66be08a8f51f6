/*
 * Answers the HTTP requests and socket connections of one exchange API from the state held in an
 * ExchangeCore. A route reads its parameters, asks the core for data or a change, and converts the
 * result into the field names and decimal strings that clients of this API expect. The /api/v3
 * routes call authenticate first, so the core acts for an account only after signature and time
 * have been checked. A refusal arrives as a reason, which is looked up in a table of statuses and
 * codes. Socket frames are built anew from the core at each change, so nothing is stored here.
 */
import { type ExchangeCore, type MarketPair, type Order, refuseFor } from '../exchangeCore';
import { averagePrice, bookTexts, stepText } from '../format';
import { answerByPath, type Protocol, type ProtocolRequest } from '../protocol';
import { checkSignature, checkTime, hmacOf } from '../signature';

/**
 * Joins the assets without a separator: base BTC and quote USDT give BTCUSDT. Such an id can't be
 * split again without knowing the pairs, so routes leave the reverse lookup to the core.
 */
const idOf = ({ base, quote }: MarketPair) => base + quote;

/**
 * The filled amount matters only while an order is open: 0 gives NEW, 0.4 gives PARTIALLY_FILLED.
 * An order canceled after a partial fill is still CANCELED, and only executedQty shows that
 * something was traded.
 */
const stateOf = ({ state, filled }: Order) => {
  if (state === 'open') return filled > 0 ? 'PARTIALLY_FILLED' : 'NEW';
  return state === 'filled' ? 'FILLED' : 'CANCELED';
};

const record = (order: Order) => ({
  symbol: idOf(order.pair),
  orderId: order.id,
  clientOrderId: order.clientOrderId,
  price: String(order.price),
  origQty: String(order.amount),
  executedQty: String(order.filled),
  cummulativeQuoteQty: String(order.cost),
  status: stateOf(order),
  timeInForce: 'GTC',
  type: order.type.toUpperCase(),
  side: order.side.toUpperCase(),
  time: order.time,
  transactTime: order.time,
});

/**
 * Checks the signature of a request. The signed parameters are in the query or, if there is none,
 * in the body.
 */
function authenticate(request: ProtocolRequest, core: ExchangeCore) {
  // The key in the header leads to the account, whose secret is needed to compute the expected
  // signature, so this lookup has to come first.
  const account = core.accountOf(request.headers['x-mbx-apikey']);
  const sent = request.search || request.body;
  // The signature must be the last parameter, in lower-case hex. From
  // "symbol=BTCUSDT&timestamp=1&signature=ab12" the signed text is "symbol=BTCUSDT&timestamp=1".
  // It is hashed exactly as sent, before any decoding, because re-encoding it could change the
  // bytes.
  const [, text = '', signature] = /^(.*)&signature=([0-9a-f]+)$/s.exec(sent) ?? [];
  checkSignature(signature, hmacOf('sha256', account.secret, text));
  // Parameters are taken from the signed text alone, so the routes that use them never see a value
  // that the signature doesn't cover.
  const params = new URLSearchParams(text);
  // The request can set its own window with recvWindow; 5000 applies only if the parameter is
  // absent.
  checkTime(params.get('timestamp'), core.now(), Number(params.get('recvWindow') ?? 5000));
  return { account, params };
}

/**
 * Only the step sizes and the minimum quantity depend on the pair. The other limits are the same
 * for all pairs.
 */
const filters = ({ priceDecimals, amountDecimals, minAmount }: MarketPair) => [
  {
    filterType: 'PRICE_FILTER',
    minPrice: '0.000001',
    maxPrice: '1000000',
    tickSize: stepText(priceDecimals),
  },
  {
    filterType: 'LOT_SIZE',
    minQty: String(minAmount),
    maxQty: '9000',
    stepSize: stepText(amountDecimals),
  },
  { filterType: 'PERCENT_PRICE', multiplierUp: '5', multiplierDown: '0.2', avgPriceMins: 5 },
];

const answer = answerByPath({
  'GET /api/v1/time': (_request, core) => ({ serverTime: core.now() }),
  'GET /api/v1/exchangeInfo': (_request, core) => ({
    serverTime: core.now(),
    symbols: core.pairs.map((pair) => ({
      symbol: idOf(pair),
      status: 'TRADING',
      baseAsset: pair.base,
      quoteAsset: pair.quote,
      baseAssetPrecision: 8,
      quotePrecision: 8,
      orderTypes: ['LIMIT', 'MARKET'],
      isSpotTradingAllowed: true,
      permissions: ['SPOT'],
      filters: filters(pair),
    })),
  }),
  'GET /api/v1/ticker/24hr': ({ query }, core) => {
    const pair = core.pairOf(query.get('symbol'));
    const { last, open, high, low, volume, value } = core.ticker(pair);
    return {
      symbol: idOf(pair),
      lastPrice: String(last),
      openPrice: String(open),
      highPrice: String(high),
      lowPrice: String(low),
      volume: String(volume),
      quoteVolume: String(value),
      closeTime: core.now(),
    };
  },
  'GET /api/v1/depth': ({ query }, core) => {
    const book = core.book(core.pairOf(query.get('symbol')));
    return { lastUpdateId: 1, ...bookTexts(book) };
  },
  'GET /api/v1/aggTrades': ({ query }, core) => {
    const pair = core.pairOf(query.get('symbol'));
    // The flag `m` says that the buyer was the maker, so a trade with the side "sell" gives true
    // and a "buy" gives false.
    return core.tradesOf(pair).map(({ id, price, amount, time, side }) => ({
      a: id,
      p: String(price),
      q: String(amount),
      T: time,
      m: side === 'sell',
    }));
  },
  'POST /api/v1/userDataStream': (request, core) => ({
    listenKey: core.accountOf(request.headers['x-mbx-apikey']).key,
  }),
  'PUT /api/v1/userDataStream': (request, core) => {
    const account = core.accountOf(request.headers['x-mbx-apikey']);
    // The listen key handed out by the POST route is the account's own key, so this request
    // changes nothing and only compares the two. A body without a listen key yields null and is
    // refused as well.
    if (new URLSearchParams(request.body).get('listenKey') !== account.key) refuseFor('invalid');
    return {};
  },
  'GET /api/v3/account': (request, core) => {
    const { account } = authenticate(request, core);
    return {
      balances: [...account.balances].map(([asset, { free, frozen }]) => ({
        asset,
        free: String(free),
        locked: String(frozen),
      })),
    };
  },
  'POST /api/v3/order': (request, core) => {
    const { account, params } = authenticate(request, core);
    // Side and type are lowered to the spelling the core uses. Price and quantity are passed on as
    // text, or as null if the parameter is missing.
    const order = core.place(account, {
      pair: core.pairOf(params.get('symbol')),
      side: params.get('side')?.toLowerCase(),
      type: params.get('type')?.toLowerCase(),
      price: params.get('price'),
      amount: params.get('quantity'),
      clientOrderId: params.get('newClientOrderId') ?? '',
    });
    return record(order);
  },
  'DELETE /api/v3/order': (request, core) => {
    const { account, params } = authenticate(request, core);
    return record(core.cancel(account, params.get('orderId')));
  },
  'GET /api/v3/order': (request, core) => {
    const { account, params } = authenticate(request, core);
    return record(core.find(account, params.get('orderId')));
  },
  'GET /api/v3/openOrders': (request, core) => {
    const { account, params } = authenticate(request, core);
    return core.openOrders(account, core.pairOf(params.get('symbol'))).map(record);
  },
  'GET /api/v3/allOrders': (request, core) => {
    const { account, params } = authenticate(request, core);
    return core.ordersOf(account, core.pairOf(params.get('symbol'))).map(record);
  },
});

/**
 * Maps a refusal reason to HTTP status, error code and message. `as const` keeps each entry a
 * tuple, so the three values keep their own types when they are destructured.
 */
const codes = {
  key: [401, -2014, 'API-key format invalid.'],
  signature: [400, -1022, 'Signature for this request is not valid.'],
  clock: [400, -1021, 'Timestamp for this request is outside of the recvWindow.'],
  funds: [400, -2010, 'Account has insufficient balance for requested action.'],
  order: [400, -2011, 'Unknown order sent.'],
  pair: [400, -1121, 'Invalid symbol.'],
  invalid: [400, -1013, 'Filter failure: LOT_SIZE'],
  limit: [429, -1003, 'Too many requests.'],
} as const;

function tickerFrame(pair: MarketPair, core: ExchangeCore) {
  const { last, open, high, low, volume, value } = core.ticker(pair);
  return {
    e: '24hrTicker',
    s: idOf(pair),
    c: String(last),
    x: String(open),
    h: String(high),
    l: String(low),
    v: String(volume),
    q: String(value),
    Q: '1',
  };
}

const bookFrame = (pair: MarketPair, core: ExchangeCore) => ({
  lastUpdateId: 1,
  ...bookTexts(core.book(pair, 10)),
});

/**
 * `z` is the total filled so far and `L` the average price of the order, so a frame describes the
 * whole order and not a single fill.
 */
const orderFrame = (order: Order) => ({
  e: 'executionReport',
  s: idOf(order.pair),
  S: order.side.toUpperCase(),
  o: order.type.toUpperCase(),
  q: String(order.amount),
  p: String(order.price),
  X: stateOf(order),
  i: order.id,
  z: String(order.filled),
  L: String(averagePrice(order)),
  T: order.time,
});

export const binance: Protocol = {
  answer,
  refuse: ({ reason }) => {
    const [status, code, msg] = codes[reason];
    return { status, body: { code, msg } };
  },
  /**
   * Streams the ticker or the order book of a pair ("/ws/btcusdt@ticker", "/ws/btcusdt@depth10"), or
   * the orders of an account ("/ws/" and its listen key).
   */
  connect(socket, path, core) {
    const send = (frame: object) => socket.send(JSON.stringify(frame));
    // "/ws/btcusdt@ticker" gives the name "btcusdt" and the channel "ticker". A path without "@"
    // leaves the channel undefined, and the name is then read as a listen key.
    const [, name = '', channel] = /^\/ws\/(\w+)(?:@(\w+))?$/.exec(path) ?? [];
    if (!channel) {
      const sendOrders = (orders: readonly Order[]) => {
        // The changed orders may belong to different accounts, so each one is compared with the
        // listen key before it is sent.
        for (const order of orders) if (order.account.key === name) send(orderFrame(order));
      };
      // The function that onChange returns runs when the socket closes, which ties the
      // subscription to the life of the connection.
      socket.on('close', core.onChange(sendOrders));
      return;
    }
    const pair = core.pairOf(name);
    // Any channel other than "ticker" gets the order book. The number in "depth10" isn't parsed;
    // bookFrame itself asks for 10.
    const frameOf = channel === 'ticker' ? tickerFrame : bookFrame;
    const sendUpdate = () => send(frameOf(pair, core));
    socket.on('close', core.onChange(sendUpdate));
    // The first frame is sent at once, so a client needn't wait for the next change. The stream of
    // orders has no such first frame.
    sendUpdate();
  },
};
