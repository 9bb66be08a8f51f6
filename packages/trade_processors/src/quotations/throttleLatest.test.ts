import { afterEach, expect, it, vi } from 'vitest';
import { isQuotationFrame } from './quotationFrames';
import { throttleLatest } from './throttleLatest';

afterEach(() => vi.useRealTimers());

it('hands on the newest ticker and book of each pair now and then, and all else at once', () => {
  vi.useFakeTimers();
  const seen: unknown[] = [];
  const take = throttleLatest(300, ({ channel, data }) => seen.push(channel, ...data));
  const push = (channel: string, ...data: unknown[]) => {
    const frame = { channel, data };
    if (isQuotationFrame(frame)) take(frame);
  };
  const tick = (b: string, p: number) => ({ e: 'okex', b, q: 'USDT', p });

  push('tickers.price', tick('BTC', 1), null, tick('ETH', 2));
  push('tickers.price', tick('BTC', 3));
  push('trades.history', 'a trade');
  expect(seen.splice(0)).toEqual(['trades.history', 'a trade']);
  vi.advanceTimersByTime(1);
  expect(seen.splice(0)).toEqual(['tickers.price', tick('BTC', 3), tick('ETH', 2)]);

  push('tickers.price', tick('BTC', 4));
  push('tickers.price', tick('BTC', 5));
  vi.advanceTimersByTime(250);
  expect(seen).toEqual([]);
  vi.advanceTimersByTime(50);
  expect(seen).toEqual(['tickers.price', tick('BTC', 5)]);
  vi.advanceTimersByTime(1000);
  seen.length = 0;
  const book = (b: string, d: string[][]) => ({ e: 'okex', b, q: 'USDT', d });
  push('order.book', book('BTC', [['1', '1']]));
  push('order.book', book('BTC', [['2', '1']]), 'dropped');
  push('order.book', book('ETH', []));
  vi.advanceTimersByTime(1);
  expect(seen).toEqual(['order.book', book('BTC', [['2', '1']]), 'order.book', book('ETH', [])]);

  seen.length = 0;
  push('tickers.price');
  vi.advanceTimersByTime(1000);
  expect(seen).toEqual([]);
});

it('keeps the prices of one pair on two exchanges apart', () => {
  vi.useFakeTimers();
  const received: unknown[] = [];
  const take = throttleLatest(300, ({ data }) => received.push(...data));
  const pairOn = (e: string) => ({ e, b: 'BTC', q: 'USDT' });
  for (const channel of ['tickers.price', 'order.book']) {
    for (const exchange of ['okex', 'binance']) {
      const frame = { channel, data: [pairOn(exchange)] };
      if (isQuotationFrame(frame)) take(frame);
    }
    vi.advanceTimersByTime(300);
    expect(received.splice(0)).toEqual([pairOn('okex'), pairOn('binance')]);
  }
});
