/*
 * Runs the engine against a `CoinBig` client whose queries are mocks that answer at once, and
 * against fake timers, so a poll happens only when a test advances the clock. Advancing by 0 runs
 * the first poll of each timer. The tests swap mocks midway to simulate failing, hanging or
 * one-sided answers.
 */
import { firstValueFrom, NEVER, of, throwError } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { CoinBig } from '../exchangeClients/older/CoinBig';
import { TradeMineEngine } from './TradeMineEngine';

beforeEach(() => {
  vi.useFakeTimers();
});

const pair = { base: 'ETH', quote: 'USDT' };

function clientWith(available: number) {
  const client = new CoinBig();
  client.queryLatestDepth = vi.fn(() => of({ askPrice: 12, bidPrice: 10 }));
  client.queryLatestTrade = vi.fn(() => of({ isBuy: true, price: 11 }));
  // The code is in lower case and there is no USDT row, so lookups must ignore case and fill in
  // zeros.
  const row = { currency: 'eth', amount: 3, available, frozen: 0 };
  client.queryBalances = vi.fn(() => of([row]));
  return client;
}

it('polls prices without a key, also after failed or slow requests', async () => {
  const client = clientWith(0);
  const engine = new TradeMineEngine(client, 'coinbig');
  expect(engine.calculateTradePrice()).toBeUndefined();
  engine.setTradePair(pair);
  await vi.advanceTimersByTimeAsync(0);
  expect(engine.calculateTradePrice()).toBe(11);
  expect(engine.latestTrade).toEqual({ isBuy: true, price: 11 });

  // Each poll looks its query up on the client again, so new mocks take effect from the next tick:
  // depth ticks at 3000, 6000 and 9000 ms make three calls.
  client.queryLatestDepth = vi.fn(() => throwError(() => 'down'));
  client.queryLatestTrade = vi.fn(() => NEVER);
  await vi.advanceTimersByTimeAsync(9000);
  expect(client.queryLatestDepth).toHaveBeenCalledTimes(3);
  // No second request is sent while the first is pending.
  expect(client.queryLatestTrade).toHaveBeenCalledTimes(1);
  expect(engine.orderbook).toEqual({ askPrice: 12, bidPrice: 10 });
  engine.stopRefreshData();
  await vi.advanceTimersByTimeAsync(9000);
  expect(client.queryLatestDepth).toHaveBeenCalledTimes(3);
  expect(engine.totalBalance).toBeUndefined();
});

it("emits two keys' balances of the pair", async () => {
  const engine = new TradeMineEngine(clientWith(0), 'coinbig');
  const onBalances = vi.fn();
  // Subscribe before the keys are set: the stream doesn't replay, and the balances are fetched
  // just once.
  engine.totalBalancesObservable.subscribe(onBalances);
  engine.setTradePair(pair);
  engine.setApiDataProvider(clientWith(1), clientWith(2));
  await vi.advanceTimersByTimeAsync(0);
  const balance = {
    base: 'eth',
    baseBalance: 3,
    quote: 'usdt',
    quoteBalance: 0,
    quoteAvaliable: 0,
  };
  expect(onBalances).toHaveBeenCalledExactlyOnceWith({
    multiAccount: true,
    apiKey1Balance: { ...balance, baseAvaliable: 1 },
    apiKey2Balance: { ...balance, baseAvaliable: 2 },
  });
  engine.stopRefreshData();
});

it('clears the values of the previous pair, and has no price while nobody sells', async () => {
  const client = clientWith(1);
  const engine = new TradeMineEngine(client, 'coinbig');
  engine.setApiDataProvider(client);
  engine.setTradePair(pair);
  await vi.advanceTimersByTimeAsync(0);
  expect(engine.totalBalance).toBeDefined();

  client.queryLatestDepth = vi.fn(() => NEVER);
  // With an answering mock, `setTradePair` would fill the balances again before it returns, hiding
  // that they were cleared.
  client.queryBalances = vi.fn(() => NEVER);
  engine.setTradePair({ base: 'BTC', quote: 'USDT' });
  expect(engine.calculateTradePrice()).toBeUndefined();
  expect(engine.totalBalance).toBeUndefined();

  // Setting the pair again drops the pending requests, so the next tick asks the new mock.
  client.queryLatestDepth = vi.fn(() => of({ askPrice: 0, bidPrice: 10 }));
  engine.setTradePair(pair);
  await vi.advanceTimersByTimeAsync(0);
  expect(engine.calculateTradePrice()).toBeUndefined();
  expect(await firstValueFrom(engine.getOrderPrice())).toBe(0);
  engine.stopRefreshData();
});
