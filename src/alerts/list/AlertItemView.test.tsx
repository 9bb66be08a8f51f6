/*
 * Renders a single pending alert and looks for its price twice: in the visible text and in the
 * label of the delete button.
 */
import { NavigationContainer } from '@react-navigation/native';
import { render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { InApp } from '../../start/__fixtures__/InApp';
import { startApp } from '../../start/__fixtures__/phone';
import { AlertDirection, AlertStatus } from '../alertService';
import { AlertItemView } from './AlertItemView';

// The number 0.14567 must keep its five decimals, while the text 3100.5 is filled up to two and
// gets a thousands separator. Both forms of price occur, because `price` may be a number or a
// string.
it.each([
  [0.14567, '0.14567'],
  ['3100.5', '3,100.50'],
])('shows an alert at %s with all its decimals, also for screen readers: %s', (price, text) => {
  const pair = { exchange: 'binance', base: 'DOGE', quote: 'USDT' };
  const alert = {
    ...pair,
    id: 1,
    price,
    direction: AlertDirection.up,
    status: AlertStatus.pending,
  };
  startApp();
  render(
    <NavigationContainer>
      <AlertItemView item={alert} />
    </NavigationContainer>,
    { wrapper: InApp },
  );
  expect(screen.getByText(`${text} USDT`)).toBeTruthy();
  const label = `grid_detail_delete: DOGE / USDT, Binance, above ${text} USDT`;
  expect(screen.getByRole('button', { name: label })).toBeTruthy();
});
