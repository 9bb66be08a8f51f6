import type { TradeAPIImpl } from '@kestrelvane/trade_lib';
import { act, renderHook } from '@testing-library/react';
import { of } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { useLoanRecords } from './useLoanRecords';

test('a bot about which the service sends no loan data has paid no interest', () => {
  const api = { requestLoanRecords: () => of(null) } as unknown as TradeAPIImpl;
  const { result } = renderHook(() => useLoanRecords(api, 'bot'));
  expect(result.current).toMatchObject({ charges: [], isLoading: false });
});

test('only an empty page ends a list of several pages', () => {
  const sizes = [20, 3, 1, 0];
  const requestLoanRecords = vi.fn((_id: string, page: number) =>
    of({ records: Array(sizes[page - 1]).fill({ debt_type: 'interest' }) }),
  );
  const api = { requestLoanRecords } as unknown as TradeAPIImpl;
  const { result } = renderHook(() => useLoanRecords(api, 'bot'));
  for (const _ of [...sizes, 'once more']) act(result.current.loadMore);
  expect(result.current.charges).toHaveLength(24);
  expect(requestLoanRecords.mock.calls.map(([, page]) => page)).toEqual([1, 2, 3, 4]);
});
