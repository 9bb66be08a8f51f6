/*
 * Plays through the futures grid form as a user does, from the leverage sheet and the risk notice
 * to the request. The fixture supplies the pair's leverages through `offerLeverages` and collects
 * the requests in `sent`.
 */
import { screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { field, fieldValues, press, type } from '../../../__fixtures__/formHands';
import { openLeveragedForm } from '../../gridKit/__fixtures__/leveragedForm';
import { GridTradingFuture } from './GridTradingFuture';

// The form's sheets are replaced by a fixture, so their content can be pressed like the rest of
// the form.
vi.mock(
  '../../../kit/sheets/BottomSheet',
  () => import('../../../kit/sheets/__fixtures__/BottomSheet'),
);

const open = () =>
  openLeveragedForm((common) => <GridTradingFuture {...common} orderType="future_grid" />);
const fill = async () => {
  await type(/^trade_lower_price/, '80');
  await type(/^trade_upper_price/, '120');
  await type(/^trade_grid_count/, '10');
  // This amount includes the leverage: at 3x, the user's own share is 900 / 3 = 300 USDT.
  await type(/^trade_leverage_invest/, '900');
};

test("sends the user's own margin and the chosen leverage", async () => {
  const { sent, offerLeverages } = await open();
  await offerLeverages(1, 3, 5);
  await fill();
  await press('1x');
  await type('trade_leverage_setting', '3');
  await press('button_done');
  screen.getByText('300 USDT');
  await press('trade_create');
  await press('trade_had_known_the_danger');
  await press('button_confirm');
  await press('button_ok');
  expect(sent).toMatchObject([
    {
      gridProParam: { trend: 'long', leverage: '3', quote_total_investment: '300' },
      symbolInfo: { base: 'BTC' },
    },
  ]);
  // After the order is created, the fields are empty and the leverage is back at its lowest value.
  expect(fieldValues().join('')).toBe('');
  screen.getByText('1x');
});

test('shows the risks until the user has confirmed them', async () => {
  await open();
  await press('trade_create');
  await press('button_cancel');
  // Cancelling doesn't count as a confirmation, so the notice appears again. The missing lower
  // price is reported only after the risks are confirmed.
  await press('trade_create');
  await press('trade_had_known_the_danger');
  await press('button_confirm');
  await screen.findByText('trade_input_param_please grid_order_low');
  await press('trade_create');
  expect(screen.queryByText('trade_had_known_the_danger')).toBeNull();
});

test("keeps the leverage within the pair's limits, and resets it for the other trend", async () => {
  const { offerLeverages } = await open();
  await press('1x');
  await type('trade_leverage_setting', '8');
  await press('button_done');
  await offerLeverages(1, 20);
  screen.getByText('8x');
  await offerLeverages(2, 3, 5);
  // The 8 is above the new maximum of 5, yet it falls back to the minimum of 2 and not to 5.
  // Typing 12 below is different: the field cuts it to 5.
  screen.getByText('2x');
  await press('2x');
  // The field accepts a 1, which is below the minimum: it may be the first digit of a larger
  // number.
  await type('trade_leverage_setting', '1');
  expect(field('trade_leverage_setting').value).toBe('1');
  await type('trade_leverage_setting', '12');
  expect(field('trade_leverage_setting').value).toBe('5');
  await press('button_done');
  screen.getByText('5x');
  await fill();
  // The other trend also empties the prices, the grid count and the investment.
  await press('trading_shortBTC*');
  screen.getByRole('radio', { name: 'trading_shortBTC*', checked: true });
  expect(fieldValues().join('')).toBe('');
  screen.getByText('2x');
});
