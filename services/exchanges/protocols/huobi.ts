/*
 * Serves an exchange protocol over REST and a socket whose outgoing frames are gzipped. Private
 * REST routes pass `authenticate`, which reads the signature from the query, and then use the
 * returned account with `ExchangeCore`. A socket client may log in with a signed frame and
 * subscribes to a candle or book channel, which sends its state at once and again after changes.
 * Both signature checks cover the same fixed host name. Success and failure are told apart by
 * `status` in the body.
 */
import { gzipSync } from 'node:zlib';
import type { ExchangeCore, MarketPair, Order } from '../exchangeCore';
import { answerByPath, CLOCK_TOLERANCE, type Protocol, type ProtocolRequest } from '../protocol';
import { checkSignature, checkTime, hmacOf } from '../signature';

/** The host that signatures cover, even when the request goes to another host. */
const SIGNED_HOST = 'api.huobi.pro';
/**
 * The one account id used throughout: order records, the account list and the balance answer must
 * agree on it.
 */
const ACCOUNT = 77;

const idOf = ({ base, quote }: MarketPair) => (base + quote).toLowerCase();

function authenticate({ method, path, query }: ProtocolRequest, core: ExchangeCore) {
  const account = core.accountOf(query.get('AccessKeyId'));
  // Works on a copy, because the signature is still read from the original query below. The
  // signature can't cover itself, so it is removed, and sorting makes the order of parameters in
  // the URL irrelevant.
  const signedQuery = new URLSearchParams(query);
  signedQuery.delete('Signature');
  signedQuery.sort();
  // Joining turns `signedQuery` into its encoded text, so the client has to sign values in the
  // same URL encoding.
  const text = [method, SIGNED_HOST, path, signedQuery].join('\n');
  checkSignature(query.get('Signature'), hmacOf('sha256', account.secret, text, 'base64'));
  // The timestamp carries no zone. The added `Z` makes it UTC; without it, a date with a time
  // would be read in the server's local zone.
  checkTime(Date.parse(`${query.get('Timestamp')}Z`), core.now(), CLOCK_TOLERANCE);
  return account;
}

/**
 * The `states` filter of `GET /v1/order/orders` compares with these names, so each partial state
 * has to be requested by its own name.
 */
const stateOf = ({ state, filled }: Order) => {
  if (state === 'filled') return 'filled';
  if (state === 'canceled') return filled > 0 ? 'partial-canceled' : 'canceled';
  return filled > 0 ? 'partial-filled' : 'submitted';
};

/**
 * `type` joins side and kind, as in `buy-limit`, the form that placing an order takes apart again.
 * For an order with `spending`, `amount` is that sum in the quote currency, while `field-amount`
 * still counts the base currency.
 */
const record = (order: Order) => ({
  id: order.id,
  symbol: idOf(order.pair),
  'account-id': ACCOUNT,
  'client-order-id': order.clientOrderId,
  type: `${order.side}-${order.type}`,
  price: String(order.price),
  amount: String(order.spending ?? order.amount),
  'field-amount': String(order.filled),
  'field-cash-amount': String(order.cost),
  'field-fees': '0.0',
  'created-at': order.time,
  state: stateOf(order),
});

const data = (value: unknown) => ({ status: 'ok', data: value });

