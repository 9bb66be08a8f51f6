import { firstValueFrom } from 'rxjs';
import { afterAll, beforeAll, beforeEach, describe, expect, it } from 'vitest';
import type { Account } from '../../../../services/exchanges/core';
import { bigone } from '../../../../services/exchanges/faces/bigone';
import { binance } from '../../../../services/exchanges/faces/binance';
import { bitfinex } from '../../../../services/exchanges/faces/bitfinex';
import { bithumb } from '../../../../services/exchanges/faces/bithumb';
import { bitMax } from '../../../../services/exchanges/faces/bitMax';
import { coinbasePro } from '../../../../services/exchanges/faces/coinbasePro';
import { coinPark } from '../../../../services/exchanges/faces/coinPark';
import { gateIO } from '../../../../services/exchanges/faces/gateIO';
import { hitbtc } from '../../../../services/exchanges/faces/hitbtc';
import { huobi } from '../../../../services/exchanges/faces/huobi';
import { indodax } from '../../../../services/exchanges/faces/indodax';
import { kucoin } from '../../../../services/exchanges/faces/kucoin';
import { lbank } from '../../../../services/exchanges/faces/lbank';
import { okex } from '../../../../services/exchanges/faces/okex';
import { poloniex } from '../../../../services/exchanges/faces/poloniex';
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

let exchanges: LocalExchanges;
let maker: Account;
let user: Account;

