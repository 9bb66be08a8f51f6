/*
 * Checks, through the analytics events, that `useMatchedCopy` reports by copied order and not by
 * render or selection update.
 */
import { act, renderHook } from '@testing-library/react';
import { NativeModules } from 'react-native';
import { expect, it, vi } from 'vitest';
import { InApp } from '../../../start/__fixtures__/InApp';
import { startApp } from '../../../start/__fixtures__/phone';
import { TYPE_TRADE_SELECTED_DATA_UPDATE } from '../../../store/actionTypes';
import { dispatch } from '../../../store/dispatch';
import { selectionOf } from '../../__fixtures__/selection';
import { useMatchedCopy } from './useMatchedCopy';

it('reports the balance once for each copied bot, however often the keys are synced', () => {
  startApp();
  const selectKucoin = () =>
    dispatch(TYPE_TRADE_SELECTED_DATA_UPDATE, { tradeSelectedInfo: selectionOf('kucoin') });
  // Builds a new order object on each call. The hook's effect compares orders by identity, so each
  // copy is made just once.
  const copyOf = (id: string) => ({
    type: 'gainer' as const,
    order: { id, orderType: 'grid_v3' as const, exchange: 'kucoin', base: 'BTC', quote: 'USDT' },
  });
  const logEvent = vi.spyOn(NativeModules.Analytics, 'logEvent');
  // Selects the key before the hook first renders, so that the first copy matches at once.
  selectKucoin();
  const { rerender } = renderHook((copy) => useMatchedCopy(copy, 'grid_v3', undefined), {
    wrapper: InApp,
    initialProps: copyOf('first'),
  });
  // Selecting again keeps the same order object, so no further event is expected until `rerender`
  // passes another copy.
  act(selectKucoin);
  act(selectKucoin);
  rerender(copyOf('second'));
  expect(logEvent.mock.calls.map(([event, { copy_from }]) => [event, copy_from])).toEqual([
    ['copy_trade_balance_info', 'first'],
    ['copy_trade_balance_info', 'second'],
  ]);
});
