/*
 * Tests stop-limit orders from the form to the request. `formOf` renders the hook with a valid
 * purchase in which single fields are replaced, and `getCreateOrderRequest` then either throws or
 * builds the request. The default order costs 0.05 × 20000 = 1000 USDT, exactly the balance, so
 * the smallest increase already breaks a bound.
 */
import { ExchangeOrderSide, ExchangeOrderType } from '@kestrelvane/trade_lib';
import { renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import { $st, btcUsdt } from '../__fixtures__/forms';
import { SLProProcessor } from './SLProProcessor';

const { buy, sell } = ExchangeOrderSide;

interface Form {
  side?: ExchangeOrderSide;
  trigger?: string;
  price?: string;
  amount?: string;
  holding?: number;
  /**
   * Without quotas, the form gets no leverage information at all.
   */
  quotas?: [quota: number, accountQuota: number];
}

/** The form with a balance of 1.5 BTC and 1000 USDT, after the amount was entered last. */
function formOf(form: Form) {
  const { side = buy, trigger = '20000', price = '20000', amount = '0.05', quotas } = form;
  const { result, rerender } = renderHook(
    ({ amountInput }) =>
      SLProProcessor.useUserParams(
        side,
        trigger,
        price,
        amountInput,
        0,
        1.5,
        1000,
        btcUsdt,
        ExchangeOrderType.SL_Pro,
        form.holding ?? 0,
        quotas && { quota: quotas[0], accountQuota: quotas[1] },
      ),
    { initialProps: { amountInput: '' } },
  );
  // The second render differs from the first in the amount alone, as if the user had typed it
  // while the slider rested.
  rerender({ amountInput: amount });
  return result.current;
}

const now = '21000';

test.each<[Form, string | undefined, string]>([
  [{ trigger: '' }, now, 'trade_params_not_fill_enough'],
  [{ price: '' }, now, 'trade_params_not_fill_enough'],
  // The minimum cost of an order is 5 USDT: at a price of 20000 this is 0.00025 BTC.
  [{ amount: '0.00024' }, now, 'trade_error_low_amount {"amount":"0.00025 BTC"}'],
  [{ amount: '0.05001' }, now, 'trade_error_balance_not_enough'],
  [{ side: sell, amount: '1.50001' }, now, 'trade_error_balance_not_enough'],
  [{}, undefined, 'trade_query_ticker_error'],
  [{ quotas: [999, 5000] }, now, 'trade_cost_than_leverage_amount {"amount":999}'],
  // Coins that the user holds already are valued at the limit price.
  [
    { quotas: [1000, 5000], holding: 0.21 },
    now,
    'trade_cost_than_leverage_pair_limit {"amount":5000}',
  ],
])('shows an error for %j at a price of %s: %s', (form, price, message) => {
  // Rendered outside the `expect` callback, so that a failure of the hook can't pass for the
  // expected rejection. In the last row, the holding is worth 0.21 × 20000 = 4200, and with the
  // order's 1000 it exceeds 5000.
  const params = formOf(form);
  expect(() => SLProProcessor.getCreateOrderRequest(params, price, $st)).toThrow(message);
});

test.each([
  ['21000', '1'],
  ['20999.99', '-1'],
])('sends a trigger price of %s with the direction %s', (trigger, condition_direction) => {
  // Both quotas are used up exactly: the order costs 1000, and 0.2 × 20000 + 1000 = 5000. Reaching
  // a quota is therefore still allowed. A trigger equal to the current price counts as upward.
  const params = formOf({ trigger, quotas: [1000, 5000], holding: 0.2 });
  expect(SLProProcessor.getCreateOrderRequest(params, now, $st)).toEqual({
    type: 'stop_limit_pro',
    base: 'BTC',
    quote: 'USDT',
    side: 'buy',
    condition: trigger,
    condition_direction,
    conditionType: 'limit',
    price: '20000',
    amount: '0.05',
    quantity: null,
  });
});
