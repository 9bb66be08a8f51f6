/*
 * Drives the form of trailing buys and sales as a user would: openForm renders it, the helpers
 * type into fields found by their labels, and press activates a button or tag. The tests then
 * compare the requests collected in sent and the texts left in the three fields. Those fields are
 * read in the order trigger price, percentage, investment.
 */
import { screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { fieldValues, press, type } from '../../../__fixtures__/formHands';
import { openForm, pairOf } from '../../__fixtures__/openForm';
import type { CopiedOrder } from '../../create/BaseTradingProps';
import { TrailingBuySell } from './TrailingBuySell';

/**
 * A purchase may cost 5 to 40 quote coins, and a sale may be 0.01 to 1 base coins. The error cases
 * below step just outside, with 4, 41 and 1.1.
 */
const symbol = {
  ...pairOf('ETH'),
  limit: { spending: { min: 5, max: 40 }, dumping: { min: 0.01, max: 1 } },
};

const open = (side: 'buy' | 'sell', exchangeOrder?: CopiedOrder) =>
  openForm(TrailingBuySell, {
    orderType: side === 'buy' ? 'trailing_buy' : 'trailing_sell',
    side,
    symbol,
    exchangeOrder,
  });

const typeFigures = async (trigger: string, percent: string, invest: string) => {
  await type(/^order_trigger_price/, trigger);
  // The percentage label differs between the sides, but ends with "(%)" on both.
  await type(/\(%\)$/, percent);
  await type(/trade_invest_range_min/, invest);
};

test('a purchase is entered in quote coins, a sale in base coins, and both are sent as smart trades', async () => {
  const { sent, change } = await open('buy');
  // The percentage field keeps one decimal, so 12,34 becomes 12.3 and is sent as the fraction
  // 0.123. Spending 10 USDT at 25 buys 0.4 ETH.
  await typeFigures('25', '12,34', '10');
  screen.getByText('0.4 ETH');
  await press('trade_create');
  expect(fieldValues()).toEqual(['', '', '']);

  await change({ side: 'sell' });
  screen.getByText('= 1.234 ETH');
  await typeFigures('25', '5', '0.2');
  screen.getByText('= 5 USDT');
  await press('trade_create');
  const block = { type: 'smart_trade', base: 'ETH', quote: 'USDT', loss_stop: '0' };
  expect(sent.map(({ smartTradeParams }) => smartTradeParams)).toEqual([
    {
      ...block,
      smart_type: 'smart_trade_buy_only',
      buy: '25',
      trigger: '0',
      amount: '10',
      trailing_percentage: '0',
      trailing_buy_percent: '0.123',
    },
    {
      ...block,
      smart_type: 'smart_trade_sell_only',
      buy: '0',
      trigger: '25',
      amount: '0.2',
      trailing_percentage: '0.05',
    },
  ]);
});

// A percentage of 0.0 counts as missing. An investment of 51 exceeds both the maximum of 40 and
// the balance of 50, and the message about the balance wins.
test.each([
  ['buy', '', '5', '10', 'trade_input_param_please order_trigger_price'],
  ['buy', '25', '5', '', 'trade_input_param_please trade_purchase_volume'],
  ['buy', '25', '0.0', '10', /^trade_input_param_please .*trailing_percent/],
  ['buy', '25', '100', '10', 'trade_trailing_percent_range_error 0% 100%'],
  ['buy', '25', '5', '4', 'trade_error_low_cost 5 USDT'],
  ['buy', '25', '5', '41', 'trade_error_high_cost 40 USDT'],
  ['buy', '25', '5', '51', 'not_enough_balance'],
  ['sell', '25', '5', '1.1', 'trade_error_high_amount 1 ETH'],
] as const)(
  'a %s at %s by %s per cent of %s shows an error',
  async (side, trigger, percent, invest, message) => {
    const { sent } = await open(side);
    await typeFigures(trigger, percent, invest);
    await press('trade_create');
    screen.getByText(message);
    // A refused order sends nothing and leaves the typed texts for the user to correct.
    expect([sent, fieldValues()]).toEqual([[], [trigger, percent, invest]]);
  },
);

test('a copied bot fills in its prices, and a new pair clears the inputs', async () => {
  const { change } = await open('buy', {
    exchangeSmartTradeOrder: {
      smartType: 'smart_trade_buy_only',
      buy: 90,
      trigger: 0,
      trailingPercentage: 0,
      trailingBuyPercent: 0.07,
      lossStop: 0,
    },
  });
  // The fraction 0.07 is shown as 7 per cent. The investment stays empty, as it is not copied.
  expect(fieldValues()).toEqual(['90', '7', '']);
  await press('trade_all');
  expect(fieldValues()[2]).toBe('50');
  await change({ symbol: pairOf('BTC'), exchangeOrder: undefined });
  expect(fieldValues()).toEqual(['', '', '']);
});
