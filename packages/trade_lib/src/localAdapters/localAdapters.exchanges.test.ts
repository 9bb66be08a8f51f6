/*
 * Runs the adapters against local exchange servers, so that a call passes through the adapter, its
 * client and a request before it reaches the order core. `beforeEach` starts the servers and opens
 * the accounts, and `adapterOf` then points a client at them, so an adapter has to be created
 * inside a test. The tests compare what the adapter returns with what `exchanges.core` recorded.
 * Prices and amounts are chosen so that a wrong fill, price or balance changes the expected
 * numbers.
 */
import { firstValueFrom } from 'rxjs';
import { afterAll, beforeAll, beforeEach, describe, expect, it } from 'vitest';
import type { Account } from '../../../../services/exchanges/exchangeCore';
import { bigone } from '../../../../services/exchanges/protocols/bigone';
import { binance } from '../../../../services/exchanges/protocols/binance';
import { bitfinex } from '../../../../services/exchanges/protocols/bitfinex';
import { bithumb } from '../../../../services/exchanges/protocols/bithumb';
import { bitMax } from '../../../../services/exchanges/protocols/bitMax';
import { coinbasePro } from '../../../../services/exchanges/protocols/coinbasePro';
import { coinPark } from '../../../../services/exchanges/protocols/coinPark';
import { gateIO } from '../../../../services/exchanges/protocols/gateIO';
import { hitbtc } from '../../../../services/exchanges/protocols/hitbtc';
import { huobi } from '../../../../services/exchanges/protocols/huobi';
import { indodax } from '../../../../services/exchanges/protocols/indodax';
import { kucoin } from '../../../../services/exchanges/protocols/kucoin';
import { lbank } from '../../../../services/exchanges/protocols/lbank';
import { okex } from '../../../../services/exchanges/protocols/okex';
import { poloniex } from '../../../../services/exchanges/protocols/poloniex';
import { type LocalExchanges, startLocalExchanges } from '../../../../services/exchanges/server';
import { installHostServices } from '../__fixtures__/hostServices';
import type { BaseExchangeAPIAdapterImpl } from '../adapters/BaseExchangeAPIAdapterImpl';
import { createExchangeApiAdapterWithKey } from '../adapters/createTradeAPI';
import type { LibraryExchange } from '../exchangeClients/connector/library';
import { exchangeHosts } from '../exchangeClients/exchangeHosts';
import { addMarketDescInfo } from '../exchanges/capabilityUpdates';
import { ExchangeID } from '../exchanges/ExchangeID';
import { MARKET_ORDER_SUPPORT_DESC } from '../exchanges/marketOrderSupportDesc';
import { emptyKey } from '../keys/ApiKeyInfo';
import { loadExchangeClients } from '../loadExchangeClients';
import type { CustomParam } from '../orders/CreateOrderRequest';
import type { HuobiExchangeAPIAdapterImpl } from './HuobiExchangeAPIAdapterImpl';

/**
 * These are assigned again before each test, so helpers that read them work only while a test
 * runs.
 */
let exchanges: LocalExchanges;
let maker: Account;
let user: Account;

/** Exchanges whose addresses come from the library of exchange clients. */
const libraryExchanges = {
  [ExchangeID.OKEX]: okex,
  [ExchangeID.KUCOIN]: kucoin,
  [ExchangeID.HITBTC]: hitbtc,
  [ExchangeID.POLONIEX]: poloniex,
  [ExchangeID.INDODAX]: indodax,
  [ExchangeID.BITFINEX]: bitfinex,
  [ExchangeID.LBANK]: lbank,
  [ExchangeID.BITHUMB]: bithumb,
  [ExchangeID.BIGONE]: bigone,
  [ExchangeID.COINBASEPRO]: coinbasePro,
};

/** Exchanges whose addresses are in `exchangeHosts`, by their names there. */
const otherExchanges = { binance, huobi, gateIO, coinPark, bitMax };

