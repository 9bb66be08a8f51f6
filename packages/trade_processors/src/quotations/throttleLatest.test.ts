/*
 * Checks `throttleLatest` with fake timers: which pushes are merged, when they are emitted, and
 * which are dropped. Pushes go through `isQuotationFrame` first, as they do in the code that
 * receives them from the service.
 */
import { expect, it, vi } from 'vitest';
import { isQuotationFrame } from './quotationFrames';
import { throttleLatest } from './throttleLatest';

it('emits the newest ticker and order book of each pair once per interval, and all else at once', () => {
  vi.useFakeTimers();
  const received: unknown[] = [];
  const emitThrottled = throttleLatest(300, ({ channel, data }) => received.push(channel, ...data));
  const push = (channel: string, ...data: unknown[]) => {
    const frame = { channel, data };
    if (isQuotationFrame(frame)) emitThrottled(frame);
  };
  const tick = (b: string, p: number) => ({ e: 'okex', b, q: 'USDT', p });

  push('tickers.price', tick('BTC', 1), null, tick('ETH', 2));
  push('tickers.price', tick('BTC', 3));
  push('trades.history', 'a trade');
  expect(received.splice(0)).toEqual(['trades.history', 'a trade']);
  // Nothing was emitted before, so the first wait is 0 ms; the pushes after it have to wait for
  // the rest of the 300 ms.
  vi.advanceTimersByTime(1);
  expect(received.splice(0)).toEqual(['tickers.price', tick('BTC', 3), tick('ETH', 2)]);

  push('tickers.price', tick('BTC', 4));
  push('tickers.price', tick('BTC', 5));
  vi.advanceTimersByTime(250);
  expect(received).toEqual([]);
  vi.advanceTimersByTime(50);
  expect(received).toEqual(['tickers.price', tick('BTC', 5)]);
  vi.advanceTimersByTime(1000);
  received.length = 0;
  const book = (b: string, d: string[][]) => ({ e: 'okex', b, q: 'USDT', d });
  push('order.book', book('BTC', [['1', '1']]));
  // Only the first item of an order book frame is read, so the second never reaches the throttle.
  push('order.book', book('BTC', [['2', '1']]), 'dropped');
  push('order.book', book('ETH', []));
  vi.advanceTimersByTime(1);
  // Unlike tickers, which share one frame, each order book is emitted in a frame of its own.
  expect(received).toEqual([
    'order.book',
    book('BTC', [['2', '1']]),
    'order.book',
    book('ETH', []),
  ]);

  received.length = 0;
  push('tickers.price');
  vi.advanceTimersByTime(1000);
  expect(received).toEqual([]);
});

it('drops prices from before a sleep of the device, which would look new', () => {
  vi.useFakeTimers();
  const emit = vi.fn();
  const emitThrottled = throttleLatest(300, emit);
  const frame = { channel: 'tickers.price', data: [{ e: 'okex', b: 'BTC', q: 'USDT' }] };
  const push = () => isQuotationFrame(frame) && emitThrottled(frame);
  push();
  // Moves the clock but not the pending timer, as a sleep does. The timer then finds itself
  // 3,600,000 ms late, over the limit of 5000, and discards what was collected.
  vi.setSystemTime(Date.now() + 3_600_000);
  vi.advanceTimersByTime(300);
  expect(emit).not.toHaveBeenCalled();
  // The discarded batch must not block the throttle: a new push is scheduled and emitted as usual.
  push();
  vi.advanceTimersByTime(300);
  expect(emit).toHaveBeenCalledOnce();
});

it('keeps the prices of one pair on two exchanges apart', () => {
  vi.useFakeTimers();
  const received: unknown[] = [];
  const emitThrottled = throttleLatest(300, ({ data }) => received.push(...data));
  const pairOn = (e: string) => ({ e, b: 'BTC', q: 'USDT' });
  for (const channel of ['tickers.price', 'order.book']) {
    for (const exchange of ['okex', 'binance']) {
      const frame = { channel, data: [pairOn(exchange)] };
      if (isQuotationFrame(frame)) emitThrottled(frame);
    }
    vi.advanceTimersByTime(300);
    // The exchange is part of the key. With the pair alone, the second push would replace the
    // first, and only "binance" would be left.
    expect(received.splice(0)).toEqual([pairOn('okex'), pairOn('binance')]);
  }
});
