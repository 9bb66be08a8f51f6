/*
 * Checks that the hook hands out only a list that was fetched for the current user and pair, and
 * undefined while that answer is pending. Both tests sign in through the shared store and replace
 * `getAlerts` by a stub, so the test decides when, and for whom, an answer arrives.
 */
import { act, renderHook } from '@testing-library/react';
import { NEVER, of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { InApp } from '../start/__fixtures__/InApp';
import { AppState } from '../start/AppState';
import { AlertService, AlertStatus, type PriceAlert } from './alertService';
import { useAlertItems } from './useAlertItems';

vi.mock('../navigation/usePageActive', () => ({ usePageActive: () => true }));

it('replaces the open list when another user signs in', () => {
  const alertOf = (id?: string) => ({ id }) as PriceAlert;
  const signIn = (userId: string) =>
    act(() => void AppState.store.dispatch({ type: 'type_account_init', data: { userId } }));
  signIn('1');
  // The stub reads the user at the time of the call, so the id in the list tells for whom it was
  // fetched.
  vi.spyOn(AlertService, 'getAlerts').mockImplementation(() =>
    of([alertOf(AppState.store.getState().accountInfo.userId)]),
  );
  const { result } = renderHook(() => useAlertItems(AlertStatus.pending), { wrapper: InApp });
  expect(result.current).toEqual([alertOf('1')]);
  signIn('2');
  expect(result.current).toEqual([alertOf('2')]);
});

it('does not call the list of another pair empty before it has loaded', () => {
  AppState.store.dispatch({ type: 'type_account_init', data: { userId: '1' } });
  // `NEVER` keeps the request for ETH open, so an empty list after the change could only be the
  // answer for BTC.
  vi.spyOn(AlertService, 'getAlerts').mockImplementation((_status, _exchange, base) =>
    base === 'BTC' ? of([]) : NEVER,
  );
  const { result, rerender } = renderHook(
    ({ base, stamp }) => useAlertItems(AlertStatus.pending, stamp, 'binance', base, 'USDT'),
    { initialProps: { base: 'BTC', stamp: 0 }, wrapper: InApp },
  );
  expect(result.current).toEqual([]);
  rerender({ base: 'ETH', stamp: 0 });
  expect(result.current).toBeUndefined();
});
