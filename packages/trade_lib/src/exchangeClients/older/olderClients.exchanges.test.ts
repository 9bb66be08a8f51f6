/*
 * Runs the exchange clients against local servers that share one `core` of accounts, pairs and
 * orders. Before each test, new servers start, the clients' hosts are pointed at them, and the
 * accounts `k` and `maker` are opened. The tests then trade through a client as `k`, place
 * counter-orders directly in `core` as `maker`, and check both the client's answers and what the
 * exchange recorded. `failNext` makes a request go wrong, and `exchanges.requests` shows which
 * requests arrived. CoinEx has no local server here, so its test replaces a method of the library
 * object instead.
 */
import { firstValueFrom, of, toArray } from 'rxjs';
import { afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { coinBig } from '../../../../../services/exchanges/protocols/coinBig';
import { coinPark } from '../../../../../services/exchanges/protocols/coinPark';
import { fcoin } from '../../../../../services/exchanges/protocols/fcoin';
import { ocx } from '../../../../../services/exchanges/protocols/ocx';
import { topOne } from '../../../../../services/exchanges/protocols/topOne';
import { type LocalExchanges, startLocalExchanges } from '../../../../../services/exchanges/server';
import { ExchangeID } from '../../exchanges/ExchangeID';
import { loadExchangeClients } from '../../loadExchangeClients';
import { getTradeDataProvider } from '../../mining/dataProviders';
import { exchangeHosts } from '../exchangeHosts';
import { CoinBig } from './CoinBig';
import { CoinEx } from './CoinEx';
import { CoinPark } from './CoinPark';
import { OCX } from './OCX';
import { TopOne } from './TopOne';

/**
 * Replaced before each test; the exact counts of orders and requests below depend on starting from
 * empty lists.
 */
let exchanges: LocalExchanges;
beforeAll(() => loadExchangeClients());
beforeEach(async () => {
  exchanges = await startLocalExchanges({ coinBig, ocx, fcoin, topOne, coinPark });
  // `exchangeHosts` is shared by the clients, so it must hold the new addresses before a test
  // sends its first request.
  for (const name of ['coinBig', 'ocx', 'fcoin', 'coinPark'] as const) {
    exchangeHosts[name].rest = exchanges.addressOf(name);
  }
  const address = exchanges.addressOf('topOne');
  exchangeHosts.topOne = { server: address, depth: address, trade: address };
  // Set the exchange's clock ahead: the clients would treat an offset of exactly 0 as not fetched
  // yet.
  exchanges.core.clockAhead = 5000;
  exchanges.core.openAccount('k', 's', { BTC: 5, USDT: 1000 });
  exchanges.core.openAccount('maker', 'm', { BTC: 5, USDT: 1000 });
});
afterEach(() => exchanges.close());

const key = { apiKey: 'k', secretKey: 's' };
const pair = { base: 'BTC', quote: 'USDT' };
/**
 * Worth 1 USDT (0.01 × 100), well within the 1000 USDT of account `k`.
 */
const buy = { ...pair, operation: 'buy', type: 'limit', quantity: 0.01, price: 100 };

/**
 * Places a sell order directly in `core`, not over HTTP, so it neither shows up in
 * `exchanges.requests` nor uses up a fault set with `failNext`.
 */
const offer = (amount: number, price: number) =>
  exchanges.core.place(exchanges.core.accountOf('maker'), {
    pair: exchanges.core.pairOf('BTCUSDT'),
    side: 'sell',
    amount,
    price,
  });

const clientOf = (market: string, apiKey = key) => {
  const client = getTradeDataProvider(market, apiKey);
  if (!client) throw new Error(`no client for ${market}`);
  return client;
};

describe.each([
  ExchangeID.COINBIG,
  ExchangeID.OCX,
  ExchangeID.FCOIN,
  ExchangeID.TOP_ONE,
  ExchangeID.COINPARK,
])('%s', (market) => {
  it('trades from the list of pairs to a cancelled order', async () => {
    const client = clientOf(market);
    const pairs = await firstValueFrom(client.queryAllTradePairs());
    expect(pairs).toContainEqual(expect.objectContaining(pair));

    // The offer at 99 is below the purchase limit of 100, so 0.004 of the 0.01 is filled at once
    // and 0.006 stays open at 100.
    offer(0.004, 99);
    const id = (await firstValueFrom(client.commitOrder(buy))) ?? '';
    const orders = await firstValueFrom(client.queryOrdersById([id], 'BTC', 'USDT'));
    expect(orders).toHaveLength(1);
    const [order] = orders;
    // `id` may be a number or a string depending on the client, so it is compared as text.
    expect({ ...order, id: String(order?.id) }).toMatchObject({ id, filled_amount: 0.004 });
    expect(['traded-part', 'waiting']).toContain(order?.status);

    // An offer at 120 doesn't meet the open purchase at 100, so both stay in the book as best ask
    // and best bid.
    offer(1, 120);
    expect(await firstValueFrom(client.queryLatestDepth(pair))).toEqual({
      bidPrice: 100,
      askPrice: 120,
    });
    if (market !== ExchangeID.TOP_ONE) {
      // The trade ran at the maker's price of 99, not at the buyer's limit of 100.
      expect(await firstValueFrom(client.queryLatestTrade(pair))).toMatchObject({ price: 99 });
    }
    const balances = await firstValueFrom(client.queryBalances());
    const usdt = balances.find(({ currency }) => currency.toUpperCase() === 'USDT');
    // The filled part cost 0.004 × 99 = 0.396, and the open part locks 0.006 × 100 = 0.6, so 1000
    // − 0.396 − 0.6 = 999.004 remains available.
    expect(usdt).toMatchObject({ available: 999.004, frozen: 0.6 });

    expect(await firstValueFrom(client.clearPendingOrders('BTC', 'USDT'))).toBe(true);
    // The states are in the order of placing: the offer at 99, the client's purchase, and the
    // maker's offer at 120, which clearing the client's orders must leave open.
    expect(exchanges.core.orders.map(({ state }) => state)).toEqual(['filled', 'canceled', 'open']);
  });

  it('sends an order only once when the response is lost, and reports why other orders fail', async () => {
    const client = clientOf(market);
    // Lets the client finish any preparation, such as fetching the time or a token, so that the
    // fault below hits the order itself.
    await firstValueFrom(client.queryBalances());
    for (const fault of ['lost', 'broken'] as const) {
      exchanges.failNext(fault);
      await expect(firstValueFrom(client.commitOrder(buy))).rejects.toBeDefined();
    }
    // Gives a client that wrongly repeats the order time to do so. Both orders reached the
    // exchange although their responses failed, so a repeat would raise the count above 2.
    await new Promise((resolve) => setTimeout(resolve, 50));
    expect(exchanges.core.orders).toHaveLength(2);

    // 90 × 100 = 9000 USDT exceeds the balance. Either status is accepted, as not every client has
    // to recognise the reason.
    const tooLarge = firstValueFrom(client.commitOrder({ ...buy, quantity: 90 }));
    const status = expect.stringMatching(/other|insufficientBalance/);
    await expect(tooLarge).rejects.toMatchObject({ status });
    const clientWithWrongSecret = clientOf(market, { ...key, secretKey: 'wrong' });
    await expect(firstValueFrom(clientWithWrongSecret.commitOrder(buy))).rejects.toBeDefined();
    expect(exchanges.core.orders).toHaveLength(2);
  });
});

it.each([
  [ExchangeID.FCOIN, 429, 1016],
  [ExchangeID.TOP_ONE, 10027, 10020],
])(
  'distinguishes too many requests to %s from insufficient funds',
  async (market, tooMany, noFunds) => {
    const client = clientOf(market);
    await firstValueFrom(client.queryBalances());
    exchanges.failNext('limit');
    const tooSoon = firstValueFrom(client.queryBalances());
    await expect(tooSoon).rejects.toMatchObject({ status: 'freqLimit', code: tooMany });
    const tooLarge = firstValueFrom(client.commitOrder({ ...buy, quantity: 90 }));
    await expect(tooLarge).rejects.toMatchObject({ status: 'insufficientBalance', code: noFunds });
    // This fault yields a response that isn't JSON, which must surface as the record thrown by
    // `parseAnswer`.
    exchanges.failNext('page');
    const page = firstValueFrom(client.queryBalances());
    await expect(page).rejects.toMatchObject({ code: -1, message: 'parse json error' });
  },
);

it('fetches the time of OCX again after a clock error, and uses increasing request numbers', async () => {
  const client = new OCX(key);
  await firstValueFrom(client.queryAllOrder());
  // The first query stored an offset for a clock 5 seconds ahead. Moving the clock to one hour
  // ahead makes that offset stale, so the order only succeeds if the client fetches the time a
  // second time.
  exchanges.core.clockAhead = 60 * 60 * 1000;
  expect(await firstValueFrom(client.commitOrder(buy))).toBe('1000');
  expect(exchanges.requests.filter((request) => request.endsWith('timestamp'))).toHaveLength(2);
  // Both requests start in the same moment, and `Promise.all` fails if the exchange refuses either
  // of them.
  const both = [client.queryAllOrder(), client.queryAllOrder()].map((list) => firstValueFrom(list));
  expect(await Promise.all(both)).toHaveLength(2);
});

it('gets a new token from TopOne when the old one is rejected', async () => {
  const client = new TopOne(key);
  await firstValueFrom(client.queryBalances());
  // Replaces the valid token, so the order is first refused. The client must then fetch a second
  // token and send the order again, which leaves exactly one order.
  client.token = 'k#0';
  await firstValueFrom(client.commitOrder(buy));
  expect(exchanges.requests.filter((request) => request.endsWith('apiToken'))).toHaveLength(2);
  expect(exchanges.core.orders).toHaveLength(1);
});

it('pauses between consecutive requests to CoinBig', async () => {
  const client = new CoinBig(key);
  client.getOrderInfoById = vi.fn((id: string) => of({ id }));
  // The fake clock must be in place before the query starts, or its pauses would run on real
  // timers.
  vi.useFakeTimers();
  const orders = firstValueFrom(client.queryOrdersById(['a', 'b', 'c'], 'BTC', 'USDT'));
  // The third call comes at 2000 ms and not at 1999, which fits a pause of 1000 ms between calls.
  await vi.advanceTimersByTimeAsync(1999);
  expect(client.getOrderInfoById).toHaveBeenCalledTimes(2);
  await vi.advanceTimersByTimeAsync(1);
  vi.useRealTimers();
  expect(await orders).toHaveLength(3);
  expect(await firstValueFrom(client.queryOrdersById([], 'BTC', 'USDT'))).toEqual([]);
});

it('rejects an unknown side or type before sending a request', () => {
  for (const client of [new CoinBig(key), new TopOne(key), new CoinEx(key)]) {
    // The call itself throws, before there is an observable to subscribe to, hence the wrapping
    // function instead of `rejects`.
    expect(() => client.commitOrder({ ...buy, operation: 'bye' })).toThrow('operation(bye)');
    expect(() => client.commitOrder({ ...buy, type: 'stop-limit' })).toThrow('type(stop-limit)');
  }
  expect(exchanges.requests).toEqual([]);
});

it('reads CoinEx through the library, and treats unknown orders as cancelled', async () => {
  const client = new CoinEx(key);
  const gone = Object.assign(new Error('coinex'), { name: 'OrderNotFound' });
  const order = { id: '1', type: 'limit', side: 'buy', symbol: 'BTC/USDT' } as const;
  client._impl.fetchOrder = async (id) => {
    // Only the error named `OrderNotFound` may count as cancelled. After any other error, such as
    // a time-out, the order might still be live, so it is reported as waiting.
    if (id !== '1') throw id === '2' ? gone : new Error('time-out');
    return { ...order, fee: { cost: 0.1 }, info: { status: 'part_deal' } };
  };
  const found = await firstValueFrom(client.queryOrdersById(['1', '2', '3'], 'BTC', 'USDT'));
  expect(found.map(({ status }) => status)).toEqual(['traded-part', 'canceled', 'waiting']);
  // The fee of a purchase is in the base coin: 0.1 × 50 = 5 in the quote coin.
  expect(client.getConsumedFee([{ operation: 'buy', fee: 0.1, price: 50 }])).toBe(5);
  await expect(firstValueFrom(client.queryBalances())).rejects.toMatchObject({
    status: 'other',
    message: expect.stringContaining("coinex isn't available here"),
  });
});

it('fetches the prices of CoinPark without a key, and returns 0 for missing prices', async () => {
  const client = new CoinPark();
  offer(1, 120);
  // The book holds only the offer at 120 and no bids; with one side empty, both prices are 0.
  expect(await firstValueFrom(client.queryLatestDepth(pair))).toEqual({ bidPrice: 0, askPrice: 0 });
  exchanges.failNext('page');
  expect(await firstValueFrom(client.queryLatestTrade(pair))).toEqual({ isBuy: true, price: 0 });
  await expect(firstValueFrom(client.queryBalances())).rejects.toThrow('needs a key');
  // With no ids the observable completes without a value, on which `firstValueFrom` alone would
  // reject; `toArray` turns that into an empty list.
  expect(await firstValueFrom(client.queryOrdersById([]).pipe(toArray()))).toEqual([]);
});
