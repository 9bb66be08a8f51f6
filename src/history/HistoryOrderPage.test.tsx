import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { AppRouterName } from '../navigation/routeNames';
import { InApp } from '../start/__fixtures__/InApp';
import { startApp } from '../start/__fixtures__/phone';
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
    navigation,
  }: {
    navigation: { navigate(route: string, params: object): void };
  }) => (
    <button type="button" onClick={() => navigation.navigate('symbolPicker', {})}>
      search
    </button>
  ),
}));

it.each([
  ['bitget', 0, 'ETH.SWAP/USDT', true],
  ['bitget', 1, 'ETH.SWAP/USDT', true],
  ['binance', 0, 'ETH.SWAP/USDT', true],
  ['binance', 1, 'ETH.SWAP/USDT', false],
  ['binance', 0, 'ETH/USDT', false],
])('on %s, tab %i searches futures while %s is selected: %s', (exchange, tab, pair, isFuture) => {
  startApp();
  params.position = tab;
  dispatch(TYPE_ACCOUNT_INIT, { userId: '7' });
  dispatch(TYPE_TRADE_SELECTED_DATA_UPDATE, { tradeSelectedInfo: selectionOf(exchange, pair) });
  render(<HistoryOrderPage />, { wrapper: InApp });
  fireEvent.click(screen.getByText('search'));
  expect(navigate).toHaveBeenLastCalledWith(
    AppRouterName.SymbolPick,
    expect.objectContaining({ exchange, isFuture }),
  );
});
