/*
 * Feeds fixed order books to `CheckMarketTradingCost` and records what it emits, to pin down when
 * an order goes straight through and when a dialog asks first. `check` subscribes inside `act` and
 * returns an array that keeps filling, so a test can read it before and after a click or a step of
 * the fake clock.
 */
import type { OrderBook } from '@kestrelvane/trade_lib';
import { act, fireEvent, screen } from '@testing-library/react';
import { NEVER, type Observable, of, throwError } from 'rxjs';
import { beforeEach, expect, test, vi } from 'vitest';
import { renderInTheme, lightTheme as theme } from '../../__fixtures__/renderInTheme';
import { CheckMarketTradingCost } from './CheckMarketTradingCost';

const symbol = { base: 'BTC', quote: 'USDT' };
const $st = (id: string) => id;
/** An order book with 9.5 coins on sale at up to 10 % above the price of 100. */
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
  // Returned while the subscription may still be waiting for a dialog or a timer; later values
  // land in the same array. 'end' records completion.
  const events: unknown[] = [];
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
      next: (isConfirmed) => events.push(isConfirmed),
      complete: () => events.push('end'),
    });
  });
  return events;
}

beforeEach(() => void vi.useFakeTimers());

// At a price of 100, 950 USDT are 9.5 coins, exactly the 4 + 5.5 on sale up to 110, so no dialog
// opens. 1000 USDT are 10 coins, and the offer at 110.1 is too dear to count.
test.each([
  ['buy', '9.5', 'buy', false],
  ['buy', '9.51', 'buy', true],
  ['buy', '950', 'cost', false],
  ['buy', '1000', 'cost', true],
  // The order book has no bids, so every sale is too big for it.
  ['sell', '0.001', 'sell', true],
] as const)(
  'a %s of %s in "%s" mode opens a dialog first: %s',
  (side, quantity, tradeType, opensDialog) => {
    renderInTheme(null);
    const events = check(of(book), side, quantity, tradeType);
    expect(events).toEqual(opensDialog ? [] : [true, 'end']);
    if (!opensDialog) return;
    // The buy case accepts and the sell case declines, so both answers are checked.
    fireEvent.click(screen.getByText(side === 'buy' ? 'still_continue' : 'create_order_repeat'));
    expect(events).toEqual([side === 'buy', 'end']);
  },
);

test('goes on without asking when the order book fails to load or takes too long', () => {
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
  const events = check(NEVER, 'buy', '1000', 'buy');
  // `NEVER` delivers no book, so the result can only come from a time limit: nothing after 1499
  // ms, true at 1500 ms.
  vi.advanceTimersByTime(1499);
  expect(events).toEqual([]);
  vi.advanceTimersByTime(1);
  expect(events).toEqual([true, 'end']);
});
