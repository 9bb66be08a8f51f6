/*
 * Follows pushes through `newestTickers` with fake timers: tickers are merged per pair and held
 * back, while a trade passes at once.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { newestTickers } from './newestTickers';
import { isQuotationFrame } from './quotationFrames';

afterEach(() => vi.useRealTimers());

it('hands on the newest ticker of each pair now and then, and all else at once', () => {
  vi.useFakeTimers();
  const seen: unknown[] = [];
  const take = newestTickers(300, ({ channel, data }) => seen.push(channel, ...data));
  const push = (channel: string, ...data: unknown[]) => {
    const frame = { channel, data };
    if (isQuotationFrame(frame)) take(frame);
  };
  const tick = (b: string, p: number) => ({ e: 'okex', b, q: 'USDT', p });

  // The null is skipped, and the later BTC ticker replaces the first but keeps its place before
  // ETH.
  push('tickers.price', tick('BTC', 1), null, tick('ETH', 2));
  push('tickers.price', tick('BTC', 3));
  push('trades.history', 'a trade');
  expect(seen.splice(0)).toEqual(['trades.history', 'a trade']);
  // Nothing was handed on before, so the first wait is 0 ms.
  vi.advanceTimersByTime(1);
  expect(seen.splice(0)).toEqual(['tickers.price', tick('BTC', 3), tick('ETH', 2)]);

  push('tickers.price', tick('BTC', 4));
  push('tickers.price', tick('BTC', 5));
  vi.advanceTimersByTime(250);
  expect(seen).toEqual([]);
  vi.advanceTimersByTime(50);
  expect(seen).toEqual(['tickers.price', tick('BTC', 5)]);
  vi.advanceTimersByTime(1000);
  // A push without tickers starts no timer, so no empty frame follows.
  push('tickers.price');
  vi.advanceTimersByTime(1000);
  expect(seen).toHaveLength(2);
});
