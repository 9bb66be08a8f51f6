/*
 * Checks the side, amount and average price that `useQueryExchangeClosedOrderList` returns for a
 * stopped bot, when the sales appear late and when requests fail at first.
 */
import { ExchangeOrderStatus, ExchangeOrderType, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { act, renderHook } from '@testing-library/react';
import { defer, of, throwError } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { useQueryExchangeClosedOrderList } from './useQueryExchangeClosedOrderList';

it('shows what a bot sold at its end, also when it stops while its page is open', () => {
  const { submitted, canceling, canceled } = ExchangeOrderStatus;
  const sales: object[] = [];
  const api = {
    queryBotExchangeCloseOrderList: () =>
      of(sales.map((exchangeCustomOrder) => ({ exchangeCustomOrder }))),
  } as unknown as TradeAPIImpl;
  const { result, rerender } = renderHook(
    (state) =>
      useQueryExchangeClosedOrderList(
        { id: '7', orderType: ExchangeOrderType.gridV3, state },
        undefined,
        api,
      ),
    { initialProps: submitted as ExchangeOrderStatus },
  );
  rerender(canceling);
  expect(result.current).toEqual(['sell']);
  // The amounts add up to 4 and the values to 84, so the average price is 21. It is weighted by
  // amount; the plain mean of the two prices would be about 20.67.
  sales.push(
    { side: 'sell', filled_amount: 1, filled_value: 20 },
    { side: 'sell', filled_amount: 3, filled_value: 64 },
  );
  // Both states count as not running, so only the changed `refreshKey` repeats the request.
  rerender(canceled);
  expect(result.current).toEqual(['sell', '4', '21']);
});

it('shows what a bot sold at its end although the connection was lost for a minute', () => {
  vi.useFakeTimers();
  const connectedAt = Date.now() + 60_000;
  const sale = { exchangeCustomOrder: { side: 'sell', filled_amount: 1, filled_value: 20 } };
  // `defer` checks the clock at each subscription, so a repeated attempt can succeed where the
  // first one failed.
  const api = {
    queryBotExchangeCloseOrderList: () =>
      defer(() => (Date.now() < connectedAt ? throwError(() => 'offline') : of([sale]))),
  } as unknown as TradeAPIImpl;
  const bot = {
    id: '7',
    orderType: ExchangeOrderType.gridV3,
    state: ExchangeOrderStatus.canceled,
  };
  const { result } = renderHook(() => useQueryExchangeClosedOrderList(bot, undefined, api));
  act(() => vi.advanceTimersByTime(59_000));
  expect(result.current).toEqual(['sell']);
  // The clock now stands at 70 seconds, so an attempt must follow within ten seconds of the
  // connection's return.
  act(() => vi.advanceTimersByTime(11_000));
  expect(result.current).toEqual(['sell', '1', '20']);
});
