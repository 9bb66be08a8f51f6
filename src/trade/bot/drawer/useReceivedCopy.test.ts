/*
 * Tests how a copied bot that already waits in `DataSubject` reaches `openForm` once the hook
 * mounts. `receiveCopy` fills the store, stores the copy, mounts the hook and moves the fake clock
 * past the opening delay; the tests then look at the calls of the two mocked callbacks. The change
 * of selection is mocked too, so the cases check which selection is asked for, not how it is made.
 */
import { act, renderHook } from '@testing-library/react';
import { of } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { updateTradeSelectedInfoObservable } from '../../../keys/tradeSelection';
import { type CopyTradeData, DataSubject } from '../../../rank/copyTrade';
import { InApp } from '../../../start/__fixtures__/InApp';
import { startApp } from '../../../start/__fixtures__/phone';
import {
  TYPE_KEY_INFO_LIST_UPDATE,
  TYPE_TRADE_SELECTED_DATA_UPDATE,
} from '../../../store/actionTypes';
import { dispatch } from '../../../store/dispatch';
import { keyOf, selectionOf } from '../../__fixtures__/selection';
import { useReceivedCopy } from './useReceivedCopy';

// The hook subscribes to copies only while its page is active. Without this mock's `true`, the
// result would depend on navigation state.
vi.mock('../../../navigation/usePageActive', () => ({ usePageActive: () => true }));
vi.mock('../../../keys/tradeSelection', () => ({ updateTradeSelectedInfoObservable: vi.fn() }));

const openForm = vi.fn();
const close = vi.fn();
const keyInfos = [keyOf('kucoin'), keyOf('binance')];

/**
 * The pair is always ETH/USDT, so a case creates a mismatch through the selection that it passes
 * to `receiveCopy`.
 */
const gridOf = (exchange: string, orderType: 'grid_v3' | 'grid'): CopyTradeData => ({
  type: 'gainer',
  order: { id: 'bot 7', exchange, base: 'ETH', quote: 'USDT', orderType },
});

/** Sends a copied bot before the page of the bots is focused. */
function receiveCopy(copy: CopyTradeData, selected: string, pair: string) {
  startApp();
  dispatch(TYPE_KEY_INFO_LIST_UPDATE, { userId: 'u', keyInfos });
  dispatch(TYPE_TRADE_SELECTED_DATA_UPDATE, { tradeSelectedInfo: selectionOf(selected, pair) });
  DataSubject.shared.copyTrade(copy);
  renderHook(() => useReceivedCopy({ openForm, close }), { wrapper: InApp });
  // Mounting only starts the timer. The 500 ms below match the hook's delay, so a longer delay
  // there would make the tests that expect a form fail.
  expect(openForm).not.toHaveBeenCalled();
  act(() => vi.advanceTimersByTime(500));
}

beforeEach(() => {
  vi.clearAllMocks();
  vi.useFakeTimers();
  // `of` emits during `subscribe`, so the opening timer is already running when `receiveCopy`
  // advances the clock.
  vi.mocked(updateTradeSelectedInfoObservable).mockReturnValue(of(selectionOf('binance')));
});

it('fills the form without a new selection when the copied pair is selected already', () => {
  const copy = gridOf('kucoin', 'grid_v3');
  receiveCopy(copy, 'kucoin', 'ETH/USDT');
  // Comparing the whole list of calls also catches a form that opens twice.
  expect(openForm.mock.calls).toEqual([[expect.objectContaining({ orderType: 'grid_v3' }), copy]]);
  expect(close).not.toHaveBeenCalled();
  expect(DataSubject.shared.copyTradeSubject.value).toBeUndefined();
});

it.each([
  ['another key', gridOf('binance', 'grid'), 'kucoin', 'ETH/USDT'],
  ['another pair', gridOf('binance', 'grid'), 'binance', 'BTC/USDT'],
  ['the spot market', gridOf('binance', 'grid'), 'binance', 'BTC.SWAP/USDT'],
])('selects %s before it opens the form', (_, copy, selected, pair) => {
  receiveCopy(copy, selected, pair);
  expect(close).toHaveBeenCalledOnce();
  expect(updateTradeSelectedInfoObservable).toHaveBeenCalledWith(keyInfos, {
    keyId: 'key-binance',
    base: 'ETH',
    quote: 'USDT',
    isFuture: false,
  });
  expect(openForm.mock.calls).toEqual([[expect.objectContaining({ orderType: 'grid' }), copy]]);
});

it('opens an empty form for a hot pair', () => {
  // A hot pair carries no `order`, so the form gets `undefined` as its copy.
  receiveCopy({ type: 'hot', exchange: 'kucoin' }, 'kucoin', 'ETH/USDT');
  expect(openForm.mock.calls).toEqual([
    [expect.objectContaining({ orderType: 'grid_v3' }), undefined],
  ]);
});

it.each([
  ['a hot pair of another exchange', { type: 'hot', exchange: 'binance' }],
  ['a grid on an exchange without a key', gridOf('okex', 'grid_v3')],
  ['a grid that its exchange does not run', gridOf('binance', 'grid_v3')],
] satisfies [string, CopyTradeData][])('ignores %s', (_, copy) => {
  receiveCopy(copy, 'kucoin', 'ETH/USDT');
  expect(openForm).not.toHaveBeenCalled();
  // The hook clears the subject before it judges the copy, so an ignored copy is gone as well.
  expect(DataSubject.shared.copyTradeSubject.value).toBeUndefined();
});
