import {
  installHostServices,
  memoryStorage,
} from '@kestrelvane/trade_lib/src/__fixtures__/hostServices';
import { TickerWebsocket } from '@kestrelvane/trade_processors';
import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { arePricesOld } from '../quotationSocket';
import { useExchangeTickerMap } from './useExchangeTickerMap';

const sockets = vi.hoisted(() => ({ getTickerWebSocket: vi.fn() }));
vi.mock('../quotationSocket', async (original) => ({
  ...(await original<object>()),
  getQuotationWebSocket: () => sockets,
}));
vi.mock('../../navigation/usePageActive', () => ({ usePageActive: () => true }));

it('replaces the prices of an earlier visit, or from before a lost connection, by the first live ones', () => {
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

  const firstVisit = open();
  push(7);
  firstVisit.unmount();
  const secondVisit = open();
  expect(priceOf(secondVisit)).toBe(7);
  push(8);
  expect(priceOf(secondVisit)).toBe(8);
  // Long lists render again only for a pair's first live price.
  push(9);
  expect(priceOf(secondVisit)).toBe(8);
  // The mark of old prices is about to vanish, so the list must not keep them.
  arePricesOld.next(true);
  push(10);
  expect(priceOf(secondVisit)).toBe(10);
});
