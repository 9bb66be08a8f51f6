/*
 * Tests `useManualOrder` without a screen, on fake APIs whose `queryManualOrders` is replaced. One
 * test covers the repeat after a failure, the other the query for a further page.
 */
import {
  createFakeAPI,
  type ExchangeOrder,
  type ManualOrderQuery,
  ManualOrderStatus,
} from '@kestrelvane/trade_lib';
import { act, renderHook } from '@testing-library/react';
import { of, throwError } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { OrderPairType, PAGESIZE } from '../../bots/types/tradeEnums';
import { useManualOrder } from './manualOrderData';

const pair = { base: 'BTC', baseDisplay: 'BTC', quote: 'USDT' };

test('repeats a failed request instead of showing no orders', () => {
  vi.useFakeTimers();
  // Used up in this order: the first request fails, the second brings one order.
  const answers = [throwError(() => 'down'), of([{ id: '1' } as ExchangeOrder])];
  const tradeApi = createFakeAPI('quilmo.v2');
  // Without `mustSucceed`, a failed request looks like an empty list of orders.
  tradeApi.queryManualOrders = ({ mustSucceed }) => (mustSucceed && answers.shift()) || of([]);
  const { result } = renderHook(() =>
    useManualOrder(true, OrderPairType.all, pair, tradeApi, ManualOrderStatus.finished),
  );
  // Lets the wait before the repeat pass in fake time; `act` applies the resulting updates before
  // the check.
  act(() => void vi.advanceTimersByTime(1000));
  expect(result.current.state.value.orders).toHaveLength(1);
});

test('loads the orders before the last one as the next page', () => {
  const queries: ManualOrderQuery[] = [];
  const tradeApi = createFakeAPI('quilmo.v2');
  tradeApi.queryManualOrders = (query) => {
    queries.push(query);
    // Fills a whole page with ids counted from 0, so the last one is `PAGESIZE - 1`.
    return of(
      Array.from({ length: PAGESIZE }, (_, index) => ({ id: `${index}` }) as ExchangeOrder),
    );
  };
  const { result } = renderHook(() =>
    useManualOrder(true, OrderPairType.all, pair, tradeApi, ManualOrderStatus.finished),
  );
  act(() => result.current.loadNextPage());
  // The first query names no starting point; the second starts from the last id received.
  expect(queries.map(({ fromId, direct }) => [fromId, direct])).toEqual([
    [undefined, undefined],
    [`${PAGESIZE - 1}`, 'prev'],
  ]);
});
