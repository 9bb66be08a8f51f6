/*
 * Drives the stop-limit form as a user would, by labels and buttons, and compares the requests
 * that leave it. The tests cover the question about a far price, the figures that are refused, and
 * the life of the fields from a tapped price to an accepted order.
 */
import { act, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { fieldValues, press, type } from '../../__fixtures__/formHands';
import { openForm, pairOf } from '../../bots/__fixtures__/openForm';
import { priceTapped } from '../../bots/events/botEvents';
import { StopLimitTrading } from './StopLimitTrading';

// The fixture stands in for the real sheet. Vitest moves this call above the imports, so the form
// already gets the fixture.
vi.mock('../../kit/sheets/BottomSheet', () => import('../../kit/sheets/__fixtures__/BottomSheet'));

test('asks for confirmation when the limit price is far from the trigger price', async () => {
  const { sent } = await openForm(StopLimitTrading, {});
  await type('trade_sell: grid_param_trigger_price', '90');
  // About a tenth of the trigger price of 90, which is far enough for the question to appear.
  await type('trade_sell: trade_price', '8.95');
  await type('trade_sell: trade_quantity', '1');
  await press('trade_sell');
  await press('trade_cancel');
  expect(sent).toEqual([]);

  // The figures are still there after the cancel, so the second press needs no typing.
  await press('trade_sell');
  await press('trade_enter');
  expect(sent).toMatchObject([{ stopLimitParam: { stop: '90', limit: '8.95' } }]);
});

// The form starts with 50 USDT and 1.2345 ETH. Buying 0.556 at 90 costs 50.04, just over the
// balance, and 1.235 is just more than the ETH held. 0.09 is below the minimum of 0.1 set in the
// test.
test.each([
  ['buy', ['', '90', '0.1'], 'trailing_stop_limit_error_input_trigger_price'],
  ['buy', ['95', '90', '0.556'], 'trade_error_balance_not_enough'],
  ['sell', ['95', '90', '1.235'], 'trade_error_balance_not_enough'],
  ['sell', ['95', '90', '0.09'], 'trade_error_low_amount 0.1'],
] as const)('sends no order to %s with the figures %j: %s', async (side, figures, message) => {
  const symbol = { ...pairOf('ETH'), limit: { amount: { min: 0.1 } } };
  const { sent } = await openForm(StopLimitTrading, { symbol });
  const [trigger, price, quantity] = figures;
  await type(`trade_${side}: grid_param_trigger_price`, trigger);
  await type(`trade_${side}: trade_price`, price);
  await type(`trade_${side}: trade_quantity`, quantity);
  await press(`trade_${side}`);
  screen.getByText(message);
  expect(sent).toEqual([]);
});

test('both panels show their balance, take a tapped price, and are empty after an order', async () => {
  const { sent } = await openForm(StopLimitTrading, {});
  screen.getByText('= 50 USDT');
  screen.getByText('= 1.2345 ETH');
  act(() => priceTapped.emit('89'));
  // The fields are trigger, price and quantity to buy, then the same to sell. A tapped price fills
  // both prices but neither trigger.
  expect(fieldValues()).toEqual(['', '89', '', '', '89', '']);

  await type('trade_buy: grid_param_trigger_price', '90');
  await type('trade_buy: trade_quantity', '0.5');
  await press('trade_buy');
  expect(sent).toMatchObject([{ stopLimitParam: { limit: '89', customParam: { side: 'buy' } } }]);
  expect(fieldValues()).toEqual(['', '', '', '', '', '']);
});
