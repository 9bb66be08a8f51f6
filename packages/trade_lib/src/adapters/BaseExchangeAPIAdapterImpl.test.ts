/*
 * Tests the adapter that talks to an exchange through a client object, using a mocked client and
 * recorded requests to the operator's services. clientOf supplies default answers that a test can
 * override, and adapter plugs the client into a new instance. The tests follow an order from its
 * check to its cancellation, then cover balances, price polling and the behaviour without a
 * client. Tests that depend on polling or timeouts use fake timers and advance them by hand.
 */
import { firstValueFrom, toArray } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { installHostServices } from '../__fixtures__/hostServices';
import { recordRequests } from '../__fixtures__/recordRequests';
import { vaultKey } from '../__fixtures__/vaultKey';
import type { ExchangeClient } from '../exchangeClients/ExchangeClient';
import type { CustomParam } from '../orders/CreateOrderRequest';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import { BaseExchangeAPIAdapterImpl } from './BaseExchangeAPIAdapterImpl';

beforeEach(() => installHostServices());

const market = {
  symbol: 'BTC/USDT',
  base: 'BTC',
  quote: 'USDT',
  limits: { amount: { min: 0.1 }, cost: { min: 5 } },
};
const ticker = {
  symbol: 'BTC/USDT',
  last: 7,
  open: 5,
  high: 8,
  low: 4,
  baseVolume: 1,
  quoteVolume: 7,
};

/**
 * The overrides are spread last, so a test can replace single answers. The default balance
 * contains info and free beside the real coin, entries that must not show up as currencies.
 */
function clientOf(answers: Partial<ExchangeClient> = {}) {
  return {
    has: { fetchTrades: true },
    fetchMarkets: vi.fn(async () => [market]),
    fetchOrderBook: vi.fn(async () => ({ bids: [[1, 2] as const], asks: [] })),
    fetchTicker: vi.fn(async () => ticker),
    fetchBalance: vi.fn(async () => ({ BTC: { free: 1, used: 2, total: 3 }, info: {}, free: {} })),
    createOrder: vi.fn(async () => ({ id: 'o1' })),
    cancelOrder: vi.fn(async () => ({})),
    fetchOrder: vi.fn(async () => ({
      id: 'o1',
      type: 'limit' as const,
      symbol: 'BTC/USDT',
      timestamp: 1,
      status: 'canceled',
      filled: 0.5,
      side: 'buy' as const,
      price: 100,
      amount: 1,
      fee: { currency: 'btc', cost: 0 },
    })),
    fetchTrades: vi.fn(async () => [
      { id: 't', side: 'buy' as const, timestamp: 1, price: 1, amount: 1 },
    ]),
    fetchOpenOrders: vi.fn(async () => []),
    fetchClosedOrders: vi.fn(async () => []),
    ...answers,
  } satisfies ExchangeClient;
}

/** The adapter of an exchange without websockets of its own. */
function adapter(client?: ExchangeClient, id = 'bithumb') {
  // The client is assigned after construction. Calling this without one leaves apiImpl undefined,
  // which is the case that the test without an exchange client needs.
  const api = new BaseExchangeAPIAdapterImpl(vaultKey(id));
  api.apiImpl = client;
  return api;
}

/**
 * Too small on purpose: the amount 0.01 is below the minimum of 0.1, and its cost of 0.01 * 100 =
 * 1 is below the minimum of 5.
 */
const customParam: CustomParam = {
  base: 'btc',
  quote: 'usdt',
  side: 'buy',
  type: 'limit',
  price: 100,
  amount: 0.01,
};

it('checks an order, places it and cancels it', async () => {
  const client = clientOf();
  const api = adapter(client);
  await expect(firstValueFrom(api.createOrder({ customParam }))).rejects.toHaveProperty(
    'response.reason',
  );
  expect(client.createOrder).not.toHaveBeenCalled();
  // With filter set to false the limits aren't enforced, so the same order now reaches the client.
  const placed = await firstValueFrom(api.createOrder({ customParam, filter: false }));
  expect(placed).toMatchObject({ status: 0, orderId: 'o1' });
  expect(client.createOrder).toHaveBeenCalledWith('BTC/USDT', 'limit', 'buy', 0.01, 100);

  const order = await firstValueFrom(api.queryOrderById('o1'));
  // The client reports the order as canceled, but 0.5 of it was filled, so it counts as filled.
  // The filled value is 0.5 * 100 = 50. A fee of 0 leaves the fee coin empty, although the client
  // names btc.
  expect(order).toMatchObject({
    state: 'filled',
    isRunning: false,
    exchangeCustomOrder: { filled_value: 50, fee: 0, feeCoin: '' },
  });
  // The client wants the pair as one symbol, so the cancellation needs both coins to form
  // BTC/USDT.
  const pair = { ...order, base: 'BTC', quote: 'USDT' };
  expect(await firstValueFrom(api.cancelOrder(pair))).toBe('o1');
  expect(client.cancelOrder).toHaveBeenCalledExactlyOnceWith('o1', 'BTC/USDT');
  // A cancellation without an order id must fail: some exchanges would cancel all orders.
  expect(() => api.cancelOrder({ ...pair, id: '' })).toThrow('bithumb cancel order without id');
});

