import { ExchangeOrderStatus, ExchangeOrderType, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { renderHook } from '@testing-library/react';
import { of } from 'rxjs';
import { expect, it } from 'vitest';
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
  sales.push(
    { side: 'sell', filled_amount: 1, filled_value: 20 },
    { side: 'sell', filled_amount: 3, filled_value: 64 },
  );
  rerender(canceled);
  expect(result.current).toEqual(['sell', '4', '21']);
});
