import type { GridPairedOrder } from '@kestrelvane/trade_lib';
import { act, renderHook } from '@testing-library/react';
import { of } from 'rxjs';
import { expect, it } from 'vitest';
import { usePairedOrders } from './usePairedOrders';

it('reloads a list of one page after each trade, and a longer list only when the user refreshes it', () => {
  /**
   * The trades of the simulated bot, newest first. The simulated service returns two on each page.
   */
  const trades: string[] = [];
  const api = {
    queryGridPairedCloseOrderList: (_id: string, _type: string, token = '0') => {
      const end = Number(token) + 2;
      const pairedOrderList = trades.slice(Number(token), end).map((tag) => ({ tag }));
      return of({ pairedOrderList, nextPageToken: end < trades.length ? String(end) : null });
    },
  } as unknown as Parameters<typeof usePairedOrders>[0];
  const { result, rerender } = renderHook(() =>
    usePairedOrders(
      api,
      { orderId: '7', orderType: 'grid_v3' },
      { tradeCount: trades.length, onRefreshed: () => {} },
    ),
  );
  const listed = () => result.current.pairs?.map(({ tag }: GridPairedOrder) => tag).join('');
  const trade = (name: string) => {
    trades.unshift(name);
    rerender();
    return listed();
  };
  expect(listed()).toBe('');
  expect(['a', 'b', 'c', 'd'].map(trade)).toEqual(['a', 'ba', 'cb', 'cb']);
  act(result.current.refresh);
  expect(listed()).toBe('dc');
  act(result.current.loadMore);
  expect(listed()).toBe('dcba');
  expect(trade('e')).toBe('dcba');
});
