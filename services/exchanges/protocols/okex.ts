/*
 * Simulates two generations of this exchange's HTTP interface and a WebSocket feed over one
 * ExchangeCore. V5 routes wrap their rows with `data`, while the V3 routes return bare records.
 * Both share authenticateAt and differ in how they read the timestamp. The socket side answers
 * pings and subscriptions, then pushes compressed updates whenever the core reports a change.
 */
import { deflateRawSync } from 'node:zlib';
import {
  type Account,
  type ExchangeCore,
  type MarketPair,
  type Order,
  refuseFor,
} from '../exchangeCore';
import { averagePrice, bookTexts, stepText } from '../format';
import { answerByPath, CLOCK_TOLERANCE, type Protocol, type ProtocolRequest } from '../protocol';
import { checkSignature, checkTime, hmacOf } from '../signature';

const idOf = ({ base, quote }: MarketPair) => `${base}-${quote}`;

/**
 * `timeOf` converts the timestamp header into milliseconds for the clock check. The signature uses
 * the header's text as sent, so the two API versions can share everything else. In V3,
 * "1700028800" becomes 1700028800000 less 28800000, which is 1700000000000.
 */
function authenticateAt(
  request: ProtocolRequest,
  core: ExchangeCore,
  timeOf: (text: string) => number,
) {
  const { headers, method, path, search, body } = request;
  const account = core.accountOf(headers['ok-access-key']);
  const time = String(headers['ok-access-timestamp']);
  // `search` comes without its question mark, so one is added, but only for a query that is not
  // empty. An empty one adds nothing to the signed text.
  const text = time + method + path + (search && `?${search}`) + body;
  checkSignature(headers['ok-access-sign'], hmacOf('sha256', account.secret, text, 'base64'));
  // Here the passphrase is sent as it is and compared directly. A wrong one is refused with the
  // same reason as a bad key.
  if (headers['ok-access-passphrase'] !== account.passphrase) refuseFor('key');
  checkTime(timeOf(time), core.now(), CLOCK_TOLERANCE);
  return account;
}

/** Checks the signature for the V5 API, whose timestamps are ISO texts. */
const authenticate = (request: ProtocolRequest, core: ExchangeCore) =>
  authenticateAt(request, core, Date.parse);

/** Checks the signature for the V3 API, whose timestamps are in seconds and eight hours ahead. */
const authenticateV3 = (request: ProtocolRequest, core: ExchangeCore) =>
  authenticateAt(request, core, (text) => Number(text) * 1000 - 8 * 3600 * 1000);

/**
 * The core's names for closed orders, filled and canceled, already suit this API and pass through.
 * Only open orders are split by whether something has been filled.
 */
const stateOf = ({ state, filled }: Order) => {
  if (state !== 'open') return state;
  return filled > 0 ? 'partially_filled' : 'live';
};

const record = (order: Order) => ({
  instType: 'SPOT',
  instId: idOf(order.pair),
  ordId: String(order.id),
  clOrdId: order.clientOrderId,
  side: order.side,
  ordType: order.type,
  px: String(order.price),
  sz: String(order.amount),
  accFillSz: String(order.filled),
  avgPx: order.filled ? String(averagePrice(order)) : '',
  state: stateOf(order),
  cTime: String(order.time),
});

/**
 * Takes rows as separate arguments because `data` is an array in each reply. Lists must be spread
 * into the call: an empty list then gives an empty array, and a single object an array of one.
 */
const data = (...rows: unknown[]) => ({ code: '0', msg: '', data: rows });

const answer = answerByPath({
  'GET /api/v5/public/instruments': (_request, core) =>
    data(
      ...core.pairs.map((pair) => ({
        instType: 'SPOT',
        instId: idOf(pair),
        baseCcy: pair.base,
        quoteCcy: pair.quote,
        tickSz: stepText(pair.priceDecimals),
        lotSz: stepText(pair.amountDecimals),
        minSz: String(pair.minAmount),
        state: 'live',
      })),
    ),
  'GET /api/v5/market/ticker': ({ query }, core) => {
    const pair = core.pairOf(query.get('instId'));
    // `volume` counts the base coin and `value` the quote currency; they leave as vol24h and
    // volCcy24h.
    const { last, open, high, low, volume, value } = core.ticker(pair);
    return data({
      instId: idOf(pair),
      last: String(last),
      open24h: String(open),
      high24h: String(high),
      low24h: String(low),
      vol24h: String(volume),
      volCcy24h: String(value),
    });
  },
  'GET /api/v5/market/books': ({ query }, core) => {
    const book = core.book(core.pairOf(query.get('instId')));
    return data({ ...bookTexts(book), ts: String(core.now()) });
  },
  'GET /api/v5/market/trades': ({ query }, core) => {
    const pair = core.pairOf(query.get('instId'));
    const trades = core.tradesOf(pair);
    return data(
      ...trades.map(({ id, price, amount, side, time }) => ({
        instId: idOf(pair),
        tradeId: String(id),
        px: String(price),
        sz: String(amount),
        side,
        ts: String(time),
      })),
    );
  },
  'GET /api/v5/account/balance': (request, core) => {
    const { balances } = authenticate(request, core);
    const details = [...balances].map(([ccy, { free, frozen }]) => ({
      ccy,
      eq: String(free + frozen),
      availEq: String(free),
      frozenBal: String(frozen),
    }));
    return data({ details, uTime: String(core.now()) });
  },
  'POST /api/v5/trade/batch-orders': (request, core) => {
    const account = authenticate(request, core);
    // The body is an array of orders, and this pattern unpacks its first element.
    const [{ instId, side, ordType, sz, px, clOrdId, tag }] = JSON.parse(request.body);
    // Refuse orders with a `tag`: it is a broker id, which the app must not send.
    if (tag) refuseFor('invalid');
    const pair = core.pairOf(instId);
    // Renames the exchange's short names to those of the core. Size and price stay as they came in
    // the JSON.
    const payload = { pair, side, type: ordType, amount: sz, price: px, clientOrderId: clOrdId };
    return data({ ordId: String(core.place(account, payload).id), clOrdId, sCode: '0' });
  },
  'POST /api/v5/trade/cancel-order': (request, core) => {
    const account = authenticate(request, core);
    // The client's own id is read from the canceled order, since the request is only asked for
    // `ordId`.
    const { id, clientOrderId } = core.cancel(account, JSON.parse(request.body).ordId);
    return data({ ordId: String(id), clOrdId: clientOrderId, sCode: '0' });
  },
  'GET /api/v5/trade/order': (request, core) =>
    data(record(core.find(authenticate(request, core), request.query.get('ordId')))),
  'GET /api/v5/trade/orders-pending': (request, core) => {
    const account = authenticate(request, core);
    const orders = core.openOrders(account, core.pairOf(request.query.get('instId')));
    return data(...orders.map(record));
  },
  'GET /api/v5/trade/orders-history': (request, core) => {
    const account = authenticate(request, core);
    const orders = core.closedOrders(account, core.pairOf(request.query.get('instId')));
    return data(...orders.map(record));
  },
  'GET /api/general/v3/time': (_request, core) => ({ epoch: String(core.now() / 1000) }),
  'GET /api/account/v3/wallet': (request, core) => walletRecords(authenticateV3(request, core)),
  'GET /api/spot/v3/accounts': (request, core) =>
    accountRecords(authenticateV3(request, core).balances),
});

