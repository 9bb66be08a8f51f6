import { createFakeAPI } from '@kestrelvane/trade_lib';
import { act, renderHook, waitFor } from '@testing-library/react';
import { NEVER, of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { ExchangeDataProvider } from '../../markets/ExchangeDataProvider';
import { InApp } from '../../start/__fixtures__/InApp';
import { AppState } from '../../start/AppState';
import { useRunningGrids } from './useRunningGrids';

vi.mock('../../navigation/usePageActive', () => ({ usePageActive: () => true }));

it("hides a user's bots as soon as another user signs in", async () => {
  const signIn = (userId: string) =>
    act(() => void AppState.store.dispatch({ type: 'type_account_init', data: { userId } }));
  const api = createFakeAPI('binance');
  const provider = { api } as unknown as ExchangeDataProvider;
  vi.spyOn(ExchangeDataProvider, 'getFakeProvider').mockReturnValue(provider);
  api.queryAllBotOrdersV4 = () => of({ orders: [], nextPageToken: null });
  signIn('1');
  const { result } = renderHook(() => useRunningGrids(0), { wrapper: InApp });
  await waitFor(() => expect(result.current).toEqual([]));
  api.queryAllBotOrdersV4 = () => NEVER;
  signIn('2');
  expect(result.current).toBeUndefined();
});