/** Those whose addresses the library of clients knows. */
const libraryFaces = {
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

beforeAll(async () => {
  installHostServices();
  await loadExchangeClients();
  // Three that the capability table starts without.
  const like = MARKET_ORDER_SUPPORT_DESC[ExchangeID.LBANK];
  for (const id of [ExchangeID.COINPARK, ExchangeID.BITMAX, ExchangeID.HITBTC]) {
    if (like) addMarketDescInfo(id, like);
  }
});
beforeEach(async () => {
  const ownFaces = { binance, huobi, gateIO, coinPark, bitMax };
  exchanges = await startLocalExchanges({ ...libraryFaces, ...ownFaces });
  for (const name of ['binance', 'huobi', 'gateIO', 'coinPark', 'bitMax'] as const) {
    exchangeHosts[name].rest = exchanges.addressOf(name);
  }
  maker = exchanges.core.openAccount('maker', 'm', { BTC: 10, USDT: 100_000 });
  user = exchanges.core.openAccount('user', SECRET, { BTC: 1, USDT: 1000 }, 'phrase');
  return () => exchanges.close();
});
afterAll(() => installHostServices());

/** One exchange wants Base64. */
const SECRET = 'c2VjcmV0';

type Adapter = BaseExchangeAPIAdapterImpl & { apiImpl: LibraryExchange };

function adapterOf(market: string, secret = SECRET): Adapter {
  const key = { ...emptyKey, key: 'user', secret, extra: 'phrase', market };
  const api = createExchangeApiAdapterWithKey(key, true) as Adapter;
  // Real exchanges want pauses between requests.
  api.apiImpl.enableRateLimit = false;
  if (market in libraryFaces) {
    const places = JSON.stringify(api.apiImpl.urls.api);
    const here = places.replace(/https?:\/\/[^/"]+/g, exchanges.addressOf(market));
    api.apiImpl.urls = { ...api.apiImpl.urls, api: JSON.parse(here) };
  }
  return api;
}

const wish = {
  filter: false,
  customParam: { base: 'btc', quote: 'usdt', type: 'limit', side: 'buy', amount: 0.01, price: 100 },
} as const;

const offer = (amount: number, price: number) =>
  exchanges.core.place(maker, {
    pair: exchanges.core.pairOf('BTCUSDT'),
    side: 'sell',
    amount,
    price,
  });

const spotOrders = (api: Adapter) => {
  const ask = (list: 'Open' | 'Closed') =>
    firstValueFrom(api[`queryCustom${list}OrdersRestApi`]('btc', 'usdt'));
  return Promise.all([ask('Open'), ask('Closed')]);
};

const exact = { price: 2, amount: 5, partly: 'open', hasTrades: true };

describe.each([
  { market: ExchangeID.BINANCE, ...exact },
  { market: ExchangeID.HUOBI, ...exact },
  { market: ExchangeID.OKEX, ...exact },
  { market: ExchangeID.GATE_IO, ...exact },
  { market: ExchangeID.KUCOIN, ...exact },
  { market: ExchangeID.HITBTC, ...exact },
  { market: ExchangeID.POLONIEX, ...exact },
  { market: ExchangeID.INDODAX, ...exact, amount: 8 },
  { market: ExchangeID.BITFINEX, ...exact, price: 8, amount: 8 },
  { market: ExchangeID.LBANK, ...exact },
  { market: ExchangeID.BITHUMB, ...exact, price: 8, amount: 4 },
  { market: ExchangeID.BIGONE, ...exact },
  { market: ExchangeID.COINBASEPRO, ...exact },
  { market: ExchangeID.COINPARK, ...exact, price: 8, amount: 4 },
  { market: ExchangeID.BITMAX, ...exact, partly: 'closed', hasTrades: false },
])('$market', ({ market, price, amount, partly, hasTrades }) => {
  it('trades from the list of pairs to a cancelled order', async () => {
    const api = adapterOf(market);
    const pairs = await firstValueFrom(api.getExchangeSymbols());
    expect(pairs).toContainEqual(
      expect.objectContaining({ base: 'BTC', quote: 'USDT', precision: price, amount }),
    );

    offer(0.004, 99);
    const { orderId } = await firstValueFrom(api.createOrder(wish));
    expect(exchanges.core.orders.at(-1)).toMatchObject({ price: 100, amount: 0.01, filled: 0.004 });
    expect((await spotOrders(api))[0]).toMatchObject([
      { id: orderId, symbol: 'BTC/USDT', status: partly, side: 'buy', filled: 0.004, price: 100 },
    ]);
    const held = await firstValueFrom(api.getBalancesOnce());
    expect(held).toHaveLength(2);
    expect(held).toContainEqual(
      expect.objectContaining({ currency: 'USDT', available: 999.004, frozen: 0.6 }),
    );

    offer(1, 120);
    const book = await firstValueFrom(api.queryDepthDataWithRestApi('btc', 'usdt'));
    expect(book).toMatchObject({
      bids: [{ price: 100, quantity: 0.006 }],
      asks: [{ price: 120, quantity: 1 }],
    });
    const ticker = api._getTickerRequestObservable('btc', 'usdt');
    expect(await firstValueFrom(ticker)).toMatchObject({ latest: 99, baseVol: 0.004 });
    if (hasTrades) {
      expect(await firstValueFrom(api.getTrades('btc', 'usdt'))).toMatchObject([
        { price: 99, amount: 0.004, side: 'buy' },
      ]);
    } else {
      expect(() => api.getTrades('btc', 'usdt')).toThrow(`${market} not support fetch trades`);
    }

    const order = { id: orderId ?? '', orderType: 'limit', base: 'btc', quote: 'usdt' } as const;
    expect(await firstValueFrom(api.cancelOrder({ ...orderBlank, ...order }))).toBe(orderId);
    expect(exchanges.core.balance(user, 'USDT')).toEqual({ free: 999.604, frozen: 0 });
    const [open, closed] = await spotOrders(api);
    expect(open).toEqual([]);
    // Where a half-filled order counts as closed, it is listed as such.
    expect(closed.every(({ id, filled }) => id === orderId && filled === 0.004)).toBe(true);
  });

  it('takes no misspelt order for one of another kind', async () => {
    const api = adapterOf(market);
    const bid = { pair: exchanges.core.pairOf('BTCUSDT'), side: 'buy', amount: 1, price: 100 };
    exchanges.core.place(maker, bid);
    for (const change of [{ type: 'stop-limit', side: 'sell' }, { side: 'sel' }]) {
      const customParam = { ...wish.customParam, ...change } as CustomParam;
      const answer = firstValueFrom(api.createOrder({ ...wish, customParam }));
      await expect(answer).rejects.toBeDefined();
    }
    expect(exchanges.core.orders).toHaveLength(1);
  });

  it.each(['lost', 'broken'] as const)('sends an order once whose answer is %s', async (fault) => {
    const api = adapterOf(market);
    await firstValueFrom(api.createOrder(wish));
    const asked = exchanges.asked.length;
    exchanges.failNext(fault);
    await expect(firstValueFrom(api.createOrder(wish))).rejects.toThrow();
    expect(exchanges.core.orders).toHaveLength(2);
    expect(exchanges.asked.length).toBe(asked + 1);
  });
});

const orderBlank = {
  baseDisplay: 'BTC',
  isLeverage: false,
  symbol: 'BTC/USDT',
  timestamp: 0,
  isRunning: true,
  state: 'submitted',
  originOrderData: undefined,
  exchangeCustomOrder: {
    ...wish.customParam,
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
  ...Object.keys(libraryFaces),
])('says why %s refuses, and works again afterwards', async (market) => {
  const says = (reason: RegExp) => (error: Error) => reason.test(`${error.name} ${error.message}`);
  await expect(firstValueFrom(adapterOf(market, 'wrong').getBalancesOnce())).rejects.toSatisfy(
    says(/Authentication|signature/i),
  );
  const api = adapterOf(market);
  // Also when the very first question, for the pairs, has failed.
  exchanges.failNext('page', 'page');
  await expect(firstValueFrom(api.getBalancesOnce())).rejects.toThrow('answered no JSON');
  exchanges.recover();
  await firstValueFrom(api.getBalancesOnce());
  exchanges.failNext('limit');
  await expect(firstValueFrom(api.getBalancesOnce())).rejects.toThrow();
  await firstValueFrom(api.getBalancesOnce());
  const dear = { ...wish, customParam: { ...wish.customParam, amount: 50 } };
  await expect(firstValueFrom(api.createOrder(dear))).rejects.toSatisfy(says(/funds/i));
});

it.each([
  ExchangeID.BINANCE,
  ExchangeID.COINBASEPRO,
  ExchangeID.OKEX,
  ExchangeID.KUCOIN,
  ExchangeID.BITFINEX,
])('trades the whole amount at the market on %s, whatever the price was', async (market) => {
  const api = adapterOf(market);
  const pair = exchanges.core.pairOf('BTCUSDT');
  exchanges.core.place(maker, { pair, side: 'buy', amount: 1, price: 80 });
  offer(1, 120);
  for (const side of ['sell', 'buy'] as const) {
    const customParam = { ...wish.customParam, type: 'market', side };
    await firstValueFrom(api.createOrder({ ...wish, customParam }));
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
])('spends the amount times its price on a purchase at the market on %s', async (market) => {
  const api = adapterOf(market);
  offer(0.01, 100);
  offer(1, 125);
  const customParam = { ...wish.customParam, type: 'market', amount: 0.02, price: 112.5 } as const;
  await firstValueFrom(api.createOrder({ ...wish, customParam }));
  expect(exchanges.core.orders.at(-1)).toMatchObject({ type: 'market', cost: 2.25, filled: 0.02 });

  const sale = { ...customParam, side: 'sell' } as const;
  const pair = exchanges.core.pairOf('BTCUSDT');
  exchanges.core.place(maker, { pair, side: 'buy', amount: 1, price: 80 });
  await firstValueFrom(api.createOrder({ ...wish, customParam: sale }));
  expect(exchanges.core.orders.at(-1)).toMatchObject({ type: 'market', cost: 1.6, filled: 0.02 });
});

it('makes no order with a limit of one at the market, where the library has none', async () => {
  const customParam = { ...wish.customParam, type: 'market', side: 'sell' } as const;
  const answer = firstValueFrom(
    adapterOf(ExchangeID.INDODAX).createOrder({ ...wish, customParam }),
  );
  await expect(answer).rejects.toThrow('indodax has no order of type market');
  expect(exchanges.core.orders).toEqual([]);
});

it.each([
  [ExchangeID.BINANCE, 2],
  [ExchangeID.HUOBI, 2],
  [ExchangeID.GATE_IO, 1],
])('lists the orders of a pair on %s together', async (market, count) => {
  const api = adapterOf(market) as HuobiExchangeAPIAdapterImpl;
  offer(0.01, 100);
  await firstValueFrom(api.createOrder(wish));
  await firstValueFrom(api.createOrder(wish));
  const rows = await firstValueFrom(api.queryCustomOrdersRestApi('btc', 'usdt'));
  const states = ['submitted', 'filled'].slice(0, count).sort();
  expect(rows.map(({ state }) => state).sort()).toEqual(states);
});

// Bitfinex and CoinPark don't look at the time.
it.each([
  ExchangeID.HUOBI,
  ExchangeID.GATE_IO,
  ...Object.keys(libraryFaces).filter((id) => id !== ExchangeID.BITFINEX),
])('hands on what %s says of a wrong clock', async (market) => {
  exchanges.core.clockAhead = 3 * 60 * 60 * 1000;
  await expect(firstValueFrom(adapterOf(market).getBalancesOnce())).rejects.toThrow(/clock|time/i);
});

it('keeps trading on Binance while the device has a wrong clock', async () => {
  exchanges.core.clockAhead = 3 * 60 * 60 * 1000;
  const api = adapterOf(ExchangeID.BINANCE);
  expect(await firstValueFrom(api.getBalancesOnce())).toHaveLength(2);
});

it('says that an exchange is not available', async () => {
  const api = adapterOf(ExchangeID.LIQUID);
  for (const answer of [api.getBalancesOnce(), api.getExchangeSymbols(), api.createOrder(wish)]) {
    await expect(firstValueFrom<unknown>(answer)).rejects.toMatchObject({
      name: 'ExchangeNotAvailable',
      message: "liquid isn't available here",
    });
  }
});
