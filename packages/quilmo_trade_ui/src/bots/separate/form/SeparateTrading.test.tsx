/*
 * Drives the ladder form as a user would, against a fake trade API that records orders and fails
 * on purpose. One test covers a ladder that is partly placed, the other a ladder whose orders may
 * or may not exist. What stays in the form afterwards is checked in both.
 */
import type { CreateOrderRequest } from '@kestrelvane/trade_lib';
import { screen } from '@testing-library/react';
import { of, throwError } from 'rxjs';
import { expect, test } from 'vitest';
import { figures, press, type } from '../../../__fixtures__/formHands';
import { balanceOf, openForm } from '../../__fixtures__/openForm';
import { SeparateTrading } from './SeparateTrading';

test('each order of a ladder is placed for itself, and those that fail are named together', async () => {
  const placed: unknown[] = [];
  const { change } = await openForm(SeparateTrading, {
    side: 'buy',
    balance: balanceOf(0, 1000),
    tradeAPI: {
      createOrderObservable: ({ customParam: order }: CreateOrderRequest) => {
        // Accepts the lowest order alone, so the orders at 90 and 100 fail while the one at 80
        // goes through.
        if (order?.price !== '80') return throwError(() => ({ code: 12345, message: 'Odd' }));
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
  // Three orders from 80 to 100 lie at 80, 90 and 100. With 0.5 each that makes 270 * 0.5 = 135.
  // The amount is typed with a decimal comma and sent as "0.5".
  screen.getByText('= 135 USDT');
  await press('separate_buy');
  await screen.findByText(/^sepatate_trading_create_error 90, 100 /);
  expect(placed).toEqual([['80', '0.5']]);
  expect(figures()).toEqual(['', '', '', '']);

  await press('grid_geometric');
  await type('trade_lower_price', '80');
  // Changing the side empties the typed figures but keeps the chosen spacing.
  await change({ side: 'sell' });
  expect(figures()[0]).toBe('');
  expect(screen.getByRole('radio', { checked: true }).textContent).toBe('grid_geometric');
});

test('a ladder whose answers are lost may exist: a quick second tap places none', async () => {
  const sent: unknown[] = [];
  await openForm(SeparateTrading, {
    side: 'buy',
    balance: balanceOf(0, 1000),
    tradeAPI: {
      createOrderObservable: ({ customParam: order }: CreateOrderRequest) => {
        sent.push(order?.price);
        // A bare string instead of an object with a code counts as a lost answer. Repeating such
        // an order could place it twice, so each price must be sent just once.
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
  await press('separate_buy');
  expect(sent).toEqual(['80', '100']);
  expect(figures()[0]).toBe('80');
});
