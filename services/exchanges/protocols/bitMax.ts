/*
 * Translates a REST API whose private paths contain an account group into calls of an
 * ExchangeCore. A client first asks user/info for its group and then uses it in the paths for
 * balances and orders. Those routes wrap their results in a success envelope, while the market
 * routes and user/info return theirs bare. Orders are shown to clients under `coid`, their client
 * order id, and later requests name them by it.
 */
import type { ExchangeCore, MarketPair, Order } from '../exchangeCore';
import { bookTexts } from '../format';
import { answerByPath, CLOCK_TOLERANCE, type Protocol, type ProtocolRequest } from '../protocol';
import { checkSignature, checkTime, hmacOf } from '../signature';

/**
 * This value is both returned by user/info and built into the private paths. The two uses must
 * agree, or clients would call paths that have no route.
 */
const ACCOUNT_GROUP = 4;
const idOf = ({ base, quote }: MarketPair) => `${base}/${quote}`;

/**
 * Checks the signature of a request. It covers the path without the order's id, and the id in the
 * body.
 */
function authenticate({ headers, path, body }: ProtocolRequest, core: ExchangeCore) {
  const account = core.accountOf(headers['x-auth-key']);
  const time = String(headers['x-auth-timestamp']);
  // Drops the optional group: "/4/api/v1/order/open" and "/api/v1/order/open" both leave
  // "order/open".
  const [, , rest = ''] = /^(\/\d+)?\/api\/v1\/(.*)$/.exec(path) ?? [];
  // Reduces the path to its signed part: "order/fills/abc" becomes "order/fills" and "order/abc"
  // becomes "order". The bare "order" must stay last among the alternatives, because the first
  // match wins and "order/open" would otherwise be cut to "order".
  const signedPath = /^(user\/info|balance|order\/(open|history|fills|all)|order)/.exec(rest)?.[0];
  // GET requests have no body, so an empty object takes its place and `coid` is undefined.
  const { coid } = JSON.parse(body || '{}');
  // The parts are joined with plus signs: time 17, path "order" and id "abc" give "17+order+abc".
  // Without an id the text ends after the path, with no trailing plus.
  const text = [time, signedPath, ...(coid ? [coid] : [])].join('+');
  checkSignature(headers['x-auth-signature'], hmacOf('sha256', account.secret, text, 'base64'));
  checkTime(time, core.now(), CLOCK_TOLERANCE);
  return account;
}

/**
 * A canceled order is reported as Canceled even if part of it was filled; filledQty holds that
 * part.
 */
const stateOf = ({ state, filled }: Order) => {
  if (state === 'open') return filled > 0 ? 'PartiallyFilled' : 'New';
  return state === 'filled' ? 'Filled' : 'Canceled';
};
const sideOf = ({ side }: Order) => (side === 'buy' ? 'Buy' : 'Sell');

const record = (order: Order) => ({
  coid: order.clientOrderId,
  symbol: idOf(order.pair),
  time: order.time,
  side: sideOf(order),
  status: stateOf(order),
  orderPrice: String(order.price),
  orderQty: String(order.amount),
  filledQty: String(order.filled),
  fee: 0,
  feeAsset: order.pair.quote,
});

const data = (value: unknown) => ({ status: 'success', data: value });
const accountPath = `/${ACCOUNT_GROUP}/api/v1`;

