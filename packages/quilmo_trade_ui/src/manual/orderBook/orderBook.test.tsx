/*
 * Tests the order book on screen, from the host's depth hook to the event that a tapped row emits.
 * The hooks here stand in for the host and return fixed books. Further tests check the reset of
 * the decimals, the names for screen readers and the percentage of the ratio bar.
 */
import { fireEvent, screen } from '@testing-library/react';
import { useLayoutEffect } from 'react';
import { DeviceEventEmitter } from 'react-native';
import { expect, onTestFinished, test } from 'vitest';
import { renderInTheme } from '../../__fixtures__/renderInTheme';
import { EventEmitterKey } from '../../bots/events/EventEmitterKey';
import { bidPercentOf } from './BidAskRatioBar';
import { TradeOrderBook } from './TradeOrderBook';

const btc = { base: 'BTC', quote: 'USDT', baseDisplay: 'BTC', precision: 2, amount: 3 };
const depth = {
  market: 'binance',
  base: 'BTC',
  quote: 'USDT',
  bids: [
    { price: 27000.45, quantity: 1.5 },
    { price: 27000.41, quantity: 0.25 },
  ],
  asks: [{ price: 27001.5, quantity: 3 }],
};
/**
 * Returns the same object each time, as the component's memo expects.
 */
const useDepth = () => depth;
const cheapBids = [0.4521, 0.452, 0.45].map((price) => ({ price, quantity: 1 }));
/**
 * Builds a new object on each call, so the book is merged again in every render.
 */
const useCheapDepth = () => ({ ...depth, bids: cheapBids });

test('sends the merged price of a tapped row, and resets the decimals for another pair', async () => {
  const offeredPrices: unknown[] = [];
  const subscription = DeviceEventEmitter.addListener(EventEmitterKey.orderbook, (price) =>
    offeredPrices.push(price),
  );
  // Runs even when an assertion fails, so the listener can't leak into other tests.
  onTestFinished(() => subscription.remove());
  const { rerender } = renderInTheme(<TradeOrderBook symbol={btc} useOrderBookData={useDepth} />);

  fireEvent.click(screen.getByText('27,000.45'));
  // The "2" is the box with the current decimals. Choosing 1 merges 27000.45 and 27000.41 into
  // 27000.4, with a quantity of 1.5 + 0.25 = 1.75. The screen shows separators, but the emitted
  // texts have none.
  fireEvent.click(screen.getByText('2'));
  fireEvent.click(await screen.findByText('1'));
  fireEvent.click(screen.getByText('27,000.4'));
  expect(screen.getByText('1.75')).toBeTruthy();
  expect(offeredPrices).toEqual(['27000.45', '27000.4']);

  // The list of pairs is loaded again now and then, which makes a new record of the same pair.
  rerender(<TradeOrderBook symbol={{ ...btc }} useOrderBookData={useDepth} />);
  // The record is new but its values are equal, so the choice of one decimal must survive.
  expect(screen.getByText('27,000.4')).toBeTruthy();
  rerender(<TradeOrderBook symbol={{ ...btc, base: 'ETH' }} useOrderBookData={useDepth} />);
  // The depth is unchanged; only the new base brings the two decimals back.
  expect(screen.getByText('27,000.45')).toBeTruthy();
});

const pepe = { ...btc, base: 'PEPE', precision: 8 };
const pepeDepth = { ...depth, bids: [{ price: 0.00001234, quantity: 1 }] };
const wasPepePriceRight: boolean[] = [];
const useDepthOf = (base: string) => {
  // Sees every state of the screen, even one that is corrected at once.
  useLayoutEffect(() => {
    // Layout effects run after the DOM has changed but before the browser paints. `queryByText`
    // returns null instead of throwing, so a wrong state is recorded as false.
    if (base === 'PEPE') wasPepePriceRight.push(screen.queryByText('0.00001234') !== null);
  });
  return base === 'PEPE' ? pepeDepth : depth;
};

test('rounds the first prices of another pair to the decimals of that pair', () => {
  const { rerender } = renderInTheme(<TradeOrderBook symbol={btc} useOrderBookData={useDepthOf} />);
  rerender(<TradeOrderBook symbol={pepe} useOrderBookData={useDepthOf} />);
  // Fails on a single false, and also when nothing was recorded.
  expect(new Set(wasPepePriceRight)).toEqual(new Set([true]));
});

test('shows all decimals of a price below 1, so that the column is even', () => {
  const ada = { ...btc, base: 'ADA', precision: 4 };
  renderInTheme(<TradeOrderBook symbol={ada} useOrderBookData={useCheapDepth} />);
  for (const price of ['0.4521', '0.4520', '0.4500']) expect(screen.getByText(price)).toBeTruthy();
});

test('names bids, asks and the menu of decimals for screen readers', () => {
  renderInTheme(<TradeOrderBook symbol={btc} useOrderBookData={useDepth} />);
  const names = [
    'order_book_decimals: 2',
    /^order_book_bids.*27,000.45/,
    /^order_book_asks.*27,001.50/,
  ];
  // Exactly one match each: the names must not be repeated on nested elements.
  for (const name of names) expect(screen.getAllByRole('button', { name })).toHaveLength(1);
});

// Without volume the bar is split evenly. Fractions are cut off, so 62.9 gives 62, yet 0.29 must
// give 29 although 0.29 * 100 is 28.999999999999996.
test.each([
  [0, 0, 50],
  [62.9, 37.1, 62],
  [0, 3, 0],
  [0.29, 0.71, 29],
])('shows bids of %d and asks of %d as %d percent bids', (bidTotal, askTotal, percent) => {
  expect(bidPercentOf({ bidTotal, askTotal })).toBe(percent);
});
