/*
 * Checks which period `useBigOrders` asks for and how it treats a null list, with the service's
 * answers faked by `startApp`.
 */
import { renderHook, waitFor } from '@testing-library/react';
import axios from 'axios';
import { expect, it, vi } from 'vitest';
import { startApp } from '../../start/__fixtures__/phone';
import { useBigOrders } from './useBigOrders';

vi.mock('../../navigation/usePageActive', () => ({ usePageActive: () => true }));

it('requests the trades since midnight', async () => {
  const trades = [{ tm: 1, price: 100, amount: 2 }];
  startApp(() => ({ code: 0, data: { trades } }));
  // Five minutes past local midnight: a start 24 hours back would fall on 1 January and fail the
  // test.
  vi.setSystemTime(new Date(2027, 0, 2, 0, 5));
  const request = vi.spyOn(axios, 'request');
  const { result } = renderHook(() => useBigOrders('BTC', false));
  await waitFor(() => expect(result.current).toEqual(trades));
  const addresses = request.mock.calls.map(([{ url = '' }]) => new URL(url));
  const query = addresses.find(({ pathname }) => pathname.endsWith('big_trades'))?.searchParams;
  // The expected date is built in local time, so the test holds in any time zone.
  expect(Number(query?.get('start'))).toBe(new Date(2027, 0, 2).getTime() / 1000);
});

it('does not load forever when the service sends null instead of an empty list', async () => {
  startApp(() => ({ code: 0, data: { trades: null } }));
  const { result } = renderHook(() => useBigOrders('BTC', false));
  await waitFor(() => expect(result.current).toEqual([]));
});
