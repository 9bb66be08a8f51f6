/*
 * Answers requests in this exchange's format from the shared `ExchangeCore`. A client first gets a
 * token through the signed GET route, then posts JSON bodies whose `method` picks an entry of
 * `methods` and whose `params` start with that token. The core keeps the accounts, orders and
 * books; the code here only checks, converts and renames. Refusals thrown on the way end in
 * `refuse`, which turns their reason into a number.
 */
import { type Account, type ExchangeCore, type Order, refuseFor } from '../exchangeCore';
import { bookTexts } from '../format';
import { answerByPath, CLOCK_TOLERANCE, type Handler, type Protocol } from '../protocol';
import { checkSignature, checkTime, hashOf } from '../signature';

const seconds = (core: ExchangeCore) => Math.floor(core.now() / 1000);

/**
 * Sides and types become numbers: 1 is sell or limit, 2 is buy or market. A filled order has
 * status 2, any other state gives 3.
 */
const record = (order: Order) => ({
  id: order.id,
  order_id: order.id,
  market: `${order.pair.base}/${order.pair.quote}`,
  side: order.side === 'sell' ? 1 : 2,
  type: order.type === 'limit' ? 1 : 2,
  t: order.type === 'limit' ? 1 : 2,
  amount: String(order.amount),
  price: String(order.price),
  deal_stock: String(order.filled),
  deal_money: String(order.cost),
  status: order.state === 'filled' ? 2 : 3,
});

/**
 * Finds the account of a token "key#count". Each new token has a higher count and makes the
 * previous one invalid.
 */
const accountOf = (core: ExchangeCore, token: unknown): Account => {
  // With "abc#3", the account "abc" must have 3 as its `lastNonce`. A token without a count gives
  // NaN, which equals nothing, so it is refused.
  const [key, count] = String(token).split('#');
  const account = core.accounts.get(String(key));
  return account && Number(count) === account.lastNonce ? account : refuseFor('key');
};

/**
 * Reverses the side numbers of `record`. The comparison is strict, so only the number 1 sells.
 */
const sideOf = (side: unknown) => (side === 1 ? 'sell' : 'buy');

type Method = (core: ExchangeCore, account: Account, params: unknown[]) => unknown;

const methods: Readonly<Record<string, Method>> = {
  'balance.query': (_core, { balances }) =>
    [...balances].map(([asset, { free, frozen }]) => ({
      asset: asset.toLowerCase(),
      total: String(free + frozen),
      available: String(free),
      freeze: String(frozen),
    })),
  'order.query': (core, account) => ({ records: core.openOrders(account).map(record) }),
  'order.history': (core, account, [pair]) => {
    const orders = core.closedOrders(account, core.pairOf(pair));
    return { records: orders.map(record) };
  },
  'order.limit': (core, account, [pair, side, amount, price]) => ({
    id: core.place(account, { pair: core.pairOf(pair), side: sideOf(side), amount, price }).id,
  }),
  'order.market': (core, account, [pair, side, amount]) => {
    const payload = { pair: core.pairOf(pair), side: sideOf(side), type: 'market', amount };
    return { id: core.place(account, payload).id };
  },
  'order.cancel': (core, account, [, ...ids]) => {
    // The first parameter after the token is skipped; all the others are order ids.
    for (const id of ids) core.cancel(account, id);
    return null;
  },
};

const callMethod: Handler = ({ body }, core) => {
  const { method, params } = JSON.parse(body);
  // Market depth needs no token, so here the pair is already the first parameter.
  if (method === 'depth.query') {
    const book = core.book(core.pairOf(params[0]), params[1]);
    return { error: null, result: [bookTexts(book)] };
  }
  const [token, ...rest] = params;
  // An unknown method is refused before the token is looked at.
  const run = methods[method] ?? refuseFor('invalid');
  return { error: null, result: run(core, accountOf(core, token), rest) };
};

const answer = answerByPath({
  'GET /api/time': (_request, core) => ({ data: { time: seconds(core) } }),
  'GET /api/apiToken': ({ query }, core) => {
    const account = core.accountOf(query.get('appid'));
    const [random, time] = [query.get('random'), query.get('time')];
    // The signed text has a fixed order of fields, and the client must hash exactly the same text.
    // The secret is part of it but is not sent as a query parameter here.
    const text = `appkey=${account.secret}&random=${random}&time=${time}`;
    checkSignature(query.get('sig'), hashOf('md5', text));
    // The client sends seconds, while `checkTime` compares milliseconds. A time that isn't a
    // number is refused too.
    checkTime(Number(time) * 1000, core.now(), CLOCK_TOLERANCE);
    // Counts up only after both checks, so a refused request leaves the current token valid. If
    // the count was 4, the new token ends in "#5" and the one with "#4" stops working.
    account.lastNonce += 1;
    return { error_code: 0, data: { apitoken: `${account.key}#${account.lastNonce}` } };
  },
  'POST /': callMethod,
  'POST /history/': callMethod,
});

const codes = {
  key: 10003,
  signature: 10004,
  clock: 10004,
  funds: 10020,
  order: 10022,
  pair: 10005,
  invalid: 10021,
  limit: 10027,
} as const;

export const topOne: Protocol = {
  answer,
  // Sets no status, so the server sends 200 and clients must look at the body. The body has the
  // error both as `error_code` and as an `error` object, because the token route and the posted
  // methods report results in different shapes.
  refuse: ({ reason }) => {
    const [code, message] = [codes[reason], reason];
    return { body: { error_code: code, data: message, error: { code, message }, result: null } };
  },
};
