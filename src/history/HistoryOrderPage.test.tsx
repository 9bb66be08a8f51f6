/*
 * Tests which pair and market the order history page offers, how it reacts to another key, and
 * what it shows a user without keys. The hoisted `params` object stands for the route parameters,
 * so a case sets the tab by changing it before rendering. The replaced `HistoryOrder` is one
 * button that shows the current pair and opens the symbol picker. It does not report a tab change,
 * so the page stays on the tab from `params`.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { LocalCache } from '../device/LocalCache';
import { updateKeyInfoListFromLocal } from '../keys/keyInfoList';
import { AppRouterName } from '../navigation/routeNames';
import { InApp } from '../start/__fixtures__/InApp';
import { settle, startApp } from '../start/__fixtures__/phone';
import { TYPE_ACCOUNT_INIT, TYPE_TRADE_SELECTED_DATA_UPDATE } from '../store/actionTypes';
import { dispatch } from '../store/dispatch';
import { selectionOf } from '../trade/__fixtures__/selection';
import HistoryOrderPage from './HistoryOrderPage';

const navigate = vi.hoisted(() => vi.fn());
vi.mock('@react-navigation/native', async (original) => ({
  ...(await original<object>()),
  useNavigation: () => ({ navigate }),
  useIsFocused: () => true,
}));
const params = vi.hoisted(() => ({ position: 0 }));
vi.mock('../account/useCloseOnSignOut', () => ({ useCloseOnSignOut: () => {} }));
vi.mock('../keys/useDataProvider', () => ({ useSelectedDataProvider: () => ({}) }));
vi.mock('@kestrelvane/quilmo_trade_ui', async (original) => ({
  ...(await original<object>()),
  useRouteParams: () => params,
  HistoryOrder: ({
    exchangeSymbolInfo,
    navigation,
  }: {
    exchangeSymbolInfo: { symbol: string };
    navigation: { navigate(route: string, params: object): void };
  }) => (
    <button type="button" onClick={() => navigation.navigate('symbolPicker', {})}>
      {exchangeSymbolInfo.symbol}
    </button>
  ),
}));

beforeEach(() => {
  startApp();
  dispatch(TYPE_ACCOUNT_INIT, { userId: '7' });
});

const select = (exchange: string, pair: string) =>
  dispatch(TYPE_TRADE_SELECTED_DATA_UPDATE, { tradeSelectedInfo: selectionOf(exchange, pair) });

// With `binance`, a selected perpetual is searched among futures on tab 0 but not on tab 1,
// because manual orders are spot orders. `bitget` keeps futures on both tabs, so the exchange can
// overrule the tab.
it.each([
  ['bitget', 0, 'ETH.SWAP/USDT', true],
  ['bitget', 1, 'ETH.SWAP/USDT', true],
  ['binance', 0, 'ETH.SWAP/USDT', true],
  ['binance', 1, 'ETH.SWAP/USDT', false],
  ['binance', 0, 'ETH/USDT', false],
])('on %s, tab %i searches futures while %s is selected: %s', (exchange, tab, pair, isFuture) => {
  params.position = tab;
  select(exchange, pair);
  render(<HistoryOrderPage />, { wrapper: InApp });
  fireEvent.click(screen.getByText(pair));
  expect(navigate).toHaveBeenLastCalledWith(
    AppRouterName.SymbolPick,
    expect.objectContaining({ exchange, isFuture }),
  );
});

it('shows the pair of a key that is selected while the page is open', () => {
  select('kucoin', 'KCS/USDT');
  render(<HistoryOrderPage />, { wrapper: InApp });
  // The page copies the selected pair into state when it mounts, so the new pair can appear only
  // if the change of key mounts the content again.
  act(() => select('binance', 'BNB/USDT'));
  screen.getByText('BNB/USDT');
});

it('invites users to import an API key when a notification opens it and they have none left', async () => {
  // Waits until the start of the app has found no saved sign-in.
  await settle();
  dispatch(TYPE_ACCOUNT_INIT, { userId: '7' });
  // The number in the cache key must match the signed-in `userId`.
  LocalCache.set('key_list_7', { data: [] });
  await updateKeyInfoListFromLocal('7');
  render(<HistoryOrderPage />, { wrapper: InApp });
  await screen.findByText('start_now');
});
