import {
  installHostServices,
  memoryStorage,
} from '@kestrelvane/trade_lib/src/__fixtures__/hostServices';
import { TickerWebsocket } from '@kestrelvane/trade_processors';
import { renderHook } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { AlertDirection, type PriceAlert } from './alertService';
import { useReachedAlerts } from './useReachedAlerts';

const sockets = vi.hoisted(() => ({ getTickerWebSocket: vi.fn() }));
vi.mock('../markets/quotationSocket', () => ({ getQuotationWebSocket: () => sockets }));
vi.mock('../navigation/usePageActive', () => ({ usePageActive: () => true }));

afterEach(() => vi.useRealTimers());

it('leaves the live price of the pair to other views while a reached alert stays in the list', () => {
  vi.useFakeTimers();
  installHostServices({ instanceLocalStorage: () => memoryStorage() });
  const channel = new TickerWebsocket({}, () => {});
  sockets.getTickerWebSocket.mockReturnValue(channel);
  channel.getTickerObservableByPair('okex', 'BTC', 'USDT').subscribe();
  const push = {
    e: 'okex',
    n: 'BTC',
    b: 'BTC',
    q: 'USDT',
    p: 7,
    u: 7,
    c: 0,
    h: 7,
    l: 7,
    v: 1,
    w: 1,
  };
  channel.handleTickerData([push]);

  const pair = { exchange: 'okex', base: 'BTC', quote: 'USDT' };
  const alert = { ...pair, id: 1, price: '6', direction: AlertDirection.up } as PriceAlert;
  const refresh = vi.fn();
  const { unmount } = renderHook(() => useReachedAlerts([alert], refresh));
  vi.advanceTimersByTime(60_000);
  expect(refresh.mock.calls.length).toBeGreaterThan(2);
  unmount();
  expect(channel.tickerPairPoolMgr.getSubscribePair()).toHaveLength(1);
});