it('offers no bots', () => {
  const api = adapter(clientOf());
  const grid = { orderType: 'grid' } as ExchangeOrder;
  // A request without customParam is treated as a bot order. The error is thrown at the call and
  // not through the stream, hence the wrapping function.
  expect(() => api.createOrder({})).toThrow('bithumb not support bot order');
  expect(() => api.cancelOrder(grid)).toThrow('bithumb cancel bot order error');
});

it('adds prices to the balances of the key', async () => {
  const requests = recordRequests(() => ({
    mbq: [{ base: 'BTC', quote: 'USD', price: 9, change_percent: 1 }],
  }));
  const { trade } = await firstValueFrom(adapter(clientOf()).fetchFullBalance());
  // The array must match in length too, so this also shows that info and free were dropped.
  // btcPrice is 0 because the answer holds no price quoted in BTC.
  expect(trade).toMatchObject([
    { currency: 'BTC', available: 1, frozen: 2, balance: 3, usdPrice: 9, btcPrice: 0 },
  ]);
  expect(requests[0]).toMatchObject({
    path: '/get_balance_currency',
    body: { mbq: [{ base: 'BTC', quote: 'USD', market: 'bithumb' }, { quote: 'BTC' }] },
  });
});

it('polls the price until the exchange fails', async () => {
  vi.useFakeTimers();
  const fetchTicker = vi.fn(async () => ticker);
  const received: unknown[] = [];
  adapter(clientOf({ fetchTicker }))
    .getTickerImpl('btc', 'usdt')
    .subscribe({
      next: ({ latest }) => received.push(latest),
      complete: () => received.push('over'),
    });
  await vi.advanceTimersByTimeAsync(5001);
  // From here on the client rejects. The stream must complete instead of passing the error on, and
  // the long wait that follows would reveal further prices if polling went on.
  fetchTicker.mockRejectedValue('down');
  await vi.advanceTimersByTimeAsync(30_000);
  expect(received).toEqual([7, 7, 'over']);
});

it('fails without an exchange client, but gives an empty order book', async () => {
  const api = adapter();
  const failure = { code: -1 };
  await expect(firstValueFrom(api.getExchangeSymbols())).rejects.toMatchObject(failure);
  await expect(firstValueFrom(api.getTrades('btc', 'usdt'))).rejects.toMatchObject(failure);
  // Collecting the whole stream shows that it emits exactly one empty book and then completes.
  const book = api.queryDepthDataWithRestApi('btc', 'usdt').pipe(toArray());
  expect(await firstValueFrom(book)).toEqual([{ base: 'btc', quote: 'usdt', bids: [], asks: [] }]);
});

it('takes the price from the exchange where the operator has none', async () => {
  vi.useFakeTimers();
  // A socket that delivers no events, so no price can arrive through it.
  class SilentSocket {
    close() {}
  }
  vi.stubGlobal('WebSocket', SilentSocket);
  let requestCount = 0;
  recordRequests(() => {
    requestCount += 1;
    // The operator's price is 0 at first and 6 afterwards, while the client's ticker says 7. The
    // expected 7 can therefore come just from the client, and the fiat value from the operator.
    return { code: 0, data: [{ price: requestCount === 1 ? 0 : 6, fiat: 42 }] };
  });
  const first = firstValueFrom(adapter(clientOf()).getTicker('btc', 'usdt'));
  // The promise is created before the clock moves and awaited afterwards; awaiting it first would
  // block the test, since fake timers don't advance by themselves.
  await vi.advanceTimersByTimeAsync(2000);
  expect(await first).toMatchObject({ latest: 7, fiat: 42 });
  vi.unstubAllGlobals();
});
