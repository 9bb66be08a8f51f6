import type { TradeAPIImpl } from '@kestrelvane/trade_lib';
import { renderHook } from '@testing-library/react';
import { of } from 'rxjs';
import { expect, test } from 'vitest';
import { useLoanRecords } from './useLoanRecords';

test('a bot about which the service sends no loan data has paid no interest', () => {
  const api = { requestLoanRecords: () => of(null) } as unknown as TradeAPIImpl;
  const { result } = renderHook(() => useLoanRecords(api, 'bot'));
  expect(result.current).toMatchObject({ charges: [], isLoading: false });
});
