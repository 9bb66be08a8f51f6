/*
 * Serves an exchange protocol over REST and a socket, both fed by the same `ExchangeCore`. Private
 * routes pass `authenticate` and then work on the account it returns. Except on the `openapi`
 * route, answers are wrapped by `data`, whose status 0 marks success, and refusals put another
 * code in the same field. A socket client subscribes to a ticker or an order book, gets a frame at
 * once and further ones when the core reports a change.
 */
import type { ExchangeCore, MarketPair, Order } from '../exchangeCore';
import { answerByPath, CLOCK_TOLERANCE, type Protocol, type ProtocolRequest } from '../protocol';
import { checkSignature, checkTime, hmacOf } from '../signature';

/**
 * The lower case matters beyond looks: the socket pattern in `connect` matches no capital letters.
 */
const idOf = ({ base, quote }: MarketPair) => (base + quote).toLowerCase();

/**
 * Sorts whole `name=value` texts by character code and leaves the given array as it was.
 */
const sorted = (fields: readonly string[]) => fields.toSorted().join('&');

function authenticate({ method, url, headers, body }: ProtocolRequest, core: ExchangeCore) {
  const account = core.accountOf(headers['fc-access-key']);
  const time = String(headers['fc-access-timestamp']);
  const [address = '', query] = url.split('?');
  // The order of parameters in the URL doesn't affect the signature: `?b=2&a=1` is signed as
  // `?a=1&b=2`. Without a query no question mark is added.
  const signedUrl = query ? `${address}?${sorted(query.split('&'))}` : address;
  // The body is signed as sorted pairs, not as JSON: a `symbol` of btcusdt and an `amount` of 1
  // give `amount=1&symbol=btcusdt`. An empty body is read as an empty object and adds nothing.
  const params = sorted(Object.entries(JSON.parse(body || '{}')).map((pair) => pair.join('=')));
  // The joined text is base64 encoded before it goes into the HMAC, and the digest is base64
  // again. A client that skips either step gets another signature.
  const text = Buffer.from(method + signedUrl + time + params).toString('base64');
  checkSignature(headers['fc-access-signature'], hmacOf('sha1', account.secret, text, 'base64'));
  checkTime(time, core.now(), CLOCK_TOLERANCE);
  return account;
}

/**
 * `GET /v2/orders` filters by these names, so an order canceled after a partial fill is found
 * under `partial_canceled`, not under `canceled`.
 */
const stateOf = ({ state, filled }: Order) => {
  if (state === 'open') return filled > 0 ? 'partial_filled' : 'submitted';
  if (state === 'canceled') return filled > 0 ? 'partial_canceled' : 'canceled';
  return state;
};

const record = (order: Order) => ({
  id: String(order.id),
  symbol: idOf(order.pair),
  side: order.side,
  type: order.type,
  amount: String(order.amount),
  price: String(order.price),
  filled_amount: String(order.filled),
  executed_value: String(order.cost),
  fill_fees: '0',
  state: stateOf(order),
});

const data = (value: unknown) => ({ status: 0, data: value });

/**
 * Price and amount alternate in one list: [[100, 2], [99, 1]] becomes [100, 2, 99, 1].
 */
const flat = (levels: readonly (readonly [number, number])[]) => levels.flat();

const answer = answerByPath({
  'GET /openapi/v2/symbols': (_request, core) => ({
    status: 'ok',
    data: {
      symbols: Object.fromEntries(
        core.pairs.map((pair) => [
          idOf(pair),
          {
            base_currency: pair.base.toLowerCase(),
            quote_currency: pair.quote.toLowerCase(),
            tradeable: true,
            market_order_enabled: false,
            price_decimal: pair.priceDecimals,
            amount_decimal: pair.amountDecimals,
            limit_amount_min: String(pair.minAmount),
            limit_amount_max: '1000',
          },
        ]),
      ),
    },
  }),
  'GET /v2/public/server-time': (_request, core) => data(core.now()),
  'GET /v2/public/symbols': (_request, core) =>
    data(
      core.pairs.map((pair) => ({
        base_currency: pair.base.toLowerCase(),
        quote_currency: pair.quote.toLowerCase(),
        price_decimal: pair.priceDecimals,
        amount_decimal: pair.amountDecimals,
      })),
    ),
  'GET /v2/market/depth/L20/*': (_request, core, pairId) => {
    const { bids, asks } = core.book(core.pairOf(pairId));
    return data({ bids: flat(bids), asks: flat(asks) });
  },
  'GET /v2/market/trades/*': (_request, core, pairId) => {
    // Answers with one trade at most, the last in the core's list. An empty list makes `at(-1)`
    // undefined, which gives an empty array.
    const last = core.tradesOf(core.pairOf(pairId)).at(-1);
    return data(last ? [{ side: last.side, price: last.price }] : []);
  },
  'GET /v2/accounts/balance': (request, core) =>
    data(
      [...authenticate(request, core).balances].map(([currency, { free, frozen }]) => ({
        currency: currency.toLowerCase(),
        balance: String(free + frozen),
        available: String(free),
        frozen: String(frozen),
      })),
    ),
  'GET /v2/orders': (request, core) => {
    const account = authenticate(request, core);
    const { query } = request;
    const orders = core.ordersOf(account, core.pairOf(query.get('symbol'))).map(record);
    return data(orders.filter(({ state }) => state === query.get('states')));
  },
  'POST /v2/orders': (request, core) => {
    const account = authenticate(request, core);
    const { symbol, ...payload } = JSON.parse(request.body);
    return data(String(core.place(account, { ...payload, pair: core.pairOf(symbol) }).id));
  },
  'GET /v2/orders/*': (request, core, id) =>
    data(record(core.find(authenticate(request, core), id))),
  'POST /v2/orders/*/submit-cancel': (request, core, id) => {
    core.cancel(authenticate(request, core), id);
    return data(null);
  },
});

const codes = {
  key: 1090,
  signature: 1090,
  clock: 401,
  funds: 1016,
  order: 3008,
  pair: 1002,
  invalid: 3016,
  limit: 429,
} as const;

export const fcoin: Protocol = {
  answer,
  refuse: ({ reason }) => ({ body: { status: codes[reason], msg: reason } }),
  connect(socket, _path, core) {
    const send = (frame: object) => socket.send(JSON.stringify(frame));
    socket.on('message', (bytes) => {
      const { cmd, args } = JSON.parse(String(bytes));
      // Only the first argument selects a stream. If it doesn't match, `kind` is undefined and the
      // message is dropped without a reply.
      const [, kind, symbol] = /^(ticker|depth\.L20)\.([a-z]+)$/.exec(args[0]) ?? [];
      if (cmd !== 'sub' || !kind) return;
      const pair = core.pairOf(symbol);
      const sendUpdate = () => {
        const { last, open, high, low, volume, value } = core.ticker(pair);
        const { bids, asks } = core.book(pair);
        // Clients read ticker values by position: last is at index 0, open at 6, then high, low,
        // volume and value up to 10. Moving an entry changes its meaning.
        if (kind !== 'ticker') send({ type: args[0], bids: flat(bids), asks: flat(asks) });
        else send({ type: args[0], ticker: [last, 1, 0, 0, 0, 0, open, high, low, volume, value] });
      };
      // The result of `onChange` becomes the close listener, which ties the subscription to the
      // life of the socket.
      socket.on('close', core.onChange(sendUpdate));
      send({ type: 'topics', topics: args });
      sendUpdate();
    });
  },
};
