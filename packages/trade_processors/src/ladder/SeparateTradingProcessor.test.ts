/*
 * Tests the ladder of limit orders in three steps: the prices and the value that the hook derives
 * from the form, the error for each invalid form, and the finished requests. By default the form
 * buys 0.1 BTC at each of five prices from 100 to 200.
 */
import { ExchangeOrderSide, ExchangeOrderType, GRID_TYPE } from '@kestrelvane/trade_lib';
import { renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import { $st, btcUsdt } from '../__fixtures__/forms';
import { SeparateTradingProcessor } from './SeparateTradingProcessor';

const { buy, sell } = ExchangeOrderSide;

interface Form {
  range?: [bottom: string, top: string];
  count?: string;
  amount?: string;
  type?: GRID_TYPE;
  side?: ExchangeOrderSide;
  quota?: number;
  priceUnit?: number;
}

/** The form with a balance of 1.9 BTC and 100 USDT. */
const formOf = (form: Form) => {
  const {
    range = ['100', '200'],
    count = '5',
    amount = '0.1',
    side = buy,
    quota,
    priceUnit,
  } = form;
  // The ladder is computed while rendering, so the first result can be read without waiting.
  return renderHook(() =>
    SeparateTradingProcessor.useUserParams(
      range[1],
      range[0],
      count,
      amount,
      0,
      'text',
      form.type ?? GRID_TYPE.arithmetic,
      side,
      1.9,
      100,
      { ...btcUsdt, priceUnit },
      ExchangeOrderType.limit,
      0,
      150,
      quota === undefined ? undefined : { quota, accountQuota: 1000 },
    ),
  ).result.current;
};

// The default prices add up to 750, and 750 × 0.1 = 75. With a price unit of 5, the inner prices
// 133.33 and 166.67 become 130 and 165, but the value is still 600 × 0.1 = 60, from the prices
// before rounding.
test.each<[Form, string[], string]>([
  [{}, ['100', '125', '150', '175', '200'], '75'],
  [{ range: ['100', '400'], count: '3', type: GRID_TYPE.geometric }, ['100', '200', '400'], '70'],
  [{ count: '4', priceUnit: 5 }, ['100', '130', '165', '200'], '60'],
  [{ range: ['200', '100'] }, [], '0'],
  [{ count: '99999999' }, [], '0'],
])('%j makes a ladder of %j worth %s', (form, limitPrices, volume) => {
  expect(formOf(form)).toMatchObject({ limitPrices, volume });
});

test.each<[Form, string]>([
  [{ amount: '' }, 'trade_params_not_fill_enough'],
  [{ range: ['200', '200'] }, 'trade_bottom_need_lower_than_high'],
  [{ count: '1' }, 'separate_row_wrong {"min":2,"max":10}'],
  [{ count: '11', amount: '0.051' }, 'separate_row_wrong {"min":2,"max":10}'],
  // The minimum cost of an order is 5 USDT: at the lowest price of 100 this is 0.05 BTC.
  [{ amount: '0.04' }, 'trade_error_low_amount {"amount":"0.05 BTC"}'],
  [{ amount: '0.14' }, 'trade_error_balance_not_enough'],
  [{ amount: '0.5', count: '4', side: sell }, 'trade_error_balance_not_enough'],
  [{ quota: 74 }, 'trade_cost_than_leverage_amount {"amount":74}'],
])('shows an error for %j: %s', (form, message) => {
  const params = formOf(form);
  expect(() => SeparateTradingProcessor.getCreateOrderRequest(params, $st)).toThrow(message);
});

test('creates one order for each price, lowest first', () => {
  const order = { base: 'BTC', quote: 'USDT', side: 'buy', type: 'limit', amount: '0.1' };
  expect(SeparateTradingProcessor.getCreateOrderRequest(formOf({ count: '2' }), $st)).toEqual([
    { ...order, price: '100' },
    { ...order, price: '200' },
  ]);
  // Ten is the highest count allowed; at 0.06 each, the orders cost 1500 × 0.06 = 90 USDT.
  const ten = formOf({ count: '10', amount: '0.06' });
  expect(SeparateTradingProcessor.getCreateOrderRequest(ten, $st)).toHaveLength(10);
});
