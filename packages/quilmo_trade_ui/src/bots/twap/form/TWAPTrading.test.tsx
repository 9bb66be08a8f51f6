/*
 * Checks the TWAP form by typing slices, pressing its buttons and comparing the requests in sent
 * with the inputs left on screen. The open helper renders it with an API that answers the limit
 * query at once, so the minimum is there before a test types.
 */
import { createFakeAPI } from '@kestrelvane/trade_lib';
import { screen } from '@testing-library/react';
import { of } from 'rxjs';
import { expect, test } from 'vitest';
import { fieldValues, press, type } from '../../../__fixtures__/formHands';
import { openForm, pairOf } from '../../__fixtures__/openForm';
import type { CopiedOrder } from '../../create/BaseTradingProps';
import { TWAPTrading } from './TWAPTrading';

const open = async (exchangeOrder?: CopiedOrder) => {
  // The minimum cost of 1.231 appears as 1.24 in the label: it is rounded up, since 1.23 would
  // fall below the limit.
  const limits = { cost: { min: 1.231 }, amount: { min: 0.01 } };
  return openForm(TWAPTrading, {
    orderType: 'twap',
    symbol: { ...pairOf('ETH'), precisionCost: 0 },
    exchangeOrder,
    tradeAPI: { queryAipLimit: () => of(limits) },
  });
};

/**
 * The form has two radio groups, so this returns the selected side first and the selected interval
 * second.
 */
const selected = () =>
  screen.getAllByRole('radio', { checked: true }).map(({ textContent }) => textContent);
const typeSlices = async (slice: string, count: string) => {
  await type(/per_time_label/, slice);
  await type(/^grid_transaction/, count);
};

test('each side keeps its own inputs, and its volume is sent in its own coin', async () => {
  const { sent } = await open();
  screen.getByLabelText(/>=1.24 USDT/);
  await typeSlices('1,24', '10');
  screen.getByText('12.4 USDT');
  await press('trade_sell');
  screen.getByText('1.2345 ETH');
  expect(fieldValues()).toEqual(['', '']);
  await typeSlices('0.123', '3');
  await press('5grid_order_lasting_minute');
  await press('trade_buy');
  // The purchase still has its 10 seconds, though 5 minutes were picked for the sale: the interval
  // belongs to a side, like the amounts.
  expect([...selected(), ...fieldValues()]).toEqual([
    'trade_buy',
    '10grid_order_lasting_second',
    '1.24',
    '10',
  ]);
  // Creating the purchase also clears the sale's inputs. They are typed again, and the sale goes
  // out with the initial interval of 10 seconds, not 5 minutes. Its volume is 0.123 times 3, or
  // 0.369 ETH.
  await press('trade_create');
  await press('trade_sell');
  await typeSlices('0.123', '3');
  await press('trade_create');
  const pair = { type: 'twap', base: 'ETH', quote: 'USDT' };
  expect(sent.map(({ twapParam }) => twapParam)).toEqual([
    { ...pair, total_volume: 12.4, total_times: 10, side: 'buy', interval: 10 },
    { ...pair, total_volume: 0.369, total_times: 3, side: 'sell', interval: 10 },
  ]);
});

// Buying 26 slices of 2 USDT costs 52 USDT, more than the balance. Rows without a message only
// check that nothing is sent.
test.each([
  ['', '3', 'trade_error_input_pre_buy_count'],
  ['2', '', 'trade_error_input_total_times_count'],
  ['2', '26', 'gridPro_err_not_enough_balance'],
  ['2', '0', undefined],
  // The minimum is 1.24. The field shows the error by its colour only.
  ['1.23', '3', undefined],
])('invalid slices of %j, %j times, are not sent', async (slice, count, message) => {
  const { sent } = await open();
  await typeSlices(slice, count);
  await press('trade_create');
  if (message) screen.getByText(message);
  expect([sent, fieldValues()]).toEqual([[], [slice, count]]);
});

test('the amounts are not used with another exchange key', async () => {
  const { change } = await open();
  await press('trade_sell');
  await typeSlices('2', '3');
  await change({ tradeAPI: createFakeAPI('quilmo.v2') });
  // Only the amounts are cleared; the selected side survives the change of key.
  expect([selected()[0], ...fieldValues()]).toEqual(['trade_sell', '', '']);
});

test('a copied bot fills in its side and its number of slices', async () => {
  await open({ exchangeTWAPOrder: { side: 'sell', interval: 45, totalTimes: 7 } });
  // The copied interval of 45 is not taken over, and the 10-second choice stays selected. The
  // amount per slice stays empty for the user to enter.
  expect([...selected(), ...fieldValues()]).toEqual([
    'trade_sell',
    '10grid_order_lasting_second',
    '',
    '7',
  ]);
});
