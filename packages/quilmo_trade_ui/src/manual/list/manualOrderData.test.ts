import {
  createFakeAPI,
  type ExchangeOrder,
  type ManualOrderQuery,
  ManualOrderStatus,
} from '@kestrelvane/trade_lib';
import { act, renderHook } from '@testing-library/react';
import { of } from 'rxjs';
import { expect, test } from 'vitest';
import { OrderPairType, PAGESIZE } from '../../bots/types/tradeEnums';
import { useManualOrder } from './manualOrderData';

test('loads the orders before the last one as the next page', () => {
  const queries: ManualOrderQuery[] = [];
  const tradeApi = createFakeAPI('quilmo.v2');
  tradeApi.queryManualOrders = (query) => {
    queries.push(query);
    return of(
      Array.from({ length: PAGESIZE }, (_, index) => ({ id: `${index}` }) as ExchangeOrder),
    );
  };
  const pair = { base: 'BTC', baseDisplay: 'BTC', quote: 'USDT' };
  const { result } = renderHook(() =>
    useManualOrder(true, OrderPairType.all, pair, tradeApi, ManualOrderStatus.finished),
  );
  act(() => result.current.loadNextPage());
  expect(queries.map(({ fromId, direct }) => [fromId, direct])).toEqual([
    [undefined, undefined],
    [`${PAGESIZE - 1}`, 'prev'],
  ]);
});
