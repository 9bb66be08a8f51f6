/*
 * Tests the buttons that show the selected pair and open the pair picker. The store is real, while
 * navigation is a mock: its last call reveals the parameters for the picker, including the
 * `onResult` callback that a test can call in the picker's place.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import type { SymbolPickParams } from '../markets/symbolPick/SymbolPickParams';
import { AppRouterName, TradeRouterName } from '../navigation/routeNames';
import { InApp } from '../start/__fixtures__/InApp';
import { startApp } from '../start/__fixtures__/phone';
import type { TradeSelectedInfo } from '../store/AppStoreState';
import {
  TYPE_FAVORITE_SYMBOL_LIST_UPDATE,
  TYPE_TRADE_SELECTED_DATA_UPDATE,
} from '../store/actionTypes';
import { dispatch, getStore } from '../store/dispatch';
import { listedPair, selectionOf } from './__fixtures__/selection';
import { TradeSelectView } from './TradeSelectView';

/**
 * Vitest moves `vi.mock` above the imports, so the mock it refers to must be created there too.
 */
const navigate = vi.hoisted(() => vi.fn());
vi.mock('@react-navigation/native', async (original) => ({
  ...(await original<object>()),
  useNavigation: () => ({ navigate }),
}));

// `void` drops the function that `startApp` returns, which Vitest would otherwise call as a
// cleanup after the test.
beforeEach(() => void startApp());

// A favourite counts only in its own market: BTC.SWAP is a future, so it doesn't open the
// favourites for the spot pair BTC/USDT. An undefined tab stands for the favourites.
it.each([
  ['BTC', 'BTC/USDT', undefined],
  ['BTC', 'BTC.SWAP/USDT', 'USDT'],
  ['BTC.SWAP', 'BTC.SWAP/USDT', undefined],
  ['BTC.SWAP', 'BTC/USDT', 'USDT'],
])('with %s as the only favourite, opens the picker for %s on the tab %s', (base, pair, tab) => {
  const favoriteSymbols = [{ exchange: 'binance', base, quote: 'USDT' }];
  dispatch(TYPE_FAVORITE_SYMBOL_LIST_UPDATE, { userId: '', favoriteSymbols });
  dispatch(TYPE_TRADE_SELECTED_DATA_UPDATE, { tradeSelectedInfo: selectionOf('binance', pair) });
  render(<TradeSelectView from={TradeRouterName.Bot} />, { wrapper: InApp });
  fireEvent.click(screen.getByText('BTC/USDT'));
  expect(navigate).toHaveBeenLastCalledWith(
    AppRouterName.SymbolPick,
    expect.objectContaining({ initialPage: tab }),
  );
});

it.each([
  ['the key and market of the picker are still selected', 'binance', 'BTC/USDT', 'ETH/USDT'],
  ['another key was selected meanwhile', 'kucoin', 'BTC/USDT', 'BTC/USDT'],
  ['futures were selected meanwhile', 'binance', 'BTC.SWAP/USDT', 'BTC.SWAP/USDT'],
])('selects the picked pair only if %s', (_, exchange, pair, selected) => {
  const select = (tradeSelectedInfo: TradeSelectedInfo) =>
    act(() => dispatch(TYPE_TRADE_SELECTED_DATA_UPDATE, { tradeSelectedInfo }));
  select(selectionOf('binance', 'BTC/USDC'));
  render(<TradeSelectView from={TradeRouterName.Bot} />, { wrapper: InApp });
  fireEvent.click(screen.getByText('BTC/USDC'));
  const picker: SymbolPickParams = navigate.mock.lastCall?.[1];
  // Changes the selection while the picker still holds the callback created for binance and
  // BTC/USDC.
  select(selectionOf(exchange, pair));
  act(() => picker.onResult(listedPair('ETH/USDT')));
  const { tradeSelectedInfo } = getStore().getState().tradeSelectedData;
  // In the first case the pick replaces the pair by ETH/USDT. In the other two, the later
  // selection stays.
  expect(tradeSelectedInfo).toEqual(selectionOf(exchange, selected));
});
