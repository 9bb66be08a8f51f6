/*
 * Serves a REST API whose private requests carry key, time, parameters and signature together in a
 * form-encoded body. Authentication returns both the account and the decoded parameters, and the
 * private routes take their input from there. Symbols, tickers and books are public and come from
 * the query string. Results share an envelope with code 0, and refusals use the same shape with
 * another code and null data.
 */
import { type ExchangeCore, type MarketPair, type Order, refuseFor } from '../exchangeCore';
import { averagePrice } from '../format';
import { answerByPath, CLOCK_TOLERANCE, type Protocol, type ProtocolRequest } from '../protocol';
import { checkSignature, checkTime, hashOf } from '../signature';

const idOf = ({ base, quote }: MarketPair) => `${base}_${quote}`.toLowerCase();

/** Checks the signature, which covers the parameters in alphabetical order. */
function authenticate({ body }: ProtocolRequest, core: ExchangeCore) {
  // The signature must come last and in upper-case hex, which is why the expected hash is
  // converted to upper case as well.
  const [, text = '', signature] = /^(.*)&sign=([0-9A-F]+)$/.exec(body) ?? [];
  const query = new URLSearchParams(text);
  const account = core.accountOf(query.get('apikey'));
  // Sorts the raw "name=value" parts, so the client may send them in any order: "time=5&apikey=k"
  // becomes "apikey=k&time=5". The secret is appended after sorting and always stands at the end.
  const sorted = text.split('&').sort().join('&');
  const expected = hashOf('md5', `${sorted}&secret_key=${account.secret}`).toUpperCase();
  checkSignature(signature, expected);
  checkTime(query.get('time'), core.now(), CLOCK_TOLERANCE);
  return { account, query };
}

/**
 * Open orders are 1, or 2 once something is filled. A canceled order is 4 whether or not it was
 * partly filled.
 */
const stateOf = ({ state, filled }: Order) => {
  if (state === 'open') return filled > 0 ? 2 : 1;
  return state === 'filled' ? 3 : 4;
};

/**
 * `isLimit` is 0 for a limit order and 1 for any other type, so it must not be read as a truth
 * value. `leftCount` is what remains: 2 ordered and 0.5 filled leave 1.5.
 */
const record = (order: Order) => ({
  order_id: order.id,
  isLimit: order.type === 'limit' ? 0 : 1,
  count: order.amount,
  leftCount: order.amount - order.filled,
  avg_price: averagePrice(order),
  status: stateOf(order),
});

const data = (value: unknown) => ({ code: 0, msg: 'ok', data: value });
const root = '/api/publics/v1';

const answer = answerByPath({
  [`GET ${root}/symbols`]: (_request, core) => data(core.pairs.map(idOf)),
  [`GET ${root}/ticker`]: ({ query }, core) =>
    data({ ticker: { last: core.ticker(core.pairOf(query.get('symbol'))).last } }),
  [`GET ${root}/depth`]: ({ query }, core) =>
    data(core.book(core.pairOf(query.get('symbol')), Number(query.get('size')))),
  [`POST ${root}/userinfo`]: (request, core) => {
    const balances = [...authenticate(request, core).account.balances];
    // Lists every coin of the account, even with a free balance of 0, while `freezed` below
    // contains only coins with a frozen amount. A coin missing there has nothing frozen.
    const free = balances.map(([coin, balance]) => [coin.toLowerCase(), balance.free]);
    const freezed = balances
      .filter(([, { frozen }]) => frozen > 0)
      .map(([coin, { frozen }]) => [coin.toLowerCase(), frozen]);
    return data({
      result: true,
      info: { free: Object.fromEntries(free), freezed: Object.fromEntries(freezed) },
    });
  },
  [`POST ${root}/trade`]: (request, core) => {
    const { account, query } = authenticate(request, core);
    // The type combines side and kind: "buy_market" gives buy and market. A plain "sell" has no
    // second part and becomes a limit order.
    const [side, type = 'limit'] = String(query.get('type')).split('_');
    const payload = { side, type, amount: query.get('amount'), price: query.get('price') };
    const pair = core.pairOf(query.get('symbol'));
    return data({ order_id: core.place(account, { ...payload, pair }).id });
  },
  [`POST ${root}/cancel_order`]: (request, core) => {
    const { account, query } = authenticate(request, core);
    core.cancel(account, query.get('order_id'));
    return data(null);
  },
  [`POST ${root}/cance_all_orders`]: (request, core) => {
    const { account, query } = authenticate(request, core);
    // Cancels only the orders of the requested symbol; open orders of other pairs stay.
    const orders = core.openOrders(account, core.pairOf(query.get('symbol')));
    for (const { id } of orders) core.cancel(account, id);
    return data(null);
  },
  [`POST ${root}/order_info`]: (request, core) => {
    const { account, query } = authenticate(request, core);
    return data({ orderinfo: record(core.find(account, query.get('order_id'))) });
  },
  [`POST ${root}/orders_info`]: (request, core) => {
    const { account, query } = authenticate(request, core);
    // Type "1" stands for open orders, the only list this route offers. Other types are refused
    // rather than answered with the wrong orders.
    if (query.get('type') !== '1') refuseFor('invalid');
    const orders = core.openOrders(account, core.pairOf(query.get('symbol')));
    return data({ orders: orders.map(record) });
  },
  [`POST ${root}/order_fee`]: (request, core) => {
    const { account, query } = authenticate(request, core);
    // The fee is a thousandth of the filled amount, so 2 filled give 0.002 and an unfilled order
    // costs 0.
    return data({ fees: core.find(account, query.get('order_id')).filled * 0.001 });
  },
});

export const coinBig: Protocol = {
  answer,
  // No HTTP status is set, and the code is the same for all reasons, so only `msg` distinguishes
  // them.
  refuse: ({ reason }) => ({ body: { code: 10001, msg: reason, data: null } }),
};
