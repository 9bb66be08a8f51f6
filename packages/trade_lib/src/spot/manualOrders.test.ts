/*
 * Checks how manual orders are polled, paged and converted, on an adapter whose two order requests
 * are replaced by prepared streams. Fake timers drive the polling, so a polled list emits nothing
 * until the test advances the clock. Polling never completes by itself: each test either
 * unsubscribes or takes just the first value.
 */
import { delay, firstValueFrom, type Observable, of, throwError } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { installHostServices } from '../__fixtures__/hostServices';
import { recordRequests } from '../__fixtures__/recordRequests';
import { vaultKey } from '../__fixtures__/vaultKey';
import { createExchangeApiAdapterWithKey } from '../adapters/createTradeAPI';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import type { SpotOrderRecord } from '../orders/wire/spotOrderRecord';

const filled: SpotOrderRecord = {
  id: '1',
  symbol: 'BTC/USDT',
  type: 'limit',
  side: 'buy',
  status: 'closed',
  timestamp: 1,
  price: 10,
  amount: 1,
  filled: 1,
  cost: 10,
};

beforeEach(() => {
  vi.useFakeTimers();
  installHostServices();
});

/**
 * The polling functions call these two methods on the adapter at each tick, so `answers` runs once
 * per request and can count attempts or change its answer.
 */
function slowAdapter(answers: () => Observable<SpotOrderRecord[]>) {
  const adapter = createExchangeApiAdapterWithKey(vaultKey('kucoin'), false);
  return Object.assign(adapter, {
    queryCustomOpenOrdersRestApi: answers,
    queryCustomClosedOrdersRestApi: answers,
  });
}

it('drops slow responses when it polls a list, and waits for them when it polls a page', () => {
  const adapter = slowAdapter(() => of([filled]).pipe(delay(9000)));
  const received: string[] = [];
  const lists = [
    adapter.queryCustomOrders('BTC', 'USDT', true).subscribe(() => received.push('list')),
    adapter.queryCustomOrderPage({}, true, true).subscribe(() => received.push('page')),
  ];
  // The list asks every 5 s, so each 9 s answer is cancelled by the next request. The page asks at
  // 0 s, skips its tick at 8 s, gets its answer at 9 s, asks again at 16 s and gets that answer at
  // 25 s: two pages within 30 s.
  vi.advanceTimersByTime(30_000);
  expect(received).toEqual(['page', 'page']);
  for (const list of lists) list.unsubscribe();
});

it('polls again five seconds after a failure', () => {
  let attempts = 0;
  const adapter = slowAdapter(() => {
    attempts += 1;
    return attempts === 1 ? throwError(() => 'down') : of([filled]);
  });
  const received: ExchangeOrder[][] = [];
  const list = adapter.queryCustomOrders('BTC', 'USDT', true).subscribe((at) => received.push(at));
  // The first request fails at once and the retry waits 5000 ms. Stopping at 4990 and then at 5010
  // brackets that moment, well before the following poll.
  vi.advanceTimersByTime(4990);
  expect(received).toEqual([]);
  vi.advanceTimersByTime(20);
  expect(received).toHaveLength(1);
  list.unsubscribe();
});

it('lists closed orders of a pair that has no price', async () => {
  recordRequests(() => ({ code: 0, data: [] }));
  const orders = slowAdapter(() => of([filled])).queryCustomOrders('BTC', 'USDT', false);
  const first = firstValueFrom(orders);
  // The asynchronous variant also lets pending promises settle, which the price request needs
  // after the first tick.
  await vi.advanceTimersByTimeAsync(0);
  expect((await first)[0]?.exchangeCustomOrder).not.toHaveProperty('priceChange');
});

it('tells which order of a page is the oldest, even when its type is left out', async () => {
  // This record is the oldest but has a type that the conversion leaves out, so the page must take
  // its oldest id from the raw records and not from `orders`.
  const stopLimit = { ...filled, id: '0', type: 'stop-limit', timestamp: 0 } as object;
  const records = [stopLimit as SpotOrderRecord, filled, { ...filled, id: '2', timestamp: 2 }];
  const page = await firstValueFrom(slowAdapter(() => of(records)).queryClosedOrderPage({}));
  expect(page.orders.map(({ id }) => id)).toEqual(['1', '2']);
  expect(page).toMatchObject({ oldestId: '0', oldestTimestamp: 0 });
});

it('names a coin as its exchange does, even before the pairs are loaded', async () => {
  const holo = { ...filled, symbol: 'HOT/USDT' };
  const [order] = await firstValueFrom(
    slowAdapter(() => of([holo])).queryCustomOrderPage({}, true, false),
  );
  expect(order?.baseDisplay).toBe('HOT');
});
