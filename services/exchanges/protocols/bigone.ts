/*
 * Translates requests in the BigONE format into calls on the shared exchange core and turns the
 * results back into that format. A request is matched by method and path, and the routes under
 * `viewer` first identify the account from a signed token. Balances, orders and trades live in the
 * core; only constant tables are kept here. A failed check throws a refusal, which becomes an
 * error code.
 */
import type { ExchangeCore, MarketPair, Order } from '../exchangeCore';
import { averagePrice } from '../format';
import { answerByPath, CLOCK_TOLERANCE, type Protocol, type ProtocolRequest } from '../protocol';
import { checkSignature, checkTime, hmacOf, readToken } from '../signature';

/**
 * `pairOf` drops the hyphen again, so an id such as "BTC-USDT" finds its pair when a client sends
 * it back.
 */
const idOf = ({ base, quote }: MarketPair) => `${base}-${quote}`;

/**
 * The account is looked up first, because its secret is needed to compute the expected signature.
 * The nonce counts nanoseconds, so dividing by 1e6 gives the milliseconds of the core's clock.
 */
function authenticate({ headers }: ProtocolRequest, core: ExchangeCore) {
  const { claims, signature, text } = readToken(headers.authorization);
  const account = core.accountOf(claims.sub);
  checkSignature(signature, hmacOf('sha256', account.secret, text, 'base64url'));
  checkTime(Number(claims.nonce) / 1e6, core.now(), CLOCK_TOLERANCE);
  return account;
}

const timeText = (time: number) => new Date(time).toISOString();
/**
 * The order list is filtered by these words after conversion, so a request without a `state` gets
 * an empty list.
 */
const states = { open: 'PENDING', filled: 'FILLED', canceled: 'CANCELLED' };

/**
 * For a market purchase placed by cost, both amounts are in the quote coin. With 100 USDT to spend
 * and only 1 BTC offered at 50, `amount` is "100" and `filled_amount` is "50".
 */
const record = (order: Order) => ({
  id: order.id,
  asset_pair_name: idOf(order.pair),
  side: order.side === 'buy' ? 'BID' : 'ASK',
  type: order.type.toUpperCase(),
  price: String(order.price),
  amount: String(order.spending ?? order.amount),
  filled_amount: String(order.spending === undefined ? order.filled : order.cost),
  avg_deal_price: String(averagePrice(order)),
  state: states[order.state],
  created_at: timeText(order.time),
  updated_at: timeText(order.time),
});

const levels = (side: readonly (readonly [number, number])[]) =>
  side.map(([price, quantity]) => ({ price: String(price), quantity: String(quantity) }));

const answer = answerByPath({
  'GET /api/v3/asset_pairs': (_request, core) =>
    core.pairs.map((pair) => ({
      id: idOf(pair),
      name: idOf(pair),
      base_asset: { symbol: pair.base },
      quote_asset: { symbol: pair.quote },
      base_scale: pair.amountDecimals,
      quote_scale: pair.priceDecimals,
      min_quote_value: '1',
    })),
  'GET /api/v3/asset_pairs/*/ticker': (_request, core, pairId) => {
    const pair = core.pairOf(pairId);
    // Before the first trade of a pair, all of these are 0.
    const { last, open, high, low, volume } = core.ticker(pair);
    return { asset_pair_name: idOf(pair), close: last, open, high, low, volume };
  },
  'GET /api/v3/asset_pairs/*/depth': (_request, core, pairId) => {
    const { bids, asks } = core.book(core.pairOf(pairId));
    return { bids: levels(bids), asks: levels(asks) };
  },
  'GET /api/v3/asset_pairs/*/trades': (_request, core, pairId) =>
    core.tradesOf(core.pairOf(pairId)).map(({ id, price, amount, side, time }) => ({
      id,
      price: String(price),
      amount: String(amount),
      taker_side: side === 'buy' ? 'BID' : 'ASK',
      created_at: timeText(time),
    })),
  'GET /api/v3/viewer/accounts': (request, core) =>
    [...authenticate(request, core).balances].map(([asset_symbol, { free, frozen }]) => ({
      asset_symbol,
      balance: String(free + frozen),
      locked_balance: String(frozen),
    })),
  'POST /api/v3/viewer/orders': (request, core) => {
    const account = authenticate(request, core);
    const { asset_pair_name, side, type, price, amount } = JSON.parse(request.body);
    // The amount of a market BID is a sum of quote coins, so it goes in as `spending`, and the
    // core derives the base amount from the asks.
    const order = core.place(account, {
      pair: core.pairOf(asset_pair_name),
      side: side === 'BID' ? 'buy' : 'sell',
      type: type.toLowerCase(),
      price,
      ...(side === 'BID' && type === 'MARKET' ? { spending: amount } : { amount }),
    });
    return record(order);
  },
  'POST /api/v3/viewer/orders/*/cancel': (request, core, id) =>
    record(core.cancel(authenticate(request, core), id)),
  'GET /api/v3/viewer/orders': (request, core) =>
    core
      .ordersOf(authenticate(request, core), core.pairOf(request.query.get('asset_pair_name')))
      .map(record)
      .filter(({ state }) => state === request.query.get('state')),
});

/**
 * Several reasons share a code; the message still tells them apart.
 */
const codes = {
  key: 40004,
  signature: 40004,
  clock: 40004,
  funds: 10014,
  order: 10013,
  pair: 10013,
  invalid: 10007,
  limit: 10429,
} as const;

export const bigone: Protocol = {
  answer: (request, core) =>
    // The API for contracts has another response format. Its list is empty, since no contracts are
    // simulated.
    request.path === '/api/contract/v2/symbols' ? [] : { code: 0, data: answer(request, core) },
  refuse: ({ reason }) => ({ body: { code: codes[reason], message: reason } }),
};
