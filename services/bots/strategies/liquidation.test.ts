import { expect, test } from 'vitest';
import { type Exposure, liquidationPrice } from './liquidation';

const levels = [80, 90, 100, 110, 120];

const priceWith = (
  held: Record<string, number>,
  owed: Record<string, number>,
  params: Partial<Exposure> = {},
) =>
  liquidationPrice(
    { held: (coin) => held[coin] ?? 0, owed: (coin) => owed[coin] ?? 0 },
    {
      base: 'BTC',
      quote: 'USDT',
      direction: -1,
      isFuture: false,
      levels,
      gap: 2,
      volume: 1,
      ...params,
    },
  );

test('includes the trades on the way to the liquidation price', () => {
  // While the price falls to 80, the grid buys until its 2 BTC and 170 USDT have become 4 BTC. The
  // debt is 200 USDT, or 210 with the required margin of 5 %. So the price is 210 / 4.
  expect(priceWith({ BTC: 2, USDT: 170 }, { USDT: 200 })).toBeCloseTo(52.5);
  // With a debt of 320 USDT, the liquidation price lies between the levels 80 and 90.
  expect(priceWith({ BTC: 2, USDT: 170 }, { USDT: 320 })).toBeCloseTo((336 - 80) / 3);
  // The grid owes 2 BTC, or 2.1 with the required margin of 5 %. It has sold its own 2 BTC at 110
  // and 120, and so holds 400 USDT. The price is 400 / 2.1.
  expect(priceWith({ BTC: 2, USDT: 170 }, { BTC: 2 }, { direction: 1 })).toBeCloseTo(400 / 2.1);
  expect(priceWith({ BTC: 2, USDT: 170 }, {})).toBeUndefined();
});

test('liquidates a futures position while the maintenance margin is left', () => {
  const isFuture = true;
  // The position is 4 BTC, bought for 370 USDT with a margin of 100.
  expect(priceWith({ BTC: 2, USDT: -100 }, {}, { isFuture })).toBeCloseTo(270 / (4 * 0.995));
  // The position is 4 BTC, sold for 430 USDT with a margin of 100.
  expect(priceWith({ BTC: -2, USDT: 300 }, {}, { isFuture, direction: 1 })).toBeCloseTo(
    530 / (4 * 1.005),
  );
});
