/*
 * Pins down the texts for price and filled part, and the price change, that the order cards show.
 */
import { expect, test } from 'vitest';
import { changeSince, filledText, openPriceText } from './manualOrderFigures';

test.each([
  ['a limit order', [100, 2, 0.5, 50], '100', '0.5(25%)'],
  [
    'a coin with a tiny price',
    [0.00000123, 81_300_813, 81_300_813, 100],
    '0.00000123',
    '81300813(100%)',
  ],
  ['a price below one billionth', [8.7e-11, 1000, 0, 0], '0.000000000087', '0(0%)'],
  ['a half-filled market sale', [0, 2, 1, 100], '50', '1(50%)'],
  ['a market order before its first fill', [0, 2, 0, 0], '--', '0(0%)'],
  ['a market purchase for a sum, without an amount', [0, 0, 0.001, 100], '--', '0.001(--)'],
  ['a market purchase for a sum before its first fill', [0, 0, 0, 0], '--', '0(0%)'],
] as const)(
  'shows the price and the filled part of %s',
  (_name, [price, amount, filled, value], priceText, fill) => {
    const order = { price, amount, filled_amount: filled, filled_value: value };
    expect(openPriceText(order)).toBe(priceText);
    expect(filledText(order)).toBe(fill);
  },
);

// From 100 to 105 is 5 percent. Without a usable latest or purchase price, the stored 0.3 counts
// as 30 percent.
test.each([
  [{ avgDealPrice: 100, priceChange: 0.3 }, 105, 5],
  [{ avgDealPrice: 100, priceChange: 0.3 }, undefined, 30],
  [{ avgDealPrice: 100, priceChange: 0.3 }, 0, 30],
  [{ avgDealPrice: 0, priceChange: 0.3 }, 105, 30],
  [{ avgDealPrice: 0 }, 105, undefined],
])('computes the change of %j at a price of %s', (order, latest, percent) => {
  expect(changeSince(order, latest)?.toNumber()).toBe(percent);
});
