/*
 * Follows prices and order books through a real adapter that talks to services on this machine.
 * The services run for the whole suite, while their state, the BTC price and the adapter are set
 * up again before each test. A test subscribes with `follow`, provokes a price change, a lost
 * connection or a bad frame through `services.local`, and waits with `until` for the effect. Live
 * streams don't end by themselves, so such tests call `stop` when done.
 */
import { setTimeout as pause } from 'node:timers/promises';
import { firstValueFrom, type Observable, toArray } from 'rxjs';
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { WebSocket } from 'ws';
import { startLocalServices } from '../__fixtures__/localServices';
import { vaultKey } from '../__fixtures__/vaultKey';
import { BaseBotApiAdapter } from '../adapters/BaseBotApiAdapter';
import { TradeAPIImpl } from '../adapters/TradeAPIImpl';

let services: Awaited<ReturnType<typeof startLocalServices>>;
let api: TradeAPIImpl;

beforeAll(async () => {
  vi.stubGlobal('WebSocket', WebSocket);
  services = await startLocalServices();
});
beforeEach(async () => {
  await services.local('reset');
  await services.local('price', { base: 'BTC', price: 50_000 });
  await services.startAppOf('demo@kestrelvane.example');
  api = new TradeAPIImpl(new BaseBotApiAdapter(vaultKey('kucoin')), 'kucoin');
});
afterAll(() => {
  vi.unstubAllGlobals();
  return services.stop();
});

/** Collects the values and the errors of a stream. */
function follow<T>(stream: Observable<T>) {
  // These arrays keep filling after `follow` has returned, so a check that runs again sees the
  // newer values. Errors are collected too, which lets a test assert that there were none.
  const received: T[] = [];
  const failures: unknown[] = [];
  const subscription = stream.subscribe({
    next: (value) => received.push(value),
    error: (failure) => failures.push(failure),
  });
  return { received, failures, stop: () => subscription.unsubscribe() };
}

/**
 * Runs the check again until it no longer throws, so it may contain several expectations or move
 * the clock.
 */
const until = (check: () => void) => vi.waitFor(check, { interval: 5 });

it('follows the price of a pair, also after the connection was lost', async () => {
  // RxJS schedules its delays with `setInterval`, so faking only the interval functions lets the
  // test skip waits in the stream while `setTimeout` stays real.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  const { received, failures, stop } = follow(api.getTickerObservable('btc', 'usdt'));
  // At most one value comes from the ticker index, and none after a live one, so with two values
  // the last is live.
  await until(() => expect(received.length).toBeGreaterThan(1));
  expect(received.at(-1)).toMatchObject({ symbol: 'BTC/USDT', exchange: 'kucoin', latest: 50_000 });

  await services.local('sockets/cut', { path: '/ws/ticker' });
  // Changed after the cut, and the index is asked only once per subscription, so 40,000 can arrive
  // only through a new connection.
  await services.local('price', { base: 'BTC', price: 40_000 });
  await until(() => {
    vi.advanceTimersByTime(1000);
    expect(received.at(-1)?.latest).toBe(40_000);
  });
  expect(failures).toEqual([]);
  stop();
});

it('ignores a first price that arrives after a live one', async () => {
  await services.local('faults', { path: 'get_tickers_index', kind: 'delay', value: 200 });
  const { received, stop } = follow(api.getTickerObservable('btc', 'usdt'));
  await until(() => expect(received.length).toBeGreaterThan(0));
  // Waits past the delay of the index, so that a late first price would have shown up in
  // `received`.
  await pause(400);
  // All received prices must be live ones: only those name their exchange.
  expect(received.filter(({ exchange }) => !exchange)).toEqual([]);
  stop();
});

it('follows all prices of an exchange and ignores unreadable frames', async () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  const stream = api.getMarketWSTickerObservable('okex');
  if (!stream) throw new Error('no stream');
  const { received, failures, stop } = follow(stream);
  await until(() => expect(received.length).toBe(1));
  // None of these frames holds a list in `data`, so they must be skipped without ending the
  // stream. The reconnect below shows that it is still alive.
  for (const text of ['no JSON', '7', '{"code":0}']) {
    await services.local('sockets/send', { path: '/ws/ticker/market', text });
  }
  await services.local('sockets/cut', { path: '/ws/ticker/market' });
  await until(() => {
    vi.advanceTimersByTime(1000);
    expect(received.length).toBeGreaterThan(1);
  });
  expect(received.at(-1)?.find(({ symbol }) => symbol === 'BTC/USDT')?.latest).toBe(50_000);
  expect(failures).toEqual([]);
  stop();
});

it('updates the order book at most once a second, and fails for a pair without one', async () => {
  const { received, failures, stop } = follow(api.getDepthDataObservable('BTC', 'USDT'));
  await until(() => expect(received).toHaveLength(1));
  const [book] = received;
  expect(book).toMatchObject({ base: 'BTC', quote: 'USDT' });
  expect(book?.bids[0]?.price).toBeLessThan(50_000);
  expect(book?.asks[0]?.price).toBeGreaterThan(50_000);

  // This book follows the first one too soon to be emitted, and the empty list then fails the
  // stream. That is why `received` still holds one book at the end.
  await services.local('sockets/send', { path: '/stream', text: '{"data":[{"bids":[]}]}' });
  await services.local('sockets/send', { path: '/stream', text: '{"data":[]}' });
  await until(() => expect(failures).toEqual(['current exchange pair not supported']));
  expect(received).toHaveLength(1);
  stop();
});

it('gives no price for an unknown pair, and an empty list when the request fails', async () => {
  // The index is asked in upper case, but the ticker keeps the caller's spelling, hence
  // "btc/usdt".
  expect(await firstValueFrom(api.queryRestSymbolTicker('btc', 'usdt'))).toMatchObject({
    symbol: 'btc/usdt',
    latest: 50_000,
  });
  expect(await firstValueFrom(api.queryRestSymbolTicker('nothing', 'usdt'))).toBeNull();
  expect(await firstValueFrom(api.querySymbolTicker('btc', 'usdt'))).toBe(50_000);

  const pairs = [{ base: 'BTC', quote: 'USDT', market: 'okex' }];
  const rows = await firstValueFrom(api.queryTickerWithSymbolList(pairs));
  expect(rows).toMatchObject([{ market: 'okex', exchange: 'okex', latest: 50_000 }]);
  await services.local('faults', { path: 'get_tickers_index', kind: 'cut' });
  const nothing = api.queryTickerWithSymbolList(pairs).pipe(toArray());
  // `toArray` shows the whole stream: one empty list, then completion, and no error.
  expect(await firstValueFrom(nothing)).toEqual([[]]);
  // The fault still applies, so the list is empty and the price falls back to 0.
  expect(await firstValueFrom(api.querySymbolTicker('btc', 'usdt'))).toBe(0);
});
