import type { Ticker, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { screen } from '@testing-library/react';
import { NEVER } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { $st, press, type } from '../../../../__fixtures__/formHands';
import { renderInTheme, lightTheme as theme } from '../../../../__fixtures__/renderInTheme';
import { StackBottomSheet } from '../../../../kit/sheets/StackBottomSheet';
import { btcPair, gridBot } from '../../__fixtures__/gridBot';
import { GridParamComponent } from './GridParamComponent';

vi.mock(
  '../../../../kit/sheets/BottomSheet',
  () => import('../../../../kit/sheets/__fixtures__/BottomSheet'),
);
vi.mock('@react-navigation/native', async (importOriginal) => ({
  ...(await importOriginal<object>()),
  useNavigation: () => ({}),
}));

test.each([
  ['long', 'grid_param_stop_loss', '90', { priceType: 'stop-loss', direction: '-1' }],
  ['long', 'grid_param_take_profit', '120', { priceType: 'stop-profit', direction: '1' }],
  ['short', 'grid_param_stop_loss', '110', { priceType: 'stop-loss', direction: '1' }],
  ['short', 'grid_param_take_profit', '80', { priceType: 'stop-profit', direction: '-1' }],
])('a %s grid at a price of 100 gets a new %s of %s: %o', async (trend, title, price, change) => {
  const changeOrderTriggerPrices = vi.fn(() => NEVER);
  renderInTheme(
    <StackBottomSheet>
      <GridParamComponent
        $st={$st}
        themeData={theme}
        gridOrderInfo={gridBot('future_grid', { trend })}
        symbolInfo={btcPair}
        ticker={{ latest: 100 } as Ticker}
        tradeApi={{ changeOrderTriggerPrices } as unknown as TradeAPIImpl}
      />
    </StackBottomSheet>,
  );
  await press(title);
  await screen.findByText(/^modified_trade/);
  await type(new RegExp(title), price);
  await press('confirm_title');
  expect(changeOrderTriggerPrices.mock.calls).toMatchObject([
    [{ orderId: 'future_grid', triggerPrices: price, ...change }],
  ]);
});
