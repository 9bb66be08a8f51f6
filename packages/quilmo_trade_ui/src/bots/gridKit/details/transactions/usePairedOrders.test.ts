/*
 * Checks when `usePairedOrders` requests trades again and what it keeps. The simulated services
 * answer synchronously unless a test replaces the answer, so most steps can be checked directly
 * after `act` or `rerender`.
 */
import type { GridPairedOrder } from '@kestrelvane/trade_lib';
import { act, renderHook } from '@testing-library/react';
import { type Observable, of, Subject, throwError } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { usePairedOrders } from './usePairedOrders';

it('reloads a list of one page after each trade, and a longer list only when the user refreshes it', () => {
  /**
   * The trades of the simulated bot, newest first. The simulated service returns two on each page.
   */
  const trades: string[] = [];
  const api = {
    queryGridPairedCloseOrderList: (_id: string, _type: string, token = '0') => {
      // The token is the offset of the page. With three trades, the first page ends at 2 and names
      // "2" as the next token; with two trades, it is null.
      const end = Number(token) + 2;
      const pairedOrderList = trades.slice(Number(token), end).map((tag) => ({ tag }));
      return of({ pairedOrderList, nextPageToken: end < trades.length ? String(end) : null });
    },
  } as unknown as Parameters<typeof usePairedOrders>[0];
  const { result, rerender } = renderHook(() =>
    usePairedOrders(
      api,
      { orderId: '7', orderType: 'grid_v3' },
      { orderCount: trades.length, onRefreshed: () => {} },
    ),
  );
  const listed = () => result.current.pairs?.map(({ tag }: GridPairedOrder) => tag).join('');
  // Rendering again passes the new length as `orderCount`, which is what tells the hook about the
  // trade.
  const trade = (name: string) => {
    trades.unshift(name);
    rerender();
    return listed();
  };
  expect(listed()).toBe('');
  // "c" still reloads the list, because "ba" was complete. The answer "cb" has a further page, so
  // "d" no longer does.
  expect(['a', 'b', 'c', 'd'].map(trade)).toEqual(['a', 'ba', 'cb', 'cb']);
  act(result.current.refresh);
  expect(listed()).toBe('dc');
  act(result.current.loadMore);
  expect(listed()).toBe('dcba');
  expect(trade('e')).toBe('dcba');
});

/**
 * By default there is always another page: without a token comes "first", and with the token
 * "second" a page tagged "second".
 */
function renderTrades() {
  const respond = vi.fn<(token?: string) => Observable<unknown>>();
  respond.mockImplementation((token) =>
    of({ pairedOrderList: [{ tag: token ?? 'first' }], nextPageToken: token ? 'third' : 'second' }),
  );
  const onRefreshed = vi.fn();
  const api = {
    queryGridPairedCloseOrderList: (_id: string, _type: string, token?: string) => respond(token),
  } as unknown as Parameters<typeof usePairedOrders>[0];
  const view = renderHook(
    ({ orderCount }) =>
      usePairedOrders(api, { orderId: '7', orderType: 'grid_v3' }, { orderCount, onRefreshed }),
    { initialProps: { orderCount: 1 } },
  );
  return { ...view, respond, onRefreshed };
}

it('keeps all pages after a failed refresh, and sends nothing more', async () => {
  vi.useFakeTimers();
  const { result, respond, onRefreshed } = renderTrades();
  act(result.current.loadMore);
  respond.mockImplementation(() => throwError(() => new Error('offline')));
  act(result.current.refresh);
  // A minute of simulated time leaves room for repeated attempts; the failure must be reported
  // just once.
  await act(() => vi.advanceTimersByTimeAsync(60_000));
  expect(onRefreshed.mock.calls).toEqual([[false]]);
  expect(result.current.pairs?.map(({ tag }: GridPairedOrder) => tag)).toEqual(['first', 'second']);
  respond.mockClear();
  await act(() => vi.advanceTimersByTimeAsync(60_000));
  expect(respond).not.toHaveBeenCalled();
});

it('finishes a refresh although the bot trades meanwhile', () => {
  const { result, rerender, respond, onRefreshed } = renderTrades();
  // Leaves a single, complete page, the state in which a new trade would reload the list.
  respond.mockImplementation(() => of({ pairedOrderList: [{ tag: 'only' }] }));
  act(result.current.refresh);
  // Holds back the answer, so that the trade happens while the refresh is still waiting.
  const response = new Subject();
  respond.mockImplementation(() => response);
  onRefreshed.mockClear();
  act(result.current.refresh);
  rerender({ orderCount: 2 });
  act(() => response.next({ pairedOrderList: [{ tag: 'new' }] }));
  expect(onRefreshed.mock.calls).toEqual([[true]]);
});
