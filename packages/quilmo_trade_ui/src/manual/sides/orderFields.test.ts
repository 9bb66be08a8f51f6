/*
 * Checks that the quantity, the volume and the balance fraction stay consistent when either a chip
 * or an input changes one of them. Each case passes the result of one call into the next, as the
 * form does.
 */
import { expect, test } from 'vitest';
import { type OrderFields, type SideContext, withFraction, withInput } from './orderFields';

/**
 * With no price, a purchase cannot be turned into a quantity, so a chip changes only the fraction
 * of these fields.
 */
const empty: OrderFields = { price: '', quantity: '', volume: '0', fraction: 0 };
const buy: SideContext = {
  isBuy: true,
  spendable: 1000,
  basePrecision: 6,
  format: (value) => String(value),
};
/**
 * Selling spends the coin itself, so the balance is the maximum quantity and needs no price.
 */
const sell = { ...buy, isBuy: false, spendable: 0.042123456 };

test('updates quantity, fraction and volume together after a tap on a chip and after an input', () => {
  expect(withFraction(empty, 0.5, buy)).toEqual({ ...empty, fraction: 0.5 });
  const priced = withInput(empty, { price: '300' }, buy);
  const half = withFraction(priced, 0.5, buy);
  // 1000 / 300 × 0.5 is 1.6666…, cut to six decimals so that the order never costs more than the
  // chosen half. The volume is then computed from the cut quantity: 1.666666 × 300 = 499.9998,
  // shown as 499.99.
  expect(half).toMatchObject({ quantity: '1.666666', volume: '499.99', fraction: 0.5 });
  // 1 × 300 spends 300 of 1000, which moves the fraction to 0.3.
  expect(withInput(half, { quantity: '1' }, buy)).toMatchObject({ volume: '300', fraction: 0.3 });
  // The last volume stays while the price is empty.
  expect(withInput(half, { price: '' }, buy)).toMatchObject({ volume: '499.99', fraction: 0 });

  expect(withFraction(empty, 1, sell)).toMatchObject({ quantity: '0.042123', volume: '0' });
  // A balance of zero keeps the previous fraction instead of dividing by zero.
  expect(withInput(empty, { quantity: '1' }, { ...sell, spendable: 0 }).fraction).toBe(0);
});
