/*
 * Checks that a new price renders the price change alone, by counting which texts are asked for.
 */
import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import { screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { renderInTheme } from '../../__fixtures__/renderInTheme';
import { CustomOrderHistoryCard } from './CustomOrderHistoryCard';

/**
 * Bought at 100, so prices of 105 and 110 are changes of 5 and 10 percent.
 */
const purchase = {
  base: 'BTC',
  baseDisplay: 'BTC',
  quote: 'USDT',
  orderType: 'limit',
  state: 'filled',
  timestamp: 1_700_000_000_000,
  exchangeCustomOrder: { side: 'buy', price: 100, amount: 1, avgDealPrice: 100, feeCoin: 'BTC' },
} as unknown as ExchangeOrder;

test('renders only the price change again for a new price', () => {
  // Returns the id as the text. Both renders share this function and the order, as the memo needs
  // unchanged props.
  const $st = vi.fn((id: string) => id);
  const cardAt = (latest: number) => (
    <CustomOrderHistoryCard exchangeOrder={purchase} ticker={{ latest }} $st={$st} />
  );
  const { rerender } = renderInTheme(cardAt(105));
  screen.getByText('+ 5%');
  $st.mockClear();
  rerender(cardAt(110));
  screen.getByText('+ 10%');
  // Any further id here would mean that the amounts and prices were rendered too.
  expect($st.mock.calls).toEqual([['trade_order_category_change']]);
});