beforeAll(async () => {
  installHostServices();
  await loadExchangeClients();
  // Add the three tested exchanges that the capability table lacks: adapters need a row there.
  const row = MARKET_ORDER_SUPPORT_DESC[ExchangeID.LBANK];
  for (const id of [ExchangeID.COINPARK, ExchangeID.BITMAX, ExchangeID.HITBTC]) {
    if (row) addMarketDescInfo(id, row);
  }
});
// The returned function is the cleanup that vitest runs after each test. The hosts are shared
// module state, so they must be set again whenever the servers are started.
beforeEach(async () => {
  exchanges = await startLocalExchanges({ ...libraryExchanges, ...otherExchanges });
  for (const name of Object.keys(otherExchanges) as (keyof typeof otherExchanges)[]) {
    exchangeHosts[name].rest = exchanges.addressOf(name);
  }
  // The maker supplies the other side of the trades. Its orders go straight into the core, so only
  // the user's orders depend on an adapter.
  maker = exchanges.core.openAccount('maker', 'm', { BTC: 10, USDT: 100_000 });
  // The secret and the phrase must equal those in `adapterOf`, or requests of the user are
  // rejected. The starting 1000 USDT is the base of the balances expected below.
  user = exchanges.core.openAccount('user', SECRET, { BTC: 1, USDT: 1000 }, 'phrase');
  return () => exchanges.close();
});
afterAll(() => installHostServices());

/** The secret of the test key, in Base64, which one of the exchanges requires. */
const SECRET = 'c2VjcmV0';

/**
 * Narrows `apiImpl` so that the tests can change the rate limit and the addresses of the client.
 */
type Adapter = BaseExchangeAPIAdapterImpl & { apiImpl: LibraryExchange };

/**
 * Creates an adapter for the user's account. Another `secret` gives an adapter whose requests the
 * exchange must refuse.
 */
