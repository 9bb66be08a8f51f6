/*
 * Serves market data, balances and orders of a REST API from an ExchangeCore. Symbols are
 * translated into the core's pairs on the way in and back on the way out, and results are wrapped
 * in a success envelope with a time. The fund and trade routes authenticate before they touch an
 * account, and they read their parameters from the query string although they are POST requests.
 * Refusals share one code and differ only in their message.
 */
import type { ExchangeCore, MarketPair, Order } from '../exchangeCore';
import { averagePrice } from '../format';
import { answerByPath, CLOCK_TOLERANCE, type Protocol, type ProtocolRequest } from '../protocol';
import { checkSignature, checkTime, hmacOf } from '../signature';

/**
 * Puts the quote before the base, in lower case: base BTC and quote USDT give "coin-usdt-btc".
 */
const idOf = ({ base, quote }: MarketPair) => `coin-${quote}-${base}`.toLowerCase();

/**
 * Undoes idOf: "coin-usdt-btc" is split at the dashes and "btcusdt" goes to the core. The order of
 * the two parts must stay in step with idOf.
 */
const pairOf = (core: ExchangeCore, symbol: string | null) => {
  const [, quote = '', base = ''] = String(symbol).split('-');
  return core.pairOf(base + quote);
};

function authenticate({ path, search, query }: ProtocolRequest, core: ExchangeCore) {
  const account = core.accountOf(query.get('accessKey'));
  // The signature has to be the last parameter, because everything before "&signData=" counts as
  // signed text. The path and a question mark are put in front of that text before hashing, so a
  // signature for one route doesn't fit another.
  const [, text, signature] = /^(.*)&signData=([0-9a-f]+)$/.exec(search) ?? [];
  checkSignature(signature, hmacOf('sha256', account.secret, `${path}?${text}`));
  // The nonce serves as a timestamp here and is compared with the core's clock.
  checkTime(query.get('nonce'), core.now(), CLOCK_TOLERANCE);
  return account;
}

/**
 * Unlike a plain open, filled or canceled state, the number also tells whether a canceled order
 * was partly filled: 3 if, say, 0.4 of 1 was traded, 4 if nothing was.
 */
const stateOf = ({ state, filled }: Order) => {
  if (state === 'open') return filled > 0 ? 1 : 0;
  if (state === 'filled') return 2;
  return filled > 0 ? 3 : 4;
};

const record = (order: Order) => ({
  symbol: idOf(order.pair),
  orderId: String(order.id),
  createTime: order.time,
  tradeType: order.side === 'buy' ? 1 : 2,
  orderPrice: order.price,
  avgPrice: averagePrice(order),
  orderAmount: order.amount,
  dealAmount: order.filled,
  orderState: stateOf(order),
  tradeFee: 0,
});

/**
 * The time in the envelope comes from the system clock, whereas nonces are checked against
 * core.now().
 */
const data = (value: unknown) => ({ success: true, data: value, time: Date.now() });

const answer = answerByPath({
  'GET /api/v1/market/symbols': (_request, core) =>
    data(
      core.pairs.map((pair) => ({
        symbol: idOf(pair),
        amountPrecision: pair.amountDecimals,
        pricePrecision: pair.priceDecimals,
      })),
    ),
  'GET /api/v1/market/ticker': ({ query }, core) => {
    const { last, high, low, volume } = core.ticker(pairOf(core, query.get('symbol')));
    // The last price also stands in for the best buy and sell price, so the ticker shows no
    // spread.
    return data({ last, high, low, vol: volume, buy: last, sell: last });
  },
  'GET /api/v1/market/depth': ({ query }, core) => {
    const { bids, asks } = core.book(pairOf(core, query.get('symbol')));
    const rows = (levels: [number, number][]) =>
      levels.map(([price, amount]) => ({ price, amount }));
    return data({ bids: rows(bids), asks: rows(asks) });
  },
  'GET /api/v1/market/trades': ({ query }, core) => {
    const pair = pairOf(core, query.get('symbol'));
    const trades = core.tradesOf(pair);
    return data(
      trades.map(({ id, price, amount, side, time }) => ({
        tid: id,
        price,
        amount,
        direction: side === 'buy' ? 1 : 2,
        time,
      })),
    );
  },
  'POST /api/v1/fund/allAccount': (request, core) =>
    data(
      [...authenticate(request, core).balances].map(([coin, { free, frozen }]) => ({
        currency: coin.toLowerCase(),
        active: String(free),
        frozen: String(frozen),
      })),
    ),
  'POST /api/v1/trade/placeOrder': (request, core) => {
    const account = authenticate(request, core);
    const { query } = request;
    // A tradeType of "1" buys and any other value sells, which agrees with the 1 and 2 that record
    // reports. No order type is handed to the core.
    const order = core.place(account, {
      pair: pairOf(core, query.get('symbol')),
      side: query.get('tradeType') === '1' ? 'buy' : 'sell',
      price: query.get('price'),
      amount: query.get('amount'),
    });
    return data({ orderId: String(order.id) });
  },
  'POST /api/v1/trade/cancelOrder': (request, core) => {
    // The argument is evaluated first, so a request that fails authentication is refused before
    // anything is canceled.
    core.cancel(authenticate(request, core), request.query.get('orderId'));
    return data(true);
  },
  'POST /api/v1/trade/orderInfos': (request, core) => {
    const account = authenticate(request, core);
    const { query } = request;
    const pair = pairOf(core, query.get('symbol'));
    // Only the state "0" selects open orders. Any other value, or none, lists the closed ones.
    const isOpen = query.get('state') === '0';
    const orders = isOpen ? core.openOrders(account, pair) : core.closedOrders(account, pair);
    return data(orders.map(record));
  },
});

export const bitForex: Protocol = {
  answer,
  refuse: ({ reason }) => ({ body: { success: false, code: '1013', message: reason } }),
};
