import type { OrderBook } from '@kestrelvane/trade_lib';
import { act, fireEvent, screen } from '@testing-library/react';
import { NEVER, type Observable, of, throwError } from 'rxjs';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { renderInTheme, lightTheme as theme } from '../../__fixtures__/renderInTheme';
import { CheckMarketTradingCost } from './CheckMarketTradingCost';

const symbol = { base: 'BTC', quote: 'USDT' };
const $st = (id: string) => id;
/** 9.5 coins lie within a tenth of the price of 100. */
const book: OrderBook = {
  ...symbol,
  asks: [
    { price: 101, quantity: 4 },
    { price: 110, quantity: 5.5 },
    { price: 110.1, quantity: 1000 },
  ],
  bids: [],
};

const market = (books: Observable<OrderBook>) => ({ getDepthDataObservable: () => books });

function check(
  books: Observable<OrderBook>,
  ...order: ['buy' | 'sell', string, 'buy' | 'sell' | 'cost']
) {
  const heard: unknown[] = [];
  const [side, quantity, tradeType] = order;
  act(() => {
    CheckMarketTradingCost(
      symbol,
      100,
      side,
      market(books),
      quantity,
      tradeType,
      theme,
      $st,
    ).subscribe({
      next: (goesOn) => heard.push(goesOn),
      complete: () => heard.push('end'),
    });
  });
  return heard;
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test.each([
  ['buy', '9.5', 'buy', false],
  ['buy', '9.51', 'buy', true],
  ['buy', '950', 'cost', false],
  ['buy', '1000', 'cost', true],
  // There are no bids.
  ['sell', '0.001', 'sell', true],
] as const)('a %s of %s in "%s" mode asks first: %s', (side, quantity, tradeType, asks) => {
  renderInTheme(null);
  const heard = check(of(book), side, quantity, tradeType);
  expect(heard).toEqual(asks ? [] : [true, 'end']);
  if (!asks) return;
  fireEvent.click(screen.getByText(side === 'buy' ? 'still_continue' : 'create_order_repeat'));
  expect(heard).toEqual([side === 'buy', 'end']);
});

test('a book that fails or never comes holds no order up', () => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  renderInTheme(null);
  expect(
    check(
      throwError(() => new Error('closed')),
      'buy',
      '1000',
      'buy',
    ),
  ).toEqual([true, 'end']);
  const heard = check(NEVER, 'buy', '1000', 'buy');
  vi.advanceTimersByTime(1499);
  expect(heard).toEqual([]);
  vi.advanceTimersByTime(1);
  expect(heard).toEqual([true, 'end']);
});
