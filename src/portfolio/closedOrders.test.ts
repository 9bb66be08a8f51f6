/*
 * Runs the reader against a fake exchange and checks both the orders that come back and how many
 * requests they took. Most tests go through one helper, which cuts a list into pages after the
 * order id of each request; the tests with 60 pairs bring a query of their own. Where requests are
 * repeated, the order of steps matters: the fake clock is set first, reading starts, the clock is
 * advanced past the pauses, and only then is the result awaited.
 */
import type { ExchangeOrder, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { markRefusal } from '@kestrelvane/trade_lib/src/errors/refusal';
import { of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { ClosedOrderReader } from './closedOrders';

/** Orders that were placed one second apart, the latest first. Their ids are these seconds. */
const ordersUntil = (latest: number) =>
  Array.from({ length: latest }, (_, index) => {
    const seconds = latest - index;
    return { id: `${seconds}`, timestamp: seconds * 1000 } as ExchangeOrder;
  });

/**
 * An id that isn't in the list, such as the undefined of a first request, gives -1 + 1 = 0: the
 * list is sent from its start. Order 1501 of 2500 is at index 999, so the page after it begins at
 * 1000.
 */
const indexAfter = (orders: readonly ExchangeOrder[], orderId?: string) =>
  orders.findIndex(({ id }) => id === orderId) + 1;

/** Reads the orders since `start` from an exchange that answers with `sendOrders`. */
function readOrders(start: number, sendOrders: (orderId?: string) => readonly ExchangeOrder[]) {
  const query = vi.fn(({ orderId, limit }: { orderId?: string; limit: number }) => {
    const orders = sendOrders(orderId).slice(0, limit);
    // An empty page has no oldest order. Both fields are then undefined, which tells the reader
    // that the list has ended.
    const oldest = orders.at(-1);
    return of({ orders, oldestId: oldest?.id, oldestTimestamp: oldest?.timestamp });
  });
  const api = { queryClosedOrderPage: query } as unknown as TradeAPIImpl;
  return { query, orders: new ClosedOrderReader(api, [pair]).readSince(start) };
}

const pair = { base: 'BTC', quote: 'USDT' };
const many = ordersUntil(2500);

/**
 * With equal timestamps, only the changing oldest id shows the reader that it still makes
 * progress.
 */
const placedAtOnce = many.map((order) => ({ ...order, timestamp: 1000 }));

// 2500 orders fill pages of 1000, 1000 and 500, and a fourth, empty page ends the list. With a
// start of 1200, the second page reaches back to second 501, so no third is needed. Pages of 10
// end at the limit of 200 pages, after 2000 orders.
it.each([
  ['a list of several pages', { list: many }, { requests: 4, count: 2500 }],
  ['only the pages since the start', { list: many, start: 1200 }, { requests: 2, count: 2000 }],
  ['pages that are shorter than requested', { pageSize: 100 }, { requests: 26, count: 2500 }],
  [
    'short pages of orders that a bot has placed at once',
    { list: placedAtOnce, pageSize: 100 },
    { requests: 26, count: 2500 },
  ],
  [
    'pages that begin with the last order of the previous one',
    { overlap: 1 },
    { requests: 4, count: 2500 },
  ],
  ['only the latest of very many pages', { pageSize: 10 }, { requests: 200, count: 2000 }],
])('reads %s', async (_, exchange, { requests, count }) => {
  const { list, start, pageSize, overlap } = {
    ...{ list: many, start: 0, pageSize: 1000, overlap: 0 },
    ...exchange,
  };
  const { query, orders } = readOrders(start, (orderId) => {
    // With an overlap, a first request would get -1, which slice counts from the end of the list;
    // hence the maximum. The last page then holds only the final order again, and its unchanged id
    // ends the reading.
    const first = Math.max(0, indexAfter(list, orderId) - overlap);
    return list.slice(first, first + pageSize);
  });
  expect(await orders).toEqual(list.slice(0, count));
  expect(query).toHaveBeenCalledTimes(requests);
});

it('stops when an exchange sends the same page again', async () => {
  const { query, orders } = readOrders(0, () => many);
  expect(await orders).toHaveLength(1000);
  expect(query).toHaveBeenCalledTimes(2);
});

it('neither misses nor repeats an order when others are filled between two pages', async () => {
  let list = many;
  const { orders } = readOrders(0, (orderId) => {
    const page = list.slice(indexAfter(list, orderId));
    // Seven newer orders push the older ones back by seven places. A page chosen by its position
    // would now repeat seven orders; one chosen by the last id goes on correctly.
    list = ordersUntil(list.length + 7);
    return page;
  });
  expect(await orders).toEqual(many);
});

const refusal = markRefusal({ code: -1 });

// The second column is the order id whose request fails: undefined means the first page, 1501 the
// second.
it.each([
  ['returns no orders if the exchange always refuses them', undefined, refusal, []],
  ['returns the latest orders if older ones are refused', '1501', refusal, many.slice(0, 1000)],
  ['fails if a later page is lost', '1501', 'offline', 'offline'],
])('%s', async (_, failingPage, failure, expected) => {
  vi.useFakeTimers();
  const { orders } = readOrders(0, (orderId) => {
    if (orderId === failingPage) throw failure;
    return many;
  });
  // Catches the failure at once, because it occurs while the clock is advanced, before anything
  // awaits the promise.
  const result = orders.catch((error: unknown) => error);
  await vi.advanceTimersByTimeAsync(30_000);
  expect(await result).toEqual(expected);
});

it('reads on after an exchange has refused too many requests for a while', async () => {
  vi.useFakeTimers();
  const readableAt = Date.now() + 20_000;
  const { orders } = readOrders(0, (orderId) => {
    // Spares the first page, so the refusal meets the seven retries for older orders and not the
    // two for the latest ones.
    if (orderId && Date.now() < readableAt) throw refusal;
    return many.slice(indexAfter(many, orderId));
  });
  await vi.advanceTimersByTimeAsync(30_000);
  expect(await orders).toEqual(many);
});

it('asks no further pair for older orders once they are refused, and has the latest before', async () => {
  vi.useFakeTimers();
  const pairs = Array.from({ length: 60 }, (_, index) => ({ base: `C${index}`, quote: 'USDT' }));
  const query = vi.fn(({ base, orderId }: { base: string; orderId?: string }) => {
    if (orderId) throw refusal;
    return of({ orders: [{ id: base }], oldestId: base, oldestTimestamp: 5000 });
  });
  const api = { queryClosedOrderPage: query } as unknown as TradeAPIImpl;
  const reader = new ClosedOrderReader(api, pairs);
  expect(await reader.readLatest()).toHaveLength(60);
  const orders = reader.readSince(0);
  await vi.advanceTimersByTimeAsync(30_000);
  expect(await orders).toHaveLength(60);
  // 60 first pages, then one request for older orders of the first pair and its seven retries.
  expect(query).toHaveBeenCalledTimes(68);
});

it('repeats one request at a time while the service is down, no matter how many pairs wait', async () => {
  vi.useFakeTimers();
  const pairs = Array.from({ length: 60 }, (_, index) => ({ base: `C${index}`, quote: 'USDT' }));
  let isDown = true;
  const query = vi.fn(() => {
    if (isDown) throw 'HTTP 500';
    return of({ orders: [] });
  });
  const api = { queryClosedOrderPage: query } as unknown as TradeAPIImpl;
  const failing = new ClosedOrderReader(api, pairs).readLatest().catch((error: unknown) => error);
  await vi.advanceTimersByTimeAsync(10_000);
  expect(await failing).toBe('HTTP 500');
  // One request and its two retries: the other 59 pairs wait behind the first and are never asked
  // for.
  expect(query).toHaveBeenCalledTimes(3);

  query.mockClear();
  // The first request fails before the service is back on the next line. Its retry and the other
  // 59 pairs make 1 + 60 = 61 requests.
  const orders = new ClosedOrderReader(api, pairs).readLatest();
  isDown = false;
  await vi.advanceTimersByTimeAsync(10_000);
  expect(await orders).toEqual([]);
  expect(query).toHaveBeenCalledTimes(61);
});
