/*
 * Tests the fast order book merge in two ways. Fixed books with results worked out by hand cover
 * rounding, visible rows and number texts. Random books are then merged twice, by the fast version
 * and by the slow decimal version, and both results must be equal.
 */
import { expect, test } from 'vitest';
import { mergeInDecimals } from './__fixtures__/mergeInDecimals';
import { transferOrderbookToOrderbookView } from './mergeOrderbook';

const side = (...levels: [price: number, quantity: number][]) =>
  levels.map(([price, quantity]) => ({ price, quantity }));

test('rounds bids down and asks up, and adds the quantities of merged levels', () => {
  // At one decimal, bids of 100.19 and 100.11 both become 100.1. Their quantities must give 0.8,
  // although 0.1 + 0.7 is 0.7999999999999999 in plain numbers.
  const book = {
    bids: side([100.19, 0.1], [100.11, 0.7], [99.99, 0.2]),
    asks: side([100.21, 1], [100.29, 2], [100.31, 3]),
  };
  expect(transferOrderbookToOrderbookView(book, 5, 1, 4)).toEqual({
    bids: [
      { price: '100.1', volume: '0.8', totalVolume: '0.8', scale: 0.8 },
      { price: '99.9', volume: '0.2', totalVolume: '1', scale: 1 },
    ],
    asks: [
      { price: '100.3', volume: '3', totalVolume: '3', scale: 0.5 },
      { price: '100.4', volume: '3', totalVolume: '6', scale: 1 },
    ],
    bidTotalVolume: 1,
    askTotalVolume: 6,
  });
});

test('computes the depth bars from the visible rows only', () => {
  // Eight bids of quantity 1, of which five are shown: the total is 5, not 8, so each row adds
  // 0.2.
  const bids = side(...Array.from({ length: 8 }, (_, i): [number, number] => [100 - i, 1]));
  const { bids: rows, bidTotalVolume } = transferOrderbookToOrderbookView(
    { bids, asks: side([101, 0], [102, 0]) },
    5,
    2,
    2,
  );
  expect(rows.map(({ scale }) => scale)).toEqual([0.2, 0.4, 0.6, 0.8, 1]);
  expect(bidTotalVolume).toBe(5);
});

// `String(1e-8)` would give "1e-8", a NaN price has to appear as 0, and the last quantity is too
// large to be a whole number of 1e-8 units below the exact limit.
test.each([
  [{ price: 0.00000012345, quantity: 1e-8 }, 9, 8, { price: '0.000000123', volume: '0.00000001' }],
  [{ price: Number.NaN, quantity: 0 }, 2, 2, { price: '0', volume: '0' }],
  [{ price: 12.5, quantity: 123456789012.123 }, 0, 2, { price: '12', volume: '123456789012.12' }],
])('writes %j without an exponent', (level, priceDecimals, amountDecimals, row) => {
  const book = { bids: [level], asks: [] };
  const { bids } = transferOrderbookToOrderbookView(book, 1, priceDecimals, amountDecimals);
  expect(bids).toEqual([expect.objectContaining(row)]);
});

/**
 * Creates a random number generator. The same seed gives the same numbers, so that a failure can be
 * reproduced.
 */
const randomNumbers = (seed: number) => () => {
  // The product stays below 2 ** 53, so it is exact. A seed of 0 would give 0 forever.
  seed = (seed * 48271) % 2147483647;
  return seed / 2147483647;
};

test('merges random order books exactly like a merge with decimals only', () => {
  const random = randomNumbers(20);
  // About one number in ten may get up to 15 decimals instead of 8, so that the slower
  // `SafeDecimal` path is compared too.
  const figure = (size: number) =>
    Number((random() * 10 ** size).toFixed(Math.floor(random() * (random() > 0.9 ? 16 : 9))));
  for (let round = 0; round < 3000; round += 1) {
    // Ranges from -5 to 6, so prices may be tiny or have six digits before the point.
    const size = Math.floor(random() * 12) - 5;
    const levels = (direction: 1 | -1) =>
      Array.from({ length: Math.floor(random() * 30) }, () => ({
        price: figure(size),
        quantity: figure(Math.floor(random() * 9) - 3),
      })).sort((a, b) => (a.price - b.price) * direction);
    // The merge expects the best price first: bids descend, asks ascend.
    const book = { bids: levels(-1), asks: levels(1) };
    const decimals = Math.floor(random() * 10);
    const amount = Math.floor(random() * 9);
    expect(transferOrderbookToOrderbookView(book, 10, decimals, amount), `round ${round}`).toEqual(
      mergeInDecimals(book, 10, decimals, amount),
    );
  }
});
