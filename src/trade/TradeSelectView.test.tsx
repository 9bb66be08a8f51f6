import { fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { AppRouterName, TradeRouterName } from '../navigation/routeNames';
import { InApp } from '../start/__fixtures__/InApp';
import { startApp } from '../start/__fixtures__/phone';
import {
  TYPE_FAVORITE_SYMBOL_LIST_UPDATE,
  TYPE_TRADE_SELECTED_DATA_UPDATE,
} from '../store/actionTypes';
import { dispatch } from '../store/dispatch';
import { selectionOf } from './__fixtures__/selection';
import { TradeSelectView } from './TradeSelectView';

const navigate = vi.hoisted(() => vi.fn());
vi.mock('@react-navigation/native', async (original) => ({
  ...(await original<object>()),
  useNavigation: () => ({ navigate }),
}));

beforeEach(() => void startApp());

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
