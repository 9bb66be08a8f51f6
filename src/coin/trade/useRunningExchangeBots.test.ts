/*
 * Checks that the hook drops one pair's answer as soon as the base changes: BTC answers with an
 * empty list, ETH never answers.
 */
import type { TradeAPIImpl } from '@kestrelvane/trade_lib';
import { renderHook, waitFor } from '@testing-library/react';
import { NEVER, of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { mockKeyApis } from '../../keys/__fixtures__/keyApis';
import { InApp } from '../../start/__fixtures__/InApp';
import { AppState } from '../../start/AppState';
import { keyOf } from '../../trade/__fixtures__/selection';
import { useRunningExchangeBots } from './useRunningExchangeBots';

vi.mock('../../navigation/usePageActive', () => ({ usePageActive: () => true }));

it('shows no bots of the previous pair while those of the next one load', async () => {
  // Without a key for this exchange the hook returns an empty list for both pairs, and the last
  // check would fail.
  const data = { userId: '1', keyInfos: [keyOf('kucoin')] };
  AppState.store.dispatch({ type: 'TYPE_KEY_INFO_LIST_UPDATE', data });
  // NEVER neither emits nor completes, so ETH stays in the loading state.
  const queryAllBotOrdersV4: TradeAPIImpl['queryAllBotOrdersV4'] = ({ pair }) =>
    pair?.base === 'BTC' ? of({ orders: [], nextPageToken: null }) : NEVER;
  mockKeyApis(() => ({ queryAllBotOrdersV4 }));
  const { result, rerender } = renderHook(
    (base) => useRunningExchangeBots('kucoin', base, 'USDT'),
    { wrapper: InApp, initialProps: 'BTC' },
  );
  // Only once BTC has answered is there an old result that could leak into ETH.
  await waitFor(() => expect(result.current).toEqual([]));
  rerender('ETH');
  expect(result.current).toBeUndefined();
});
