/*
 * Checks how the funding rate streams poll, share, store and retry, without a network: an axios
 * adapter answers each request, and fake timers move the polls. The rate in a valid answer is the
 * number of the request, so a received value tells which request it came from. The streams live at
 * module level and keep their last rates from one test to the next, while the counters and
 * switches are reset before each test.
 */
import { installHostServices } from '@kestrelvane/trade_lib/src/__fixtures__/hostServices';
import axios from 'axios';
import { beforeEach, expect, it, vi } from 'vitest';
import { CMFundingRatePublish$, FundingRatePublish$ } from './fundingRates';

let requestCount: number;
let isDown: boolean;
/** The data of the next responses, in place of valid rates. */
let invalidData: unknown[];

beforeEach(() => {
  vi.useFakeTimers();
  requestCount = 0;
  isDown = false;
  invalidData = [];
  installHostServices();
  // Reads `isDown` and `invalidData` on each request, so a test can change the answers while a
  // stream is running.
  axios.defaults.adapter = async (config) => {
    requestCount += 1;
    if (isDown) throw new Error('down');
    const rate = { symbol: 'BTC/USDT', base: 'BTC', average_1day: String(requestCount) };
    const data = { code: 0, data: invalidData.length > 0 ? invalidData.shift() : [rate] };
    return { data, status: 200, statusText: 'OK', headers: {}, config };
  };
});

it('sends one request every 30 seconds for all subscribers, also when nothing was stored', async () => {
  const received: unknown[] = [];
  // "none" stands for the empty list with which the stream starts.
  const subscribe = () =>
    FundingRatePublish$.subscribe((rows) => received.push(rows[0]?.average_1day ?? 'none'));
  const first = subscribe();
  await vi.advanceTimersByTimeAsync(1000);
  const second = subscribe();
  // The first subscriber gets the empty list and then rate 1; the second gets rate 1 at once,
  // without a request of its own.
  expect([requestCount, received]).toEqual([1, ['none', '1', '1']]);
  await vi.advanceTimersByTimeAsync(30_000);
  expect(requestCount).toBe(2);
  first.unsubscribe();
  second.unsubscribe();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(requestCount).toBe(2);
  received.length = 0;
  // Unsubscribes before the poll timer can fire, so the "2" can only be the value kept from the
  // last poll.
  subscribe().unsubscribe();
  expect(received).toEqual(['2']);
});

it('shows no stored rates of USDT-margined swaps as those of coin-margined ones', async () => {
  const subscription = FundingRatePublish$.subscribe();
  await vi.advanceTimersByTimeAsync(1000);
  isDown = true;
  const received: unknown[] = [];
  // Subscribes while requests fail, so any row received here would have to come from the storage.
  subscription.add(CMFundingRatePublish$.subscribe((rows) => received.push(...rows)));
  await vi.advanceTimersByTimeAsync(1000);
  subscription.unsubscribe();
  expect(received).toEqual([]);
});

it('waits longer after each failed request, and keeps the last rates', async () => {
  const received: unknown[] = [];
  const subscription = FundingRatePublish$.subscribe((rows) => received.push(rows[0]?.base));
  await vi.advanceTimersByTimeAsync(1000);
  isDown = true;
  requestCount = 0;
  // Runs from second 1 to second 91. The poll at 30 fails, and the retries follow at 31, 33, 36,
  // 40, 45, 51, 58, 66, 75 and 85; the next would be at 96. The polls at 60 and 90 start nothing,
  // because `exhaustMap` ignores them while the retries go on.
  await vi.advanceTimersByTimeAsync(90_000);
  subscription.unsubscribe();
  // The first request fails after 30 seconds. It is repeated after 1 second, then after 2, 3 and so
  // on.
  expect(requestCount).toBe(11);
  expect(received.slice(-2)).toEqual(['BTC', 'BTC']);
});

it('keeps the last rates when a response is invalid, and goes on', async () => {
  const subscription = FundingRatePublish$.subscribe();
  await vi.advanceTimersByTimeAsync(1000);
  // Used up by requests 2, 3 and 4, at 30, 60 and 90 seconds. Neither the values that are no list
  // nor the list without a valid rate leave any rows, so the next new value is 5, from the poll at
  // 120 seconds.
  invalidData = [null, { error: 'busy' }, [null, 7]];
  const received: unknown[] = [];
  subscription.add(FundingRatePublish$.subscribe((rows) => received.push(rows[0]?.average_1day)));
  await vi.advanceTimersByTimeAsync(120_000);
  subscription.unsubscribe();
  expect([...new Set(received)]).toEqual(['1', '5']);
});
