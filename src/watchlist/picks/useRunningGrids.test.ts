/*
 * Tests how the list of running bots behaves when the user changes, when requests fail and when
 * the list has several pages. All tests share one fake API behind a mocked provider, and replace
 * its `queryAllBotOrdersV4` to play the service. `signIn` puts a user into the store, without whom
 * the hook requests nothing.
 */
import { createFakeAPI, type ExchangeOrder } from '@kestrelvane/trade_lib';
import { act, renderHook, waitFor } from '@testing-library/react';
import { NEVER, of, throwError } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { ExchangeDataProvider } from '../../markets/ExchangeDataProvider';
import { InApp } from '../../start/__fixtures__/InApp';
import { AppState } from '../../start/AppState';
import { useRunningGrids } from './useRunningGrids';

// The hook runs here without a navigator, so the page simply counts as active.
vi.mock('../../navigation/usePageActive', () => ({ usePageActive: () => true }));

const api = createFakeAPI('binance');

beforeEach(() => {
  // The hook uses only `api` of the provider, hence the cast.
  const provider = { api } as unknown as ExchangeDataProvider;
  vi.spyOn(ExchangeDataProvider, 'getFakeProvider').mockReturnValue(provider);
});

const signIn = (userId: string) =>
  act(() => void AppState.store.dispatch({ type: 'type_account_init', data: { userId } }));

it("hides a user's bots as soon as another user signs in", async () => {
  api.queryAllBotOrdersV4 = () => of({ orders: [], nextPageToken: null });
  signIn('1');
  const { result } = renderHook(() => useRunningGrids(0), { wrapper: InApp });
  await waitFor(() => expect(result.current).toEqual([]));
  // This request never answers, so the undefined below can only mean that the first user's list
  // was dropped at once.
  api.queryAllBotOrdersV4 = () => NEVER;
  signIn('2');
  expect(result.current).toBeUndefined();
});

it('finds the bots once their service has recovered from an outage', async () => {
  vi.useFakeTimers();
  api.queryAllBotOrdersV4 = () => throwError(() => new Error('offline'));
  signIn('1');
  const { result } = renderHook(() => useRunningGrids(0), { wrapper: InApp });
  // The outage lasts 20 seconds. After it, the hook must ask again by itself within 10 seconds, as
  // nothing renders it with a new stamp.
  await act(() => vi.advanceTimersByTimeAsync(20_000));
  api.queryAllBotOrdersV4 = () => of({ orders: [], nextPageToken: null });
  await act(() => vi.advanceTimersByTimeAsync(10_000));
  expect(result.current).toEqual([]);
});

it('finds the bots on all pages, and keeps the old ones until a new list is complete', async () => {
  vi.useFakeTimers();
  let bases = ['BTC', 'ETH', 'SOL'];
  let isSecondPageDown = false;
  // Serves one bot per page: no token means page 0, whose answer names page 1, and so on until
  // page 2 ends the list with null.
  api.queryAllBotOrdersV4 = ({ pageToken }) => {
    const page = Number(pageToken ?? 0);
    if (page === 1 && isSecondPageDown) return throwError(() => new Error('offline'));
    const orders = [{ base: bases[page] } as ExchangeOrder];
    return of({ orders, nextPageToken: page < 2 ? String(page + 1) : null });
  };
  signIn('1');
  // The hook itself is the callback, so the props are its `refreshStamp`: 0 here, and 1 after
  // `rerender`.
  const { result, rerender } = renderHook(useRunningGrids, { wrapper: InApp, initialProps: 0 });
  const findBases = async () => {
    await act(() => vi.advanceTimersByTimeAsync(20_000));
    return result.current?.map(({ base }) => base);
  };
  expect(await findBases()).toEqual(['BTC', 'ETH', 'SOL']);
  bases = ['BTC', 'ETH', 'XRP'];
  isSecondPageDown = true;
  rerender(1);
  // The first page has been answered again, but the second fails. The hook must not show a list of
  // BTC alone meanwhile.
  expect(await findBases()).toEqual(['BTC', 'ETH', 'SOL']);
  isSecondPageDown = false;
  // XRP is on the last page, so it appears only when all three have arrived.
  expect(await findBases()).toEqual(['BTC', 'ETH', 'XRP']);
});
