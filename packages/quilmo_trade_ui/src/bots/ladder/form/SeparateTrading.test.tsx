/*
 * Drives the ladder form as a user would: fields are typed into, buttons are tapped, and the
 * messages, the remaining inputs and the order requests are compared. The mocked
 * `createOrderObservable` decides how each request ends, so the tests cover partial success, lost
 * answers, a missing session and a refused preparation. The last test covers prices far from the
 * market, where a dialog stands between the tap and the first request.
 */
import type { CreateOrderRequest } from '@kestrelvane/trade_lib';
import { screen } from '@testing-library/react';
import { of, throwError } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { fieldValues, press, type } from '../../../__fixtures__/formHands';
import { balanceOf, openForm } from '../../__fixtures__/openForm';
import { orderCreated } from '../../events/botEvents';
import { SeparateTrading } from './SeparateTrading';

// Vitest hoists this call above the imports, so the form already loads with the fixture sheet.
vi.mock(
  '../../../kit/sheets/BottomSheet',
  () => import('../../../kit/sheets/__fixtures__/BottomSheet'),
);

test('each order of a ladder is placed separately, and one message lists those that fail', async () => {
  const placed: unknown[] = [];
  const { change } = await openForm(SeparateTrading, {
    side: 'buy',
    balance: balanceOf(0, 1000),
    tradeAPI: {
      createOrderObservable: ({ customParam: order }: CreateOrderRequest) => {
        if (order?.price !== '80') return throwError(() => ({ code: 12345, message: 'Odd' }));
        // Runs only for the accepted price, so the list holds confirmed orders and not mere
        // attempts.
        placed.push([order?.price, order?.amount]);
        return of({ status: 0 });
      },
    },
  });
  await press('separate_buy');
  screen.getByText('trade_input_param_please grid_order_low');

  await type('trade_lower_price', '80');
  await type('trade_upper_price', '100');
  await type('2-10', '3');
  await type(/^grid_investment_quantity_per_grid/, '0,5');
  // Three orders at 80, 90 and 100 of 0.5 each: 0.5 × 270 = 135. The decimal comma has been read
  // as a point.
  screen.getByText('= 135 USDT');
  await press('separate_buy');
  // Both failures have the same reason, so they share one sentence that lists both prices.
  await screen.findByText(/^sepatate_trading_create_error 90, 100 /);
  expect(placed).toEqual([['80', '0.5']]);
  // One placed order out of three is enough to empty the inputs.
  expect(fieldValues()).toEqual(['', '', '', '']);

  await press('grid_geometric');
  await type('trade_lower_price', '80');
  // The side is part of the origin of the inputs, so a new side resets them. The spacing is held
  // in separate state and stays.
  await change({ side: 'sell' });
  expect(fieldValues()[0]).toBe('');
  expect(screen.getByRole('radio', { checked: true }).textContent).toBe('grid_geometric');
});

test('a quick second tap places no second ladder when the first answers were lost', async () => {
  const sent: unknown[] = [];
  await openForm(SeparateTrading, {
    side: 'buy',
    balance: balanceOf(0, 1000),
    tradeAPI: {
      createOrderObservable: ({ customParam: order }: CreateOrderRequest) => {
        sent.push(order?.price);
        // Counts as a lost answer, not as a refusal, so no order is retried: each price is sent
        // once.
        return throwError(() => 'Bad Gateway');
      },
    },
  });
  await type('trade_lower_price', '80');
  await type('trade_upper_price', '100');
  await type('2-10', '2');
  await type(/^grid_investment_quantity_per_grid/, '0,5');
  await press('separate_buy');
  await screen.findByText(/trade_create_order_answer_lost/);
  // The orders may exist already, so this tap must not send them again. The inputs stay too.
  await press('separate_buy');
  expect(sent).toEqual(['80', '100']);
  expect(fieldValues()[0]).toBe('80');
});

test.each([
  ['the user is no longer signed in', { tradeAPI: { createOrderObservable: () => of(undefined) } }],
  ['the key may not trade', { prepareCreateOrder: () => of(false) }],
])('reports no placed orders and keeps the inputs when %s', async (_, props) => {
  const onOrderCreated = vi.fn();
  const subscription = orderCreated.events.subscribe(onOrderCreated);
  const balance = balanceOf(0, 1000);
  const { sent } = await openForm(SeparateTrading, { side: 'buy', balance, ...props });
  await type('trade_lower_price', '80');
  await type('trade_upper_price', '100');
  await type('2-10', '2');
  await type(/^grid_investment_quantity_per_grid/, '0.5');
  await press('separate_buy');
  subscription.unsubscribe();
  expect(sent).toEqual([]);
  expect(onOrderCreated).not.toHaveBeenCalled();
  expect(screen.queryByText('trade_create_order_success')).toBeNull();
  // With zero orders placed, the user can correct the inputs or try again.
  expect(fieldValues()).toEqual(['80', '100', '2', '0.5']);
});

test.each([
  // The last price is 100. Each ladder has a price that is too far from it: more than double, or
  // less than half. The user has only the coin that the ladder spends.
  { side: 'buy', lower: '90', upper: '200.01', balance: balanceOf(0, 1000) },
  { side: 'sell', lower: '49.99', upper: '110', balance: balanceOf(1, 0) },
] as const)(
  'a ladder to $side from $lower to $upper asks for one confirmation before the first order',
  async ({ side, lower, upper, balance }) => {
    const { sent } = await openForm(SeparateTrading, { side, balance });
    await type('trade_lower_price', lower);
    await type('trade_upper_price', upper);
    await type('2-10', '2');
    await type(/^grid_investment_quantity_per_grid/, '0.5');
    await press(`separate_${side}`);
    // Cancelling ends the run without a request and leaves the button usable for the next attempt.
    await press('trade_cancel');
    expect(sent).toEqual([]);

    await press(`separate_${side}`);
    await press('trade_enter');
    // One confirmation releases both orders, although only the farthest price was compared.
    expect(sent.map(({ customParam }) => customParam?.price)).toEqual([lower, upper]);
  },
);
