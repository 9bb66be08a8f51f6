import type { ExchangeOrder, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { screen } from '@testing-library/react';
import { of } from 'rxjs';
import { expect, it } from 'vitest';
import { renderInTheme, lightTheme as theme } from '../../../../__fixtures__/renderInTheme';
import { gridBot, short, waiting } from '../../__fixtures__/gridBot';
import { GridTransactionPage } from './GridTransactionPage';

const order = (filled_value: number) => ({ exchangeCustomOrder: { filled_value, feeInQuote: 0 } });
const api = {
  queryBotExchangeCloseOrderList: () => of([]),
  queryGridPairedCloseOrderList: () =>
    of({ pairedOrderList: [{ buyOrder: order(100), sellOrder: order(101) }] }),
} as unknown as TradeAPIImpl;

const renderPage = (orderInfo: ExchangeOrder) =>
  renderInTheme(
    <GridTransactionPage
      {...{ theme, quote: 'USDT', orderId: '7', orderInfo }}
      $st={(id) => id}
      exchangeDataProviderApi={api}
      onInterestTouch={() => {}}
    />,
  );

it.each([
  ['grid_v3', {}, '+1USDT'],
  // The profit is counted in quote coins. Without a price, it can't be converted into the base
  // coin.
  ['short_grid', short, '--BTC'],
])('lists the trades of a %s also while there is no price', (type, data, profit) => {
  renderPage(gridBot(type, data));
  expect(screen.getByRole('button', { expanded: false }).textContent).toContain(profit);
});

const POSITION_LEFT = 'transaction_grid_close_position_left';
const COINS_LEFT = 'transaction_grid_close_bottom_tip';

it.each([
  ['future_grid', {}, [POSITION_LEFT]],
  ['future_grid', { convert_into_earn_coin: true }, []],
  // This bot was stopped before it opened a position, so no position is left.
  ['future_grid', waiting, []],
  ['grid_v3', {}, [COINS_LEFT]],
])('says what a stopped %s with %j has left behind', (type, data, notes) => {
  const stopped = { convert_into_earn_coin: false, ...data };
  renderPage(gridBot(type, stopped, { status: 'canceled' }));
  const shown = [POSITION_LEFT, COINS_LEFT].filter((id) => screen.queryByText(id));
  expect(shown).toEqual(notes);
});
