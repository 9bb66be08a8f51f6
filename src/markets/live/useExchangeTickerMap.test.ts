/*
 * Checks which prices reach the exchange's ticker map, by handing data straight to a ticker
 * channel. Each push updates the shared cache, but the hook's state changes only when a price was
 * missing or old, or when the page becomes active again.
 */
import {
  installHostServices,
  memoryStorage,
} from '@kestrelvane/trade_lib/src/__fixtures__/hostServices';
import { TickerWebsocket } from '@kestrelvane/trade_processors';
import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { useExchangeTickerMap } from './useExchangeTickerMap';

/**
 * Mock factories are moved above the imports, so they can only use values that are hoisted too.
 */
const sockets = vi.hoisted(() => ({ getTickerWebSocket: vi.fn() }));
vi.mock('../quotationSocket', () => ({ getQuotationWebSocket: () => sockets }));
const page = vi.hoisted(() => ({ isActive: true }));
vi.mock('../../navigation/usePageActive', () => ({ usePageActive: () => page.isActive }));

it('replaces old prices, and those from before the page was left, but follows no live ones', () => {
  vi.useFakeTimers();
  installHostServices({ instanceLocalStorage: () => memoryStorage() });
  const channel = new TickerWebsocket({}, () => {});
  sockets.getTickerWebSocket.mockReturnValue(channel);
  const push = (p: number) =>
    act(() =>
      channel.handleTickerData([
        { e: 'okex', n: 'BTC', b: 'BTC', q: 'USDT', p, u: p, c: 0, h: p, l: p, v: 1, w: 1 },
      ]),
    );
  const open = () => renderHook(() => useExchangeTickerMap('okex'));
  const priceOf = ({ result }: ReturnType<typeof open>) => result.current['okex-BTC/USDT']?.latest;

  const list = open();
  push(7);
  expect(priceOf(list)).toBe(7);
  // Long lists render again only when a live price replaces an old one.
  push(8);
  expect(priceOf(list)).toBe(7);
  // After a minute the cached 8 no longer counts as live, so 9 replaces it on the screen.
  vi.advanceTimersByTime(60_000);
  push(9);
  expect(priceOf(list)).toBe(9);

  page.isActive = false;
  list.rerender();
  page.isActive = true;
  const search = open();
  // Only the second screen is subscribed now; it puts 10 into the cache, where the list finds it
  // on its return.
  push(10);
  search.unmount();
  expect(priceOf(list)).toBe(9);
  list.rerender();
  expect(priceOf(list)).toBe(10);
});
