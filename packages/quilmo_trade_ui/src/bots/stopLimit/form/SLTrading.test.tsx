/*
 * Operates the `SLTrading` form through its visible labels and buttons, and compares the requests
 * collected in `sent`. `open` sets the market price and a purchase quota of 40, which the figures
 * in the tests are chosen around; `typeFigures` works on both tabs because its patterns accept the
 * buy and the sell labels.
 */
import { screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { fieldValues, press, type } from '../../../__fixtures__/formHands';
import { openForm, pairOf } from '../../__fixtures__/openForm';
import { SLTrading } from './SLTrading';

const open = (latest = 100) =>
  openForm(SLTrading, {
    orderType: 'stop_limit_pro',
    symbol: { ...pairOf('ETH'), limit: { amount: { min: 0.01 } } },
    ticker: { latest } as never,
    leverageCoinInfo: { quota: 40, accountQuota: 200 },
  });

const typeFigures = async (trigger: string, price: string, amount: string) => {
  await type(/^order_trigger_price/, trigger);
  await type(/^trade_(buy|sell)_price/, price);
  await type(/^trade_(buy|sell)_amount/, amount);
};

test('the order waits for the price to rise or to fall to its trigger', async () => {
  const { sent } = await open();
  // The trigger equals the market price of 100 and counts as a rise, direction 1; the later 99 is
  // below it and gives -1. The comma is accepted as a decimal point, and the cost of 0.4 × 90.5 =
  // 36.2 stays within the quota of 40.
  await typeFigures('100', '90,5', '0.4');
  await press('trade_buy');
  await press('trade_sell');
  await typeFigures('99', '98', '1');
  await press('trade_sell');
  expect(sent.map(({ STProParams }) => STProParams)).toMatchObject([
    { side: 'buy', condition: '100', condition_direction: '1', price: '90.5', amount: '0.4' },
    { side: 'sell', condition: '99', condition_direction: '-1', price: '98', amount: '1' },
  ]);
});

test('a quantity stays while the user types another price', async () => {
  const { sent } = await open(0);
  await typeFigures('100', '90', '0.4');
  // Includes an empty price, zero and a half-typed number, none of which may clear or recalculate
  // the quantity.
  for (const price of ['', '0', '0.', '0.5', '80']) {
    await type(/^trade_buy_price/, price);
    expect(fieldValues()).toEqual(['100', price, '0.4']);
  }
  await press('trade_buy');
  // Without a market price, it isn't known whether the price must rise or fall to the trigger, so
  // nothing is sent.
  screen.getByText('trade_query_ticker_error');
  expect(sent).toEqual([]);
});

test('the remaining quota is shown and enforced for purchases', async () => {
  const { sent } = await open();
  screen.getByText('40 USDT');
  // Costs 0.45 × 100 = 45, which is above the quota of 40.
  await typeFigures('100', '100', '0.45');
  await press('trade_buy');
  screen.getByText('trade_cost_than_leverage_amount 40');
  // This press only switches to selling, where the quota doesn't apply. The second one sends the
  // same figures.
  await press('trade_sell');
  expect(screen.queryByText('40 USDT')).toBeNull();
  await press('trade_sell');
  expect(sent).toMatchObject([{ STProParams: { side: 'sell', amount: '0.45' } }]);
});
