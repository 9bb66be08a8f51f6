import { installHostServices } from '@kestrelvane/trade_lib/src/__fixtures__/hostServices';
import axios from 'axios';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { FundingRatePublish$ } from './fundingRates';

let asked: number;
let isDown: boolean;

beforeEach(() => {
  vi.useFakeTimers();
  asked = 0;
  isDown = false;
  installHostServices();
  axios.defaults.adapter = async (config) => {
    asked += 1;
    if (isDown) throw new Error('down');
    const data = { code: 0, data: [{ base: 'BTC', average_1day: String(asked) }] };
    return { data, status: 200, statusText: 'OK', headers: {}, config };
  };
});
afterEach(() => vi.useRealTimers());

it('asks every 30 seconds for all listeners together, also when nothing was stored', async () => {
  const seen: unknown[] = [];
  const listen = () =>
    FundingRatePublish$.subscribe((rows) => seen.push(rows[0]?.average_1day ?? 'none'));
  const first = listen();
  await vi.advanceTimersByTimeAsync(1000);
  const second = listen();
  expect([asked, seen]).toEqual([1, ['none', '1', '1']]);
  await vi.advanceTimersByTimeAsync(30_000);
  expect(asked).toBe(2);
  first.unsubscribe();
  second.unsubscribe();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(asked).toBe(2);
  seen.length = 0;
  listen().unsubscribe();
  expect(seen).toEqual(['2']);
});

it('leaves a service that fails ever longer in peace, and the last rates on the screen', async () => {
  const seen: unknown[] = [];
  const listening = FundingRatePublish$.subscribe((rows) => seen.push(rows[0]?.base));
  await vi.advanceTimersByTimeAsync(1000);
  isDown = true;
  asked = 0;
  await vi.advanceTimersByTimeAsync(90_000);
  listening.unsubscribe();
  // After 30 seconds, and then 1, 2, 3 … seconds later each time.
  expect(asked).toBe(11);
  expect(seen.slice(-2)).toEqual(['BTC', 'BTC']);
});
