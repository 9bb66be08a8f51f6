/*
 * Simulates this exchange's HTTP interface over an ExchangeCore. Signed calls carry key, nonce and
 * signature among their parameters, and `authenticate` returns those parameters along with the
 * account. It also stores the nonce on the account, so successive signed calls depend on each
 * other. Handlers wrap their results with `data`, whereas refusals put an `error` object in its
 * place.
 */
import { type ExchangeCore, type Order, refuseFor } from '../exchangeCore';
import { averagePrice, levelTexts } from '../format';
import { answerByPath, CLOCK_TOLERANCE, type Protocol, type ProtocolRequest } from '../protocol';
import { checkSignature, checkTime, hmacOf } from '../signature';

function authenticate({ method, path, search, body }: ProtocolRequest, core: ExchangeCore) {
  // Parameters come from the query if there is one, otherwise from the body. The signature must
  // stand last, in lower-case hex: "access_key=k&tonce=5&signature=ab12" yields the text
  // "access_key=k&tonce=5" and the signature "ab12". Without a match the text is empty and the
  // signature undefined.
  const [, text = '', signature] = /^(.*)&signature=([0-9a-f]+)$/.exec(search || body) ?? [];
  const query = new URLSearchParams(text);
  const account = core.accountOf(query.get('access_key'));
  // Signs the parameters as they were sent, not a version rebuilt from `query`, so their order and
  // escaping stay those the client signed. The joined text looks like
  // "GET|/api/v2/accounts|access_key=k&tonce=5".
  checkSignature(signature, hmacOf('sha256', account.secret, [method, path, text].join('|')));
  const nonce = Number(query.get('tonce'));
  checkTime(nonce, core.now(), CLOCK_TOLERANCE);
  // Nonces must strictly rise for each account. After 1000, another 1000 is refused and 1001
  // passes, so two calls signed in the same millisecond cannot both succeed.
  if (nonce <= account.lastNonce) refuseFor('clock');
  // Stored only after the checks above, so that a refused request does not use up its nonce.
  account.lastNonce = nonce;
  return { account, query };
}

const states = { open: 'wait', filled: 'done', canceled: 'cancel' } as const;

const record = (order: Order) => ({
  id: order.id,
  state: states[order.state],
  volume: String(order.amount),
  executed_volume: String(order.filled),
  avg_price: String(averagePrice(order)),
  market_base_unit: order.pair.base.toLowerCase(),
  market_quote_unit: order.pair.quote.toLowerCase(),
  side: order.side,
  ord_type: order.type,
});

const data = (value: unknown) => ({ data: value });

const answer = answerByPath({
  'GET /api/v2/timestamp': (_request, core) => data({ timestamp: Math.round(core.now() / 1000) }),
  'GET /api/v2/markets': (_request, core) =>
    data(
      core.pairs.map(({ base, quote }) => ({
        base_unit: base.toLowerCase(),
        quote_unit: quote.toLowerCase(),
      })),
    ),
  'GET /api/v2/tickers/*': (_request, core, pairId) =>
    data({ last: String(core.ticker(core.pairOf(pairId)).last) }),
  'GET /api/v2/depth': ({ query }, core) => {
    const { bids, asks } = core.book(core.pairOf(query.get('market_code')));
    // Asks are sent in the reverse of the core's order, bids in the same order. `map` has already
    // made a new array, so reversing in place leaves the core's book untouched.
    return data({ bids: bids.map(levelTexts), asks: asks.map(levelTexts).reverse() });
  },
  'GET /api/v2/accounts': (request, core) =>
    data(
      [...authenticate(request, core).account.balances].map(([coin, { free, frozen }]) => ({
        currency_code: coin.toLowerCase(),
        balance: String(free),
        locked: String(frozen),
      })),
    ),
  'GET /api/v2/orders': (request, core) =>
    data(core.ordersOf(authenticate(request, core).account).map(record)),
  'POST /api/v2/orders': (request, core) => {
    const { account, query } = authenticate(request, core);
    // Only `volume` needs a new name for the core. The values stay texts, or null where a
    // parameter is missing.
    const payload = {
      side: query.get('side'),
      price: query.get('price'),
      amount: query.get('volume'),
    };
    const pair = core.pairOf(query.get('market_code'));
    return data({ id: core.place(account, { ...payload, pair }).id });
  },
  'POST /api/v2/orders/clear': (request, core) => {
    const { account } = authenticate(request, core);
    // No pair is passed, as the request names no market. The same list then drives the
    // cancellations and the ids in the answer.
    const open = core.openOrders(account);
    for (const { id } of open) core.cancel(account, id);
    return data(open.map(({ id }) => ({ id })));
  },
  'POST /api/v2/orders/*/cancel': (request, core, id) => {
    core.cancel(authenticate(request, core).account, id);
    return data({});
  },
  'GET /api/v2/orders/*': (request, core, id) =>
    data(record(core.find(authenticate(request, core).account, id))),
});

/**
 * Covers only some reasons. The rest, such as `pair`, fall back to 40001 in `refuse`, where the
 * reason itself serves as the message.
 */
const codes: Partial<Record<string, number>> = { clock: 40103, funds: 40201, order: 40401 };

export const ocx: Protocol = {
  answer,
  refuse: ({ reason }) => ({
    status: 400,
    body: { error: { code: codes[reason] ?? 40001, message: reason } },
  }),
};