/**
 * Stands below `answer`, although the handlers there use it. That works because they run on a
 * request, after the module has loaded; a call while `answer` is being built would fail, as a
 * const cannot be used before its declaration.
 */
const accountRecords = (balances: Account['balances']) =>
  [...balances].map(([currency, { free, frozen }]) => ({
    currency,
    available: String(free),
    hold: String(frozen),
    balance: String(free + frozen),
  }));

/**
 * The balances of the user's wallet, a second account beside the spot account. The simulated wallet
 * holds half as much.
 */
const walletRecords = ({ balances }: Account) =>
  accountRecords(
    new Map(
      [...balances].map(([coin, { free, frozen }]) => [
        coin,
        { free: free * 0.5, frozen: frozen * 0.5 },
      ]),
    ),
  );

/**
 * V5 codes are texts, like the '0' that `data` sends for success.
 */
const codes = {
  key: '50111',
  signature: '50113',
  clock: '50102',
  funds: '51008',
  order: '51400',
  pair: '51001',
  invalid: '51000',
  limit: '50011',
} as const;

export const okex: Protocol = {
  answer,
  // The reason is sent under both `msg` and `message`, and the empty `data` keeps the shape of a
  // successful reply. Except for the rate limit the status is 200, so clients must check `code`.
  refuse: ({ reason }) => ({
    status: reason === 'limit' ? 429 : 200,
    body: { code: codes[reason], msg: reason, message: reason, data: [] },
  }),
  // Serves one socket. Each accepted subscription gets its own sendUpdate closure, so several
  // channels can run side by side on the same connection.
  connect(socket, _path, core) {
    // Frames are compressed as raw DEFLATE, without a zlib or gzip header, so the receiver has to
    // inflate them in raw mode.
    const send = (frame: unknown) => socket.send(deflateRawSync(JSON.stringify(frame)));
    socket.on('message', (bytes) => {
      // The empty default lets messages without a channel reach the pattern below, which then
      // simply does not match.
      const { event, channel = '' } = JSON.parse(String(bytes));
      if (event === 'ping') {
        send({ event: 'pong' });
        return;
      }
      // "ok_sub_spot_btc_usdt_ticker" gives the symbol "btc_usdt" and the kind "ticker". For other
      // channels both stay undefined. The pattern accepts lower-case letters only, so a coin with
      // a digit in its name does not match.
      const [, symbol, kind] =
        /^ok_sub_spot_([a-z]+_[a-z]+)_(ticker|depth_20)$/.exec(channel) ?? [];
      // Confirms the subscription before the first update goes out. An unknown channel gets the
      // same frame with `result` false, and nothing more follows.
      send([{ channel, data: { result: !!kind, channel } }]);
      if (!kind) return;
      const pair = core.pairOf(symbol);
      // Reads the core afresh on each call, so an update carries the state at the time of sending.
      // The ticker is built even for the depth channel, which sends the book instead.
      const sendUpdate = () => {
        const { last, high, low, volume } = core.ticker(pair);
        const ticker = {
          last: String(last),
          high: String(high),
          low: String(low),
          vol: String(volume),
        };
        send([{ channel, data: kind === 'ticker' ? ticker : bookTexts(core.book(pair)) }]);
      };
      // onChange registers the listener at once and returns the function that close will call.
      // This ties the listener to the life of the socket; without it, updates would go on for a
      // closed connection.
      socket.on('close', core.onChange(sendUpdate));
      // Sends the present state right away, so a subscriber need not wait for the next change.
      sendUpdate();
    });
  },
};
