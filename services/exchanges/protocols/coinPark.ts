/*
 * Answers requests for an exchange protocol in which each call names a command. Public reads carry
 * the name in the query of one GET route, signed calls in the JSON body of a POST. Both look it up
 * in a table of functions that translate between wire fields and the shared `ExchangeCore`. A
 * signed request passes `authenticate` first, because its function needs the account found there.
 */
import {
  type Account,
  type ExchangeCore,
  type MarketPair,
  type Order,
  refuseFor,
} from '../exchangeCore';
import { averagePrice } from '../format';
import { answerByPath, type Handler, type Protocol, type ProtocolRequest } from '../protocol';
import { checkSignature, hmacOf } from '../signature';

const coinsOf = ({ base, quote }: MarketPair) => ({ coin_symbol: base, currency_symbol: quote });

/**
 * Checks the signature of a request. Its body contains a signed JSON text with a list of commands,
 * of which the client sends one at a time.
 */
function authenticate({ body }: ProtocolRequest, core: ExchangeCore) {
  const { cmds, apikey, sign } = JSON.parse(body);
  const account = core.accountOf(apikey);
  // The HMAC covers `cmds` as the text that arrived, so the check works on the string itself. Text
  // rebuilt from parsed values could differ in spacing and no longer match. The account is looked
  // up earlier because its secret is the key.
  checkSignature(sign, hmacOf('md5', account.secret, cmds));
  const [{ cmd, body: fields }] = JSON.parse(cmds);
  return { account, cmd, fields };
}

/**
 * An open order gives 1, or 2 once part of it is filled. After the filled state only canceled
 * orders remain: an order of 2 canceled with 0.5 filled gives 4, one without fills gives 5.
 */
const stateOf = ({ state, filled }: Order) => {
  if (state === 'open') return filled > 0 ? 2 : 1;
  if (state === 'filled') return 3;
  return filled > 0 ? 4 : 5;
};

/**
 * `money` is the price times the full amount, `deal_money` what the fills have cost: price 20 and
 * amount 3 give '60' even before a fill. With `filled` at 0 the spread adds no property, so
 * `deal_price` is absent until something is filled.
 */
const record = (order: Order) => ({
  id: order.id,
  createdAt: order.time,
  ...coinsOf(order.pair),
  order_side: order.side === 'buy' ? 1 : 2,
  order_type: order.type === 'market' ? 1 : 2,
  price: String(order.price),
  amount: String(order.amount),
  money: String(order.price * order.amount),
  deal_amount: String(order.filled),
  deal_money: String(order.cost),
  ...(order.filled && { deal_price: String(averagePrice(order)) }),
  status: stateOf(order),
});

const tickerRow = (pair: MarketPair, core: ExchangeCore) => {
  const { last, open, high, low, volume, value } = core.ticker(pair);
  // An absolute difference, negative after a fall: from 100 to 95 gives -5.
  const change = last - open;
  return {
    ...coinsOf(pair),
    last,
    change,
    high,
    low,
    vol24H: volume,
    amount: value,
    percent: '0%',
  };
};

type Fields = Readonly<Record<string, unknown>>;
type PublicCommand = (core: ExchangeCore, fields: Fields) => unknown;
type SignedCommand = (core: ExchangeCore, account: Account, fields: Fields) => unknown;

const publicCommands: Readonly<Record<string, PublicCommand>> = {
  marketAll: (core) => core.pairs.map((pair) => tickerRow(pair, core)),
  ticker: (core, { pair }) => tickerRow(core.pairOf(pair), core),
  depth: (core, { pair, size }) => {
    // Query values arrive as text, hence the conversion of `size`.
    const { bids, asks } = core.book(core.pairOf(pair), Number(size));
    const rows = (levels: [number, number][]) =>
      levels.map(([price, volume]) => ({ price: String(price), volume: String(volume) }));
    return { update_time: core.now(), bids: rows(bids), asks: rows(asks) };
  },
  deals: (core, { pair }) =>
    core.tradesOf(core.pairOf(pair)).map(({ id, price, amount, side, time }) => ({
      id,
      pair,
      price: String(price),
      amount: String(amount),
      side: side === 'buy' ? 1 : 2,
      time,
    })),
};

/**
 * The codes for side and type match those in `record`: 1 means buy or market, and any other value
 * is taken as sell or limit.
 */
const signedCommands: Readonly<Record<string, SignedCommand>> = {
  'transfer/coinList': (core) => {
    // A coin can belong to several pairs, and the set keeps it once: BTC/USDT and ETH/USDT give
    // BTC, USDT, ETH.
    const coins = new Set(core.pairs.flatMap(({ base, quote }) => [base, quote]));
    return [...coins].map((symbol) => ({
      symbol,
      name: symbol,
      enable_deposit: 1,
      enable_withdraw: 1,
    }));
  },
  'transfer/assets': (_core, { balances }) => ({
    assets_list: [...balances].map(([coin_symbol, { free, frozen }]) => ({
      coin_symbol,
      balance: String(free),
      freeze: String(frozen),
    })),
  }),
  'orderpending/trade': (core, account, { pair, order_side, order_type, amount, price }) =>
    core.place(account, {
      pair: core.pairOf(pair),
      side: order_side === 1 ? 'buy' : 'sell',
      type: order_type === 1 ? 'market' : 'limit',
      amount,
      price,
    }).id,
  'orderpending/cancelTrade': (core, account, { orders_id }) => core.cancel(account, orders_id).id,
  'orderpending/order': (core, account, { id }) => record(core.find(account, id)),
  'orderpending/orderPendingList': (core, account, { pair }) => ({
    items: core.openOrders(account, core.pairOf(pair)).map(record),
  }),
  'orderpending/pendingHistoryList': (core, account, { pair }) => ({
    items: core.closedOrders(account, core.pairOf(pair)).map(record),
  }),
};

/** Runs a command that was sent to `path`. The names of its commands begin with the path. */
const runSignedCommand: Handler = (request, core, path) => {
  const { account, cmd, fields } = authenticate(request, core);
  const run = signedCommands[cmd];
  // The slash makes the path match a whole segment, so `orderpending/trade` sent to `transfer` is
  // refused although the command exists. The call below relies on `refuseFor` not returning.
  if (!run || !cmd.startsWith(`${path}/`)) refuseFor('invalid');
  return { result: [{ cmd, result: run(core, account, fields) }] };
};

const answer = answerByPath({
  'GET /v1/mdata': ({ query }, core) => {
    const { cmd = '', ...fields } = Object.fromEntries(query);
    const run = publicCommands[cmd] ?? refuseFor('invalid');
    return { cmd, result: run(core, fields) };
  },
  'POST /v1/*': runSignedCommand,
});

/**
 * Signature and clock refusals share a code; only `msg` tells them apart.
 */
const codes = {
  key: 3012,
  signature: 3025,
  clock: 3025,
  funds: 2027,
  order: 2033,
  pair: 2060,
  invalid: 2068,
  limit: 4003,
} as const;

export const coinPark: Protocol = {
  answer,
  refuse: ({ reason }) => ({ body: { error: { code: String(codes[reason]), msg: reason } } }),
};
