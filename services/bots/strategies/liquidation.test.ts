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

test('a grid is called in with the coins that it has bought by then', () => {
  // 2 coins and 170 in money become 4 coins at 80, for a debt of 200: 210 / 4.
  expect(priceWith({ BTC: 2, USDT: 170 }, { USDT: 200 })).toBeCloseTo(52.5);
  // With a debt of 360 the end comes between 90 and 80: (378 - 80) / 3 would be above 90 already.
  expect(priceWith({ BTC: 2, USDT: 170 }, { USDT: 320 })).toBeCloseTo((336 - 80) / 3);
  // It owes 2 coins, has sold one more at 110 and at 120, and holds none: 400 / 2.1.
  expect(priceWith({ BTC: 2, USDT: 170 }, { BTC: 2 }, { direction: 1 })).toBeCloseTo(400 / 2.1);
  expect(priceWith({ BTC: 2, USDT: 170 }, {})).toBeUndefined();
});

test('a futures position ends while something is left behind it', () => {
  const isFuture = true;
  // 4 coins, bought for 370 with a margin of 100.
  expect(priceWith({ BTC: 2, USDT: -100 }, {}, { isFuture })).toBeCloseTo(270 / (4 * 0.995));
  // 4 coins sold for 430, with a margin of 100.
  expect(priceWith({ BTC: -2, USDT: 300 }, {}, { isFuture, direction: 1 })).toBeCloseTo(
    530 / (4 * 1.005),
  );
});
