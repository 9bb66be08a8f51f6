/*
 * Checks the depth chart's calculations on small books: running totals, price range and header
 * texts.
 */
import { expect, test } from 'vitest';
import { balanceTotalRange, depthCurves, spreadTexts } from './depthCurves';

/**
 * Each level has quantity 2, so totals count up 2, 4, 6.
 */
const levels = (...prices: number[]) => prices.map((price) => ({ price, quantity: 2 }));

test('both curves ascend by price, and add up quantities from the best price on', () => {
  expect(depthCurves({ bids: levels(99, 98, 95), asks: levels(101, 104) })).toEqual({
    bidEntrys: [
      { x: 95, y: 6 },
      { x: 98, y: 4 },
      { x: 99, y: 2 },
    ],
    askEntrys: [
      { x: 101, y: 2 },
      { x: 104, y: 4 },
    ],
  });
});

test.each([
  ['the wider bids', levels(99, 95), levels(101, 104), [95, 105]],
  ['the wider asks', levels(99, 98), levels(101, 107), [93, 107]],
  ['bids alone', levels(99, 95), [], [95, 103]],
  ['asks alone', [], levels(101, 104), [98, 104]],
])('with %s, both sides get the same width', (_name, bids, asks, range) => {
  // With the wider bids, the best prices are 99 and 101 and the bids span 4: 99 - 4 = 95, and 99 +
  // 4 + the gap of 2 = 105.
  expect(balanceTotalRange(depthCurves({ bids, asks }))).toEqual(range);
});

// 0.00000012 must not appear as `1.2e-7`, which plain string conversion would give.
test.each([
  [levels(100), levels(100.5), { bid: '100', ask: '100.5', spread: '0.50%' }],
  [levels(100), levels(100), { bid: '100', ask: '100', spread: '0.00%' }],
  [levels(0.00000012), [], { bid: '0.00000012', ask: '--', spread: '--' }],
  [[], levels(1), { bid: '--', ask: '1', spread: '--' }],
])('shows bids %j and asks %j as %j', (bids, asks, texts) => {
  expect(spreadTexts({ bids, asks })).toEqual(texts);
});