const answer = answerByPath({
  'GET /v1/common/symbols': (_request, core) =>
    data(
      core.pairs.map(({ base, quote, priceDecimals, amountDecimals, minAmount }) => ({
        'base-currency': base.toLowerCase(),
        'quote-currency': quote.toLowerCase(),
        'price-precision': priceDecimals,
        'amount-precision': amountDecimals,
        'min-order-amt': minAmount,
      })),
    ),
  'GET /v1/common/exchange': ({ query }, core) =>
    data({
      symbol: query.get('symbol'),
      'limit-order-must-greater-than': core.pairOf(query.get('symbol')).minAmount,
      'limit-order-must-less-than': 1000,
    }),
  'GET /market/detail/merged': ({ query }, core) => {
    const { last, open, high, low, volume, value } = core.ticker(core.pairOf(query.get('symbol')));
    // The names are easy to confuse: `amount` is the volume in the base currency, `vol` the value
    // in the quote currency.
    const tick = { close: last, open, high, low, amount: volume, vol: value };
    return { status: 'ok', ts: core.now(), tick };
  },
  'GET /market/depth': ({ query }, core) => ({
    status: 'ok',
    tick: { ...core.book(core.pairOf(query.get('symbol'))), ts: core.now() },
  }),
  'GET /market/history/trade': ({ query }, core) => {
    const pair = core.pairOf(query.get('symbol'));
    const trades = core.tradesOf(pair);
    // Trades sit two levels deep: the outer list has a single entry, whose own `data` holds them.
    return data([
      {
        data: trades.map(({ id, price, amount, time, side }) => ({
          'trade-id': id,
          price,
          amount,
          ts: time,
          direction: side,
        })),
      },
    ]);
  },
  'GET /v1/account/accounts': (request, core) => {
    // Called only for its checks; the answer doesn't depend on the account.
    authenticate(request, core);
    return data([{ id: ACCOUNT, type: 'spot', subtype: '', state: 'working' }]);
  },
  'GET /v1/account/accounts/*/balance': (request, core) => {
    const { balances } = authenticate(request, core);
    // Each coin gives two rows, one for the free and one for the frozen part: 5 free and 2 frozen
    // become `trade` with '5' and `frozen` with '2'.
    const list = [...balances].flatMap(([coin, { free, frozen }]) => [
      { currency: coin.toLowerCase(), type: 'trade', balance: String(free) },
      { currency: coin.toLowerCase(), type: 'frozen', balance: String(frozen) },
    ]);
    return data({ id: ACCOUNT, type: 'spot', list });
  },
  'POST /v1/order/orders/place': (request, core) => {
    const account = authenticate(request, core);
    const {
      symbol,
      type,
      amount,
      price,
      'client-order-id': clientOrderId,
    } = JSON.parse(request.body);
    const [side, kind] = String(type).split('-');
    // A market buy states how much to spend, not how much to buy, so its amount goes to the core
    // as `spending`.
    const size = type === 'buy-market' ? { spending: amount } : { amount };
    const payload = { pair: core.pairOf(symbol), side, type: kind, price, clientOrderId };
    return data(String(core.place(account, { ...payload, ...size }).id));
  },
  'POST /v1/order/orders/*/submitcancel': (request, core, id) => {
    const account = authenticate(request, core);
    return data(String(core.cancel(account, id).id));
  },
  'GET /v1/order/openOrders': (request, core) => {
    const account = authenticate(request, core);
    const orders = core.openOrders(account, core.pairOf(request.query.get('symbol')));
    return data(orders.map(record));
  },
  'GET /v1/order/orders': (request, core) => {
    const account = authenticate(request, core);
    const { query } = request;
    const states = String(query.get('states')).split(',');
    // Without `end-time` the limit is infinite and lets every order through. An order created
    // exactly at the limit is included.
    const until = Number(query.get('end-time') ?? Number.POSITIVE_INFINITY);
    // Fetches the account's orders for the pair; states and time are filtered afterwards on the
    // finished records, since the requested names exist only there.
    const orders = core.ordersOf(account, core.pairOf(query.get('symbol')));
    return data(
      orders
        .map(record)
        .filter((order) => states.includes(order.state) && order['created-at'] <= until),
    );
  },
  'GET /v1/order/orders/*': (request, core, id) =>
    data(record(core.find(authenticate(request, core), id))),
});

const codes = {
  key: 'api-signature-not-valid',
  signature: 'api-signature-not-valid',
  clock: 'api-signature-check-failed',
  funds: 'account-frozen-balance-insufficient-error',
  order: 'order-orderstate-error',
  pair: 'bad-request',
  invalid: 'invalid-amount',
  limit: 'rate-too-many-requests',
} as const;

export const huobi: Protocol = {
  answer,
  refuse: ({ reason }) => ({
    body: { status: 'error', 'err-code': codes[reason], 'err-msg': reason, data: null },
  }),
  connect(socket, path, core) {
    const send = (frame: object) => socket.send(gzipSync(JSON.stringify(frame)));
    socket.on('message', (bytes) => {
      const frame = JSON.parse(String(bytes));
      if (frame.op === 'auth') {
        // `op` and `Signature` aren't signed. The other fields are signed in the order in which
        // the frame lists them, without the sorting that `authenticate` does.
        const { op, Signature, ...params } = frame;
        const text = ['GET', SIGNED_HOST, path, String(new URLSearchParams(params))].join('\n');
        const { secret } = core.accountOf(params.AccessKeyId);
        const isValid = Signature === hmacOf('sha256', secret, text, 'base64');
        // A wrong signature is answered with an error frame here, not through `refuse`.
        send(isValid ? { op, 'err-code': 0 } : { op: 'error', 'err-code': 2002 });
        return;
      }
      // A pong answers the ping sent after a subscription and needs no reply; other operations are
      // ignored too.
      if (frame.pong || frame.op) return;
      const [, symbol, channel] =
        /^market\.([a-z]+)\.(kline\.1min|depth\.step0)$/.exec(frame.sub) ?? [];
      // A channel outside the two supported ones leaves `channel` undefined. The request's id is
      // returned so that the client can match the error to it.
      if (!channel) {
        send({ status: 'error', 'err-code': 'bad-request', id: frame.id });
        return;
      }
      const pair = core.pairOf(symbol);
      const sendUpdate = () => {
        const { last, high, low, volume } = core.ticker(pair);
        const isBook = channel.startsWith('depth');
        send({
          ch: frame.sub,
          tick: isBook ? core.book(pair) : { close: last, amount: volume, high, low },
        });
      };
      socket.on('close', core.onChange(sendUpdate));
      // The confirmation precedes the first data frame, so a client knows the channel before its
      // data arrives.
      send({ id: frame.id, status: 'ok', subbed: frame.sub });
      send({ ping: core.now() });
      sendUpdate();
    });
  },
};
