/*
 * Runs the hook against a fake socket whose answers the test sends by hand. Each request adds a
 * subject to a shared list, and the last one stands for the current request.
 */
import { act, renderHook } from '@testing-library/react';
import { Subject } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { CoinTickerSort } from './CoinTicker';
import { useCoinTickers } from './useCoinTickers';

/**
 * Hoisted, because the mock factories move above the imports and could not reach an ordinary
 * constant.
 */
const frames = vi.hoisted((): Subject<unknown>[] => []);

vi.mock('../../navigation/usePageActive', () => ({ usePageActive: () => true }));
vi.mock('@kestrelvane/trade_lib', async (importOriginal) => ({
  ...(await importOriginal<object>()),
  getWebSocketObservable: () => {
    frames.push(new Subject());
    return frames.at(-1);
  },
}));

it('keeps a coin’s markets when its name arrives or vanishes, and clears them for another coin', () => {
  const { result, rerender } = renderHook(
    ({ base, name }) => useCoinTickers(CoinTickerSort.volumeDesc, base, name),
    { initialProps: { base: 'BTC', name: undefined as string | undefined } },
  );
  const answer = (market: string) =>
    act(() => frames.at(-1)?.next({ code: 0, data: [{ market, base: 'BTC', quote: 'USDT' }] }));
  const shown = () => result.current?.map(({ market }) => market);

  expect(shown()).toBeUndefined();
  answer('binance');
  // The new name starts another request. Until that is answered, the old list must stay visible.
  rerender({ base: 'BTC', name: 'Bitcoin' });
  expect(shown()).toEqual(['binance']);
  answer('okex');
  expect(shown()).toEqual(['okex']);
  rerender({ base: 'BTC', name: undefined });
  expect(shown()).toEqual(['okex']);
  // Another symbol hides the list at once, before any answer.
  rerender({ base: 'ETH', name: undefined });
  expect(shown()).toBeUndefined();
});

it('requests the markets again when a connection has died without an answer', () => {
  vi.useFakeTimers();
  const { unmount } = renderHook(() => useCoinTickers(CoinTickerSort.volumeDesc, 'BTC'));
  // Counts from here, since the list still holds the requests of the test before.
  const requestCount = frames.length;
  vi.advanceTimersByTime(30_000);
  expect(frames.length).toBe(requestCount + 1);
  unmount();
});
