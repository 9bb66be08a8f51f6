/*
 * Renders the open orders of a leverage grid bot in three situations and checks which placeholder
 * appears: the spinner while the orders are unknown, a note when the list is empty, or the notice
 * of a stopped bot.
 */
import { ExchangeOrderStatus } from '@kestrelvane/trade_lib';
import { screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { $st } from '../../../../__fixtures__/formHands';
import { lightTheme, renderInTheme } from '../../../../__fixtures__/renderInTheme';
import { btcPair, gridBot } from '../../__fixtures__/gridBot';
import { GridPlacedComponent } from './GridPlacedComponent';

// A plain text stands in for the spinner, so that the test can find it like the other two
// messages.
vi.mock('../../../../kit/feedback/SpinnerFrame', () => ({ SpinnerFrame: () => 'waiting' }));

test.each([
  { state: ExchangeOrderStatus.submitted, openOrders: undefined, shown: 'waiting' },
  { state: ExchangeOrderStatus.submitted, openOrders: [], shown: 'trading_noOrders' },
  { state: ExchangeOrderStatus.canceled, openOrders: undefined, shown: 'grid_detail_stop_order' },
])('shows $shown for a bot in state $state with the open orders $openOrders', (given) => {
  renderInTheme(
    <GridPlacedComponent
      $st={$st}
      base="BTC"
      quote="USDT"
      themeData={lightTheme}
      gridOrderInfo={{ ...gridBot('leverage_grid', {}), state: given.state }}
      openOrders={given.openOrders}
      symbolInfo={btcPair}
      gotoKline={() => {}}
    />,
  );
  const texts = ['waiting', 'trading_noOrders', 'grid_detail_stop_order'];
  // Comparing the whole filtered list also proves that the other two messages are absent.
  expect(texts.filter((text) => screen.queryByText(text))).toEqual([given.shown]);
});
