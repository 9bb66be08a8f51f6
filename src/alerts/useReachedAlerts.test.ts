/*
 * Feeds prices into a real ticker channel and watches when the hook asks for a refresh. The page's
 * activity and the socket lookup are mocked, and a fake clock steps over the hook's sending delay
 * and its pauses. The tests cover the match by pair and direction, the cost of a thousand alerts
 * and the release of pairs.
 */
import {
  installHostServices,
  memoryStorage,
} from '@kestrelvane/trade_lib/src/__fixtures__/hostServices';
import { TickerWebsocket } from '@kestrelvane/trade_processors';
import { renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { AlertDirection, type PriceAlert } from './alertService';
import { useReachedAlerts } from './useReachedAlerts';

/**
 * Vitest moves `vi.mock` above the imports, so an object that its factory uses is created with
 * `vi.hoisted`.
 */
const sockets = vi.hoisted(() => ({ getTickerWebSocket: vi.fn() }));
vi.mock('../markets/quotationSocket', () => ({ getQuotationWebSocket: () => sockets }));
vi.mock('../navigation/usePageActive', () => ({ usePageActive: () => true }));

beforeEach(() => {
  vi.useFakeTimers();
  installHostServices({ instanceLocalStorage: () => memoryStorage() });
});

function openPrices() {
  const channel = new TickerWebsocket({}, () => {});
  sockets.getTickerWebSocket.mockReturnValue(channel);
  const push = (e: string, b: string, p: number) =>
    channel.handleTickerData([{ e, n: b, b, q: 'USDT', p, u: p, c: 0, h: p, l: p, v: 1, w: 1 }]);
  return { channel, push };
}

const alertOf = (exchange: string, base: string, price: string, direction = AlertDirection.up) =>
  ({ id: 1, exchange, base, quote: 'USDT', price, direction }) as PriceAlert;

it('refreshes the list only when the price of an alert’s own pair has reached it', () => {
  const { push } = openPrices();
  const refresh = vi.fn();
  // The lowest upward target of BTC at okex, 100, stands between 300 and 200, so looking at only
  // the first or last alert of a pair would miss it.
  const alerts = [
    alertOf('okex', 'BTC', '300'),
    alertOf('okex', 'BTC', '100'),
    alertOf('okex', 'BTC', '200'),
    alertOf('kucoin', 'BTC', '50', AlertDirection.down),
    alertOf('okex', 'ETH', '5', AlertDirection.down),
  ];
  const { unmount } = renderHook(() => useReachedAlerts(alerts, refresh));
  // Each price misses its own pair's alerts but would reach another's: 40 is under okex's 100 yet
  // also under kucoin's downward 50.
  push('okex', 'BTC', 40);
  push('kucoin', 'BTC', 110);
  push('okex', 'ETH', 200);
  vi.advanceTimersByTime(10_000);
  expect(refresh).not.toHaveBeenCalled();
  // A price equal to the target counts as reached.
  push('okex', 'BTC', 100);
  vi.advanceTimersByTime(10_000);
  expect(refresh).toHaveBeenCalled();
  unmount();
});

it('reads each of a thousand alerts at most once for a new price', () => {
  const { push } = openPrices();
  let reads = 0;
  const alerts = Array.from({ length: 1000 }, (_, index) => ({
    ...alertOf('okex', `COIN${index % 50}`, '100'),
    // Comparing each alert with each of the 50 tickers could read this up to 50,000 times; the
    // test allows 1,000.
    get exchange() {
      reads += 1;
      return 'okex';
    },
  }));
  for (let coin = 0; coin < 50; coin += 1) push('okex', `COIN${coin}`, 40);
  const { unmount } = renderHook(() => useReachedAlerts(alerts, vi.fn()));
  // Drops the reads made while mounting, when the hook collects the pairs.
  reads = 0;
  push('okex', 'COIN7', 50);
  expect(reads).toBeLessThanOrEqual(alerts.length);
  unmount();
});

it('leaves the live price of the pair to other views while a reached alert stays in the list', () => {
  const { channel, push } = openPrices();
  channel.getTickerObservableByPair('okex', 'BTC', 'USDT').subscribe();
  push('okex', 'BTC', 7);
  const refresh = vi.fn();
  const alerts = [alertOf('okex', 'BTC', '6')];
  const { unmount } = renderHook(() => useReachedAlerts(alerts, refresh));
  // The pauses double from 2 seconds and each is followed by the sending delay of 2 seconds, so
  // with the price at hand the refreshes come at about 2, 6, 12, 22 and 40 seconds.
  vi.advanceTimersByTime(60_000);
  expect(refresh.mock.calls.length).toBeGreaterThan(2);
  unmount();
  // The pair that remains belongs to the subscription made at the start of the test.
  expect(channel.tickerPairPoolMgr.getSubscribePair()).toHaveLength(1);
});