function adapterOf(market: string, secret = SECRET): Adapter {
  const key = { ...emptyKey, key: 'user', secret, extra: 'phrase', market };
  const api = createExchangeApiAdapterWithKey(key, true) as Adapter;
  // Turn off the pauses between requests: only real exchanges need them.
  api.apiImpl.enableRateLimit = false;
  if (market in libraryExchanges) {
    const urls = JSON.stringify(api.apiImpl.urls.api);
    const localUrls = urls.replace(/https?:\/\/[^/"]+/g, exchanges.addressOf(market));
    api.apiImpl.urls = { ...api.apiImpl.urls, api: JSON.parse(localUrls) };
  }
  return api;
}

/**
 * Buys 0.01 BTC for at most 100 USDT each, so the order reserves no more than 1 USDT. Tests spread
 * this object and change single fields.
 */
const orderRequest = {
  filter: false,
  customParam: { base: 'btc', quote: 'usdt', type: 'limit', side: 'buy', amount: 0.01, price: 100 },
} as const;

/**
 * Places a sell order of the maker directly in the core, without an adapter.
 */
const offer = (amount: number, price: number) =>
  exchanges.core.place(maker, {
    pair: exchanges.core.pairOf('BTCUSDT'),
    side: 'sell',
    amount,
    price,
  });

/**
 * Sends both queries at the same time and resolves to the open orders first and the closed orders
 * second.
 */
const spotOrders = (api: Adapter) => {
  const fetchOrders = (list: 'Open' | 'Closed') =>
    firstValueFrom(api[`queryCustom${list}OrdersRestApi`]('btc', 'usdt'));
  return Promise.all([fetchOrders('Open'), fetchOrders('Closed')]);
};

/**
 * `price` and `amount` are the precisions that the list of pairs must report, not values of an
 * order. The rows below override them where an exchange reports others.
 */
const defaults = { price: 2, amount: 5, partlyFilledStatus: 'open', hasTrades: true };

// The BitMax row expects the status "closed" for a partly filled order, although the order is
// still in the list of open orders.
describe.each([
  { market: ExchangeID.BINANCE, ...defaults },
  { market: ExchangeID.HUOBI, ...defaults },
  { market: ExchangeID.OKEX, ...defaults },
  { market: ExchangeID.GATE_IO, ...defaults },
  { market: ExchangeID.KUCOIN, ...defaults },
  { market: ExchangeID.HITBTC, ...defaults },
  { market: ExchangeID.POLONIEX, ...defaults },
  { market: ExchangeID.INDODAX, ...defaults, amount: 8 },
  { market: ExchangeID.BITFINEX, ...defaults, price: 8, amount: 8 },
  { market: ExchangeID.LBANK, ...defaults },
  { market: ExchangeID.BITHUMB, ...defaults, price: 8, amount: 4 },
  { market: ExchangeID.BIGONE, ...defaults },
  { market: ExchangeID.COINBASEPRO, ...defaults },
  { market: ExchangeID.COINPARK, ...defaults, price: 8, amount: 4 },
  { market: ExchangeID.BITMAX, ...defaults, partlyFilledStatus: 'closed', hasTrades: false },
])('$market', ({ market, price, amount, partlyFilledStatus, hasTrades }) => {
  // The steps share one order and build on each other: the balances, the book and the ticker all
  // follow from its partial fill.
  it('trades from the list of pairs to a cancelled order', async () => {
    const api = adapterOf(market);
    const pairs = await firstValueFrom(api.getExchangeSymbols());
    expect(pairs).toContainEqual(
      expect.objectContaining({ base: 'BTC', quote: 'USDT', precision: price, amount }),
    );

    // Only 0.004 BTC is on sale, below the limit of 100. The purchase therefore fills 0.004 at 99,
    // which costs 0.396 USDT, and the other 0.006 stays in the book.
    offer(0.004, 99);
    const { orderId } = await firstValueFrom(api.createOrder(orderRequest));
    expect(exchanges.core.orders.at(-1)).toMatchObject({ price: 100, amount: 0.01, filled: 0.004 });
    expect((await spotOrders(api))[0]).toMatchObject([
      {
        id: orderId,
        symbol: 'BTC/USDT',
        status: partlyFilledStatus,
        side: 'buy',
        filled: 0.004,
        price: 100,
      },
    ]);
    // The open 0.006 BTC at 100 freezes 0.6 USDT. What remains available is 1000 - 0.396 - 0.6 =
    // 999.004.
    const balances = await firstValueFrom(api.getBalancesOnce());
    expect(balances).toHaveLength(2);
    expect(balances).toContainEqual(
      expect.objectContaining({ currency: 'USDT', available: 999.004, frozen: 0.6 }),
    );

    // An ask of 120 is above the user's bid of 100, so it doesn't trade and both sides of the book
    // have one level.
    offer(1, 120);
    const book = await firstValueFrom(api.queryDepthDataWithRestApi('btc', 'usdt'));
    expect(book).toMatchObject({
      bids: [{ price: 100, quantity: 0.006 }],
      asks: [{ price: 120, quantity: 1 }],
    });
    // The latest price is the 99 of the maker's offer, not the user's limit of 100.
    const ticker = api._getTickerRequestObservable('btc', 'usdt');
    expect(await firstValueFrom(ticker)).toMatchObject({ latest: 99, baseVol: 0.004 });
    if (hasTrades) {
      expect(await firstValueFrom(api.getTrades('btc', 'usdt'))).toMatchObject([
        { price: 99, amount: 0.004, side: 'buy' },
      ]);
    } else {
      // The error is thrown by the call itself and not through the observable, so the call is
      // wrapped in a function.
      expect(() => api.getTrades('btc', 'usdt')).toThrow(`${market} not support fetch trades`);
    }

    // The spread order matters: the fields of the real order replace the defaults, which only
    // complete the record.
    const order = { id: orderId ?? '', orderType: 'limit', base: 'btc', quote: 'usdt' } as const;
    expect(await firstValueFrom(api.cancelOrder({ ...orderDefaults, ...order }))).toBe(orderId);
    // Cancelling releases the frozen 0.6 USDT: 999.004 + 0.6 = 999.604. Only the 0.396 spent on
    // the filled part is gone.
    expect(exchanges.core.balance(user, 'USDT')).toEqual({ free: 999.604, frozen: 0 });
    // The open list must be empty now. The closed list may be empty as well, because `every` is
    // true for an empty list.
    const [open, closed] = await spotOrders(api);
    expect(open).toEqual([]);
    // Some exchanges list an order as closed when it was partly filled and then cancelled.
    expect(closed.every(({ id, filled }) => id === orderId && filled === 0.004)).toBe(true);
  });

  it('rejects orders with an unknown type or side', async () => {
    const api = adapterOf(market);
    // This bid would buy from the user if an adapter turned a bad request into a plain sell order.
    const bid = { pair: exchanges.core.pairOf('BTCUSDT'), side: 'buy', amount: 1, price: 100 };
    exchanges.core.place(maker, bid);
    // The first change has an unknown type with a valid side, the second an unknown side with the
    // valid type "limit".
    for (const change of [{ type: 'stop-limit', side: 'sell' }, { side: 'sel' }]) {
      const customParam = { ...orderRequest.customParam, ...change } as CustomParam;
      const answer = firstValueFrom(api.createOrder({ ...orderRequest, customParam }));
      await expect(answer).rejects.toBeDefined();
    }
    // The one order is the maker's bid, so neither bad request created an order.
    expect(exchanges.core.orders).toHaveLength(1);
  });

  it.each(['lost', 'broken'] as const)(
    'sends an order only once when the response is %s',
    async (fault) => {
      const api = adapterOf(market);
      // The first order also makes the adapter fetch the pairs. After it, an order takes a single
      // request, which makes the count below exact.
      await firstValueFrom(api.createOrder(orderRequest));
      const before = exchanges.requests.length;
      exchanges.failNext(fault);
      await expect(firstValueFrom(api.createOrder(orderRequest))).rejects.toThrow();
      // The second order reached the exchange although its response failed. A retry would have
      // created a third one, so the caller gets the error instead.
      expect(exchanges.core.orders).toHaveLength(2);
      expect(exchanges.requests.length).toBe(before + 1);
    },
  );
});

/**
 * Completes the record that `cancelOrder` takes. Tests put the id, type and pair of their own
 * order over it.
 */
const orderDefaults = {
  baseDisplay: 'BTC',
  isLeverage: false,
  symbol: 'BTC/USDT',
  timestamp: 0,
  isRunning: true,
  state: 'submitted',
  originOrderData: undefined,
  exchangeCustomOrder: {
    ...orderRequest.customParam,
    filled_amount: 0,
    filled_value: 0,
    fee: 0,
    feeCoin: '',
    source: '',
  },
} as const;

it.each([
  ExchangeID.BINANCE,
  ExchangeID.HUOBI,
  ExchangeID.GATE_IO,
  ExchangeID.COINPARK,
  ...Object.keys(libraryExchanges),
])('reports why %s rejected a request, and works again afterwards', async (market) => {
  // Looks in both the name and the message of an error, since the reason may be in either.
  const mentions = (reason: RegExp) => (error: Error) =>
    reason.test(`${error.name} ${error.message}`);
  // The adapter signs with a secret that differs from the one of the account.
  await expect(firstValueFrom(adapterOf(market, 'wrong').getBalancesOnce())).rejects.toSatisfy(
    mentions(/Authentication|signature/i),
  );
  const api = adapterOf(market);
  // The first request of an adapter also fetches the pairs. After it has failed, later requests
  // must work.
  exchanges.failNext('page', 'page');
  await expect(firstValueFrom(api.getBalancesOnce())).rejects.toThrow('answered no JSON');
  exchanges.recover();
  await firstValueFrom(api.getBalancesOnce());
  // One refusal must reach the caller, and the next call must succeed on the same adapter without
  // `recover`.
  exchanges.failNext('limit');
  await expect(firstValueFrom(api.getBalancesOnce())).rejects.toThrow();
  await firstValueFrom(api.getBalancesOnce());
  // Buying 50 BTC at 100 would take 5000 USDT, but the account has 1000.
  const tooLarge = { ...orderRequest, customParam: { ...orderRequest.customParam, amount: 50 } };
  await expect(firstValueFrom(api.createOrder(tooLarge))).rejects.toSatisfy(mentions(/funds/i));
});

it.each([
  ExchangeID.BINANCE,
  ExchangeID.COINBASEPRO,
  ExchangeID.OKEX,
  ExchangeID.KUCOIN,
  ExchangeID.BITFINEX,
])('fills the whole amount of a market order on %s, whatever price is given', async (market) => {
  const api = adapterOf(market);
  const pair = exchanges.core.pairOf('BTCUSDT');
  // The given price of 100 lies between the bid of 80 and the ask of 120. A limit order at 100
  // would fill on neither side, so a complete fill shows that the price was ignored.
  exchanges.core.place(maker, { pair, side: 'buy', amount: 1, price: 80 });
  offer(1, 120);
  for (const side of ['sell', 'buy'] as const) {
    const customParam = { ...orderRequest.customParam, type: 'market', side };
    await firstValueFrom(api.createOrder({ ...orderRequest, customParam }));
    const { type, amount, filled } = exchanges.core.orders.at(-1) ?? {};
    expect({ type, amount, filled }).toEqual({ type: 'market', amount: 0.01, filled: 0.01 });
  }
});

it.each([
  ExchangeID.HUOBI,
  ExchangeID.GATE_IO,
  ExchangeID.BIGONE,
  ExchangeID.POLONIEX,
  ExchangeID.LBANK,
  ExchangeID.BITHUMB,
])('spends the amount times the price on a market purchase on %s', async (market) => {
  const api = adapterOf(market);
  // The budget is 0.02 × 112.5 = 2.25 USDT. It buys 0.01 at 100 for 1 USDT and 0.01 at 125 for
  // 1.25 USDT, which is exactly the wanted 0.02 BTC.
  offer(0.01, 100);
  offer(1, 125);
  const customParam = {
    ...orderRequest.customParam,
    type: 'market',
    amount: 0.02,
    price: 112.5,
  } as const;
  await firstValueFrom(api.createOrder({ ...orderRequest, customParam }));
  expect(exchanges.core.orders.at(-1)).toMatchObject({ type: 'market', cost: 2.25, filled: 0.02 });
  // The average price of the purchase is 2.25 / 0.02 = 112.5. A row without a price is accepted
  // too, but a different price is not.
  const [, closed] = await spotOrders(api);
  expect(closed.map(({ type, price }) => [type, price ?? 112.5])).toEqual([['market', 112.5]]);

  // In a sale the amount counts as BTC and the price has no effect: 0.02 × 80 = 1.6 USDT.
  const sale = { ...customParam, side: 'sell' } as const;
  const pair = exchanges.core.pairOf('BTCUSDT');
  exchanges.core.place(maker, { pair, side: 'buy', amount: 1, price: 80 });
  await firstValueFrom(api.createOrder({ ...orderRequest, customParam: sale }));
  expect(exchanges.core.orders.at(-1)).toMatchObject({ type: 'market', cost: 1.6, filled: 0.02 });
});

// The order must be refused before it reaches the exchange, so the core stays without orders.
it('rejects a market order where the library would place a limit order', async () => {
  const customParam = { ...orderRequest.customParam, type: 'market', side: 'sell' } as const;
  const answer = firstValueFrom(
    adapterOf(ExchangeID.INDODAX).createOrder({ ...orderRequest, customParam }),
  );
  await expect(answer).rejects.toThrow('indodax has no order of type market');
  expect(exchanges.core.orders).toEqual([]);
});

it.each([
  [ExchangeID.BINANCE, 2],
  [ExchangeID.HUOBI, 2],
  [ExchangeID.GATE_IO, 1],
])('lists the orders of a pair on %s together', async (market, count) => {
  // The cast only gives access to `queryCustomOrdersRestApi`, and is used for all three exchanges.
  const api = adapterOf(market) as HuobiExchangeAPIAdapterImpl;
  // The offer is as large as one order, so the first purchase is filled completely and the second
  // stays open.
  offer(0.01, 100);
  await firstValueFrom(api.createOrder(orderRequest));
  await firstValueFrom(api.createOrder(orderRequest));
  const rows = await firstValueFrom(api.queryCustomOrdersRestApi('btc', 'usdt'));
  // A count of 1 leaves only "submitted", for a list without closed orders. Both sides are sorted,
  // so the order of the rows doesn't matter.
  const states = ['submitted', 'filled'].slice(0, count).sort();
  expect(rows.map(({ state }) => state).sort()).toEqual(states);
});

// Bitfinex and CoinPark are missing here, because they don't check the time of a request.
it.each([
  ExchangeID.HUOBI,
  ExchangeID.GATE_IO,
  ...Object.keys(libraryExchanges).filter((id) => id !== ExchangeID.BITFINEX),
])('passes on the error of %s about a wrong clock', async (market) => {
  // Moves the clock of the exchange, not of the device, three hours ahead, so that new requests
  // look three hours old.
  exchanges.core.clockAhead = 3 * 60 * 60 * 1000;
  await expect(firstValueFrom(adapterOf(market).getBalancesOnce())).rejects.toThrow(/clock|time/i);
});

// The clock is off by the same three hours as above, but here the request must succeed and return
// both currencies.
it('keeps trading on Binance while the device has a wrong clock', async () => {
  exchanges.core.clockAhead = 3 * 60 * 60 * 1000;
  const api = adapterOf(ExchangeID.BINANCE);
  expect(await firstValueFrom(api.getBalancesOnce())).toHaveLength(2);
});

// Creating the adapter must not throw. The error arrives through each observable, where callers
// handle other failures too.
it('fails with a clear error for an exchange that is not available', async () => {
  const api = adapterOf(ExchangeID.LIQUID);
  for (const answer of [
    api.getBalancesOnce(),
    api.getExchangeSymbols(),
    api.createOrder(orderRequest),
  ]) {
    await expect(firstValueFrom<unknown>(answer)).rejects.toMatchObject({
      name: 'ExchangeNotAvailable',
      message: "liquid isn't available here",
    });
  }
});
