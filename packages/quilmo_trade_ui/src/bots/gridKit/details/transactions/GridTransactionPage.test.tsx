import type { TradeAPIImpl } from '@kestrelvane/trade_lib';
import { screen } from '@testing-library/react';
import { of } from 'rxjs';
import { expect, it } from 'vitest';
import { renderInTheme, lightTheme as theme } from '../../../../__fixtures__/renderInTheme';
import { gridBot, short } from '../../__fixtures__/gridBot';
import { GridTransactionPage } from './GridTransactionPage';

const order = (filled_value: number) => ({ exchangeCustomOrder: { filled_value, feeInQuote: 0 } });
const api = {
  queryGridPairedCloseOrderList: () =>
    of({ pairedOrderList: [{ buyOrder: order(100), sellOrder: order(101) }] }),
} as unknown as TradeAPIImpl;

it.each([
  ['grid_v3', {}, '+1USDT'],
  // How many coins that makes, only a price can tell.
  ['short_grid', short, '--BTC'],
])('lists the trades of a %s also while there is no price', (type, data, profit) => {
  renderInTheme(
    <GridTransactionPage
      {...{ theme, quote: 'USDT', orderId: '7', orderInfo: gridBot(type, data) }}
      $st={(id) => id}
      exchangeDataProviderApi={api}
      onInterestTouch={() => {}}
    />,
  );
  expect(screen.getByRole('button', { expanded: false }).textContent).toContain(profit);
});
