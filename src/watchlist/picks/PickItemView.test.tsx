/*
 * Renders one favourite row and checks its text when the ticker has a price in the quote currency
 * but none in dollars.
 */
import type { Ticker } from '@kestrelvane/trade_lib';
import { NavigationContainer } from '@react-navigation/native';
import { render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { InApp } from '../../start/__fixtures__/InApp';
import { startApp } from '../../start/__fixtures__/phone';
import { PickItemView } from './PickItemView';

it('shows no price in the user’s currency while the price in dollars is unknown', () => {
  startApp();
  render(
    <NavigationContainer>
      <PickItemView
        symbol={{ exchange: 'kucoin', base: 'KCS', quote: 'EUR' }}
        ticker={{ latest: 4 } as Ticker}
        haveBalance={false}
        haveBot={false}
        haveAlert={false}
      />
    </NavigationContainer>,
    { wrapper: InApp },
  );
  // `textContent` joins the two price lines without a space: `--` for the unknown `fiat`, then
  // `4.0000 EUR` for `latest`.
  expect(screen.getByRole('button').textContent).toMatch(/--4\.0000 EUR/);
});