const answer = answerByPath({
  'GET /api/v1/products': (_request, core) =>
    core.pairs.map((pair) => ({
      symbol: idOf(pair),
      baseAsset: pair.base,
      quoteAsset: pair.quote,
      status: 'Normal',
      qtyScale: pair.amountDecimals,
      priceScale: pair.priceDecimals,
      minQty: pair.minAmount,
      maxQty: 1000,
      minNotional: 0.01,
      maxNotional: 1_000_000,
    })),
  'GET /api/barhist': ({ query }, core) => {
    const { last, open, high, low, volume } = core.ticker(core.pairOf(query.get('symbol')));
    // The answer is a list with a single bar that covers the whole period of the ticker and is
    // stamped with the current time.
    return [{ t: core.now(), o: open, c: last, h: high, l: low, v: volume }];
  },
  'GET /api/v1/depth': ({ query }, core) =>
    bookTexts(core.book(core.pairOf(query.get('symbol')), Number(query.get('n')))),
  'GET /api/v1/trades': ({ query }, core) => {
    const pair = core.pairOf(query.get('symbol'));
    // With n=20, slice(-20) keeps the last 20 trades of the list. Without n, Number(null) is 0,
    // and slice(-0) keeps them all.
    const trades = core.tradesOf(pair);
    return {
      trades: trades.slice(-Number(query.get('n'))).map(({ price, amount, time, side }) => ({
        t: time,
        p: String(price),
        q: String(amount),
        bm: side === 'sell',
      })),
    };
  },
  'GET /api/v1/user/info': (request, core) => {
    // The account isn't needed for the answer. The call is there to refuse requests with a wrong
    // key, signature or time.
    authenticate(request, core);
    return { accountGroup: ACCOUNT_GROUP };
  },
  [`GET ${accountPath}/balance`]: (request, core) =>
    data(
      [...authenticate(request, core).balances].map(([assetCode, { free, frozen }]) => ({
        assetCode,
        availableAmount: String(free),
        inOrderAmount: String(frozen),
        totalAmount: String(free + frozen),
      })),
    ),
  // No pair is given to the core here, so the list isn't narrowed to a symbol.
  [`GET ${accountPath}/order/open`]: (request, core) =>
    data(core.openOrders(authenticate(request, core)).map(record)),
  [`GET ${accountPath}/order/history`]: (request, core) => {
    const account = authenticate(request, core);
    const orders = core.closedOrders(account, core.pairOf(request.query.get('symbol')));
    return data({ data: orders.map(record) });
  },
  [`GET ${accountPath}/order/fills/*`]: (request, core, id) => {
    const order = core.find(authenticate(request, core), id);
    const { coid, symbol, time, side, status, orderPrice, orderQty, filledQty } = record(order);
    const fill = {
      coid,
      s: symbol,
      t: time,
      side,
      status,
      p: orderPrice,
      q: orderQty,
      f: filledQty,
      fee: 0,
      fa: order.pair.quote,
    };
    // All fills of an order are summed up in one entry, with `f` as the total filled. An order
    // without fills gives an empty list.
    return data(order.filled > 0 ? [fill] : []);
  },
  [`GET ${accountPath}/order/*`]: (request, core, id) => {
    const order = core.find(authenticate(request, core), id);
    // This route reports open orders only. For a filled or canceled one the data is null, and its
    // details have to come from the history or the fills.
    return data(order.state === 'open' ? record(order) : null);
  },
  [`POST ${accountPath}/order`]: (request, core) => {
    const account = authenticate(request, core);
    const { coid, symbol, side, orderType, orderQty, orderPrice } = JSON.parse(request.body);
    const payload = {
      side,
      type: orderType,
      amount: orderQty,
      price: orderPrice,
      clientOrderId: coid,
    };
    // The client's `coid` is stored as the client order id. It is the only id that record exposes,
    // so it is what clients send back to find or cancel the order.
    core.place(account, { ...payload, pair: core.pairOf(symbol) });
    return data({ success: true, coid });
  },
  [`DELETE ${accountPath}/order`]: (request, core) => {
    const account = authenticate(request, core);
    const { coid, origCoid } = JSON.parse(request.body);
    // `origCoid` names the order to cancel, while `coid` identifies this request: it is part of
    // the signed text and is echoed in the answer.
    core.cancel(account, origCoid);
    return data({ success: true, coid });
  },
  [`DELETE ${accountPath}/order/all`]: (request, core) => {
    const account = authenticate(request, core);
    const open = core.openOrders(account, core.pairOf(request.query.get('symbol')));
    for (const { id } of open) core.cancel(account, id);
    // Both counts are the length of the list of open orders that the loop went through.
    return data({ total: open.length, canceled: open.length });
  },
});

export const bitMax: Protocol = {
  answer,
  // Apart from the rate limit, refusals have the HTTP status 200, so a client must look at `code`
  // or `status` in the body to notice them.
  refuse: ({ reason }) => ({
    status: reason === 'limit' ? 429 : 200,
    body: { code: 6000, status: 'failed', message: reason },
  }),
};
