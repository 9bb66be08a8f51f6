/*
 * Changes the stop prices of grid bots through the rendered parameter view, as a user would, and
 * checks the request that results. One helper does the pressing and typing and returns the calls
 * of the fake service. The tests then look at the direction sent with a price, and at the stop
 * losses that are refused because of the liquidation price.
 */
import type { ExchangeOrder, Ticker, TradeAPIImpl } from '@kestrelvane/trade_lib';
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
// The rest of the navigation library stays real; just this hook is replaced, so that no navigator
// is needed around the view.
vi.mock('@react-navigation/native', async (importOriginal) => ({
  ...(await importOriginal<object>()),
  useNavigation: () => ({}),
}));

/** Opens the parameters of a grid at a price of 100, and changes one of its stop prices. */
const changePrice = async (bot: ExchangeOrder, title: string, price: string) => {
  // The request never completes or fails, so the tests see what was sent and nothing that would
  // follow an answer.
  const changeOrderTriggerPrices = vi.fn(() => NEVER);
  renderInTheme(
    <StackBottomSheet>
      <GridParamComponent
        $st={$st}
        themeData={theme}
        gridOrderInfo={bot}
        symbolInfo={btcPair}
        ticker={{ latest: 100 } as Ticker}
        tradeApi={{ changeOrderTriggerPrices } as unknown as TradeAPIImpl}
      />
    </StackBottomSheet>,
    {
      grid_bullish_stop_loss_error_liquidation: 'above {price} {quote}',
      grid_bealish_stop_loss_error_liquidation: 'below {price} {quote}',
    },
  );
  await press(title);
  // The input exists only once the sheet is open, so typing has to wait for its text.
  await screen.findByText(/^modified_trade/);
  await type(new RegExp(title), price);
  await press('confirm_title');
  return changeOrderTriggerPrices.mock.calls;
};

// The direction tells on which side of the current price of 100 the new price lies: 90 gives -1
// and 120 gives 1, for long and short grids alike.
test.each([
  ['long', 'grid_param_stop_loss', '90', { priceType: 'stop-loss', direction: '-1' }],
  ['long', 'grid_param_take_profit', '120', { priceType: 'stop-profit', direction: '1' }],
  ['short', 'grid_param_stop_loss', '110', { priceType: 'stop-loss', direction: '1' }],
  ['short', 'grid_param_take_profit', '80', { priceType: 'stop-profit', direction: '-1' }],
])('a %s grid at a price of 100 gets a new %s of %s: %o', async (trend, title, price, change) => {
  const bot = gridBot('future_grid', { trend });
  expect(await changePrice(bot, title, price)).toMatchObject([
    [{ orderId: 'future_grid', triggerPrices: price, ...change }],
  ]);
});

const long = { trend: 'long', liquidate_price: '80.129' };
const short = { trend: 'short', liquidate_price: '120' };

// A long grid's stop loss must lie above the liquidation price: 80.13 is above 80.129, 80.12 is
// not. For a short grid it must lie below, and exactly 120 is refused.
test.each([
  ['future_grid', long, '80.13', undefined],
  ['future_grid', long, '80.12', 'above 80.12 USDT'],
  ['loan_grid', short, '119.99', undefined],
  ['short_leverage_grid', short, '120', 'below 120 USDT'],
  // The records of spot grids may name a price, too, but these bots are never liquidated.
  ['grid_v3', long, '70', undefined],
])('a %s with %j and a new stop loss of %s: %s', async (type, data, price, message) => {
  const requests = await changePrice(gridBot(type, data), 'grid_param_stop_loss', price);
  expect(requests).toHaveLength(message ? 0 : 1);
  if (!message) return;
  screen.getByText(message);
  await press('button_ok');
});
