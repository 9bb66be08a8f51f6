import { firstValueFrom, NEVER, of, throwError } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { CoinBig } from '../exchangeClients/older/CoinBig';
import { TradeMineEngine } from './TradeMineEngine';

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

const pair = { base: 'ETH', quote: 'USDT' };

function watched(available: number) {
  const client = new CoinBig();
  client.queryLatestDepth = vi.fn(() => of({ askPrice: 12, bidPrice: 10 }));
  client.queryLatestTrade = vi.fn(() => of({ isBuy: true, price: 11 }));
  const row = { currency: 'eth', amount: 3, available, frozen: 0 };
  client.queryBalances = vi.fn(() => of([row]));
  return client;
}

it('watches a pair without a key, whatever single answers do', async () => {
  const client = watched(0);
  const engine = new TradeMineEngine(client, 'coinbig');
  expect(engine.calculateTradePrice()).toBeUndefined();
  engine.setTradePair(pair);
  await vi.advanceTimersByTimeAsync(0);
  expect(engine.calculateTradePrice()).toBe(11);
  expect(engine.latestTrade).toEqual({ isBuy: true, price: 11 });

  client.queryLatestDepth = vi.fn(() => throwError(() => 'down'));
  client.queryLatestTrade = vi.fn(() => NEVER);
  await vi.advanceTimersByTimeAsync(9000);
  expect(client.queryLatestDepth).toHaveBeenCalledTimes(3);
  // One question at a time, however slow its answer.
  expect(client.queryLatestTrade).toHaveBeenCalledTimes(1);
  expect(engine.orderbook).toEqual({ askPrice: 12, bidPrice: 10 });
  engine.stopRefreshData();
  await vi.advanceTimersByTimeAsync(9000);
  expect(client.queryLatestDepth).toHaveBeenCalledTimes(3);
  expect(engine.totalBalance).toBeUndefined();
});

it('tells what two keys hold of the pair', async () => {
  const engine = new TradeMineEngine(watched(0), 'coinbig');
  const told = vi.fn();
  engine.totalBalancesObservable.subscribe(told);
  engine.setTradePair(pair);
  engine.setApiDataProvider(watched(1), watched(2));
  await vi.advanceTimersByTimeAsync(0);
  const held = { base: 'eth', baseBalance: 3, quote: 'usdt', quoteBalance: 0, quoteAvaliable: 0 };
  expect(told).toHaveBeenCalledExactlyOnceWith({
    multiAccount: true,
    apiKey1Balance: { ...held, baseAvaliable: 1 },
    apiKey2Balance: { ...held, baseAvaliable: 2 },
  });
  engine.stopRefreshData();
});

it('tells nothing of the former pair, and no price while nobody sells', async () => {
  const client = watched(1);
  const engine = new TradeMineEngine(client, 'coinbig');
  engine.setApiDataProvider(client);
  engine.setTradePair(pair);
  await vi.advanceTimersByTimeAsync(0);
  expect(engine.totalBalance).toBeDefined();

  client.queryLatestDepth = vi.fn(() => NEVER);
  client.queryBalances = vi.fn(() => NEVER);
  engine.setTradePair({ base: 'BTC', quote: 'USDT' });
  expect(engine.calculateTradePrice()).toBeUndefined();
  expect(engine.totalBalance).toBeUndefined();

  client.queryLatestDepth = vi.fn(() => of({ askPrice: 0, bidPrice: 10 }));
  engine.setTradePair(pair);
  await vi.advanceTimersByTimeAsync(0);
  expect(engine.calculateTradePrice()).toBeUndefined();
  expect(await firstValueFrom(engine.getOrderPrice())).toBe(0);
  engine.stopRefreshData();
});
