/*
 * Runs useLoanRecords against fake services that answer at once, so a page is complete as soon as
 * act returns. The tests cover malformed answers, the end of the list and records that move
 * between pages.
 */
import type { TradeAPIImpl } from '@kestrelvane/trade_lib';
import { act, renderHook } from '@testing-library/react';
import { of } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { useLoanRecords } from './useLoanRecords';

test.each([[null], [{ records: {} }], [{ records: [null] }]])(
  'a bot about which the service sends %j has paid no interest',
  (answer) => {
    const api = { requestLoanRecords: () => of(answer) } as unknown as TradeAPIImpl;
    const { result } = renderHook(() => useLoanRecords(api, 'bot'));
    expect(result.current).toMatchObject({ charges: [], isLoading: false });
  },
);

test('only an empty page ends a list of several pages', () => {
  const sizes = [20, 3, 1, 0];
  const requestLoanRecords = vi.fn((_id: string, page: number) =>
    of({
      records: Array.from({ length: sizes[page - 1] ?? 0 }, (_, index) => ({
        debt_type: 'interest',
        coin: 'usdt',
        timestamp: page * 100 + index,
      })),
    }),
  );
  const api = { requestLoanRecords } as unknown as TradeAPIImpl;
  const { result } = renderHook(() => useLoanRecords(api, 'bot'));
  // The first page loads on mount, so three of these five calls load pages 2 to 4 and the rest
  // request nothing. The short pages 2 and 3 don't end the list: 20 + 3 + 1 = 24 charges.
  for (const _ of [...sizes, 'once more']) act(result.current.loadMore);
  expect(result.current.charges).toHaveLength(24);
  expect(requestLoanRecords.mock.calls.map(([, page]) => page)).toEqual([1, 2, 3, 4]);
});

test('shows a charge once although a new one has moved it to the next page', () => {
  const charge = (timestamp: number, coin: string, interest: string) => ({
    debt_type: 'interest',
    timestamp,
    coin,
    interest,
  });
  // Each hour, interest is due in both coins.
  const hours = Array.from({ length: 15 }, (_, index) => 100 - index);
  const first = hours.flatMap((hour) => [charge(hour, 'btc', '1'), charge(hour, 'usdt', '1')]);
  const charges = [...first];
  const requestLoanRecords = (_id: string, page: number, size: number) => {
    const records = charges.slice((page - 1) * size, page * size);
    // The new charge arrives after the page was cut, so page 2 begins with the last record of page
    // 1. The 30 old charges must come out once each, with both coins of an hour kept apart.
    charges.unshift(charge(100 + page, 'btc', '1'));
    return of({ records });
  };
  const api = { requestLoanRecords } as unknown as TradeAPIImpl;
  const { result } = renderHook(() => useLoanRecords(api, 'bot'));
  act(result.current.loadMore);
  expect(result.current.charges).toEqual(first);
});
