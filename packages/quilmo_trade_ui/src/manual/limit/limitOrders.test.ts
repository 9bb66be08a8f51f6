/*
 * Tests the checks of limit orders as plain functions, without rendering the panel. One pair, one
 * balance and a last price of 12 serve the parsing cases, so their expected numbers follow from
 * these records. The comparisons with the market and the currency conversions bring their own
 * prices.
 */
import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import { expect, test } from 'vitest';
import { $st } from '../../__fixtures__/formHands';
import { isFarFromMarket } from '../../bots/create/confirmFarPrice';
import { parseLimitOrderRequest } from './parseLimitOrderRequest';
import { worthOfPrice } from './worthOfPrice';

/**
 * The cost limits become amounts through the price. At 12, a cost of at least 5 needs 0.417
 * tokens, rounded up, and a cost of at most 100,000 allows 8333.333, rounded down.
 */
const symbol = {
  base: 'BTC3P',
  quote: 'USDT',
  symbol: 'BTC3P/USDT',
  baseDisplay: 'BTC3L',
  precision: 2,
  amount: 3,
  limit: { amount: { min: 0.01 }, cost: { min: 5, max: 100_000 }, price: { min: 0.1, max: 900 } },
} as ExchangeSymbol;
/**
 * The two base balances differ on purpose of the cases below: sales are measured against 20, the
 * account quota against 30.
 */
const balance = { baseAvailable: 20, quoteAvailable: 5000, baseTotalBalance: 30 };
const quotas = { quota: 2000, accountQuota: 3000 };

/**
 * Returns a thrown message like a result, so that accepted and rejected orders can be compared in
 * the same way.
 */
const order = (price: string, amount: string, side: 'buy' | 'sell', info?: typeof quotas) => {
  try {
    return parseLimitOrderRequest(price, amount, side, symbol, balance, $st, { latest: 12 }, info);
  } catch (message) {
    return message;
  }
};

test('cuts price and amount to the decimals of the pair', () => {
  expect(order('12.999', '1.23456', 'buy')).toEqual({
    base: 'BTC3P',
    quote: 'USDT',
    side: 'buy',
    type: 'limit',
    price: '12.99',
    amount: '1.234',
  });
});

test.each([
  ['', '1', 'buy', 'trade_error_input_price'],
  ['0.09', '1', 'buy', 'trade_error_price_too_low 0.1'],
  ['901', '1', 'buy', 'trade_error_price_too_high 900'],
  ['12', '', 'buy', 'trade_error_input_quantity'],
  ['12', '0.4', 'buy', 'trade_error_low_amount 0.417 BTC3L'],
  ['12', '9000', 'sell', 'trade_error_high_amount 8333.333 BTC3L'],
  ['12', '417', 'buy', 'trade_error_balance_not_enough'],
  ['12', '20.001', 'sell', 'trade_error_balance_not_enough'],
] as const)('rejects a price of "%s", amount "%s", side %s: %s', (price, amount, side, message) => {
  // The purchase of 417 fails because it costs 5004 of the 5000 USDT available.
  expect(order(price, amount, side)).toBe(message);
});

test('rejects purchases that reach a quota of a leveraged token, but no sales', () => {
  // 10 × 200 equals the quota, and reaching it is enough to be rejected; 199.999 tokens cost
  // 1999.99 and pass.
  expect(order('10', '200', 'buy', quotas)).toBe('trade_cost_than_leverage_amount 2000');
  expect(order('10', '199.999', 'buy', quotas)).toMatchObject({ amount: '199.999' });
  // The account holds 30 tokens at 12 USDT already, so only 1000 USDT of this quota are left.
  const tight = { quota: 9000, accountQuota: 1360 };
  expect(order('10', '100', 'buy', tight)).toBe('trade_cost_than_leverage_pair_limit 1360');
  // Quotas of zero would reject any purchase, so this shows that sales skip them.
  expect(order('10', '20', 'sell', { quota: 0, accountQuota: 0 })).toMatchObject({ side: 'sell' });
});

test('warns only about purchases above double and sales below half of the market price', () => {
  // Exactly double or exactly half of the market price gives no warning.
  expect(isFarFromMarket({ side: 'buy', price: '200' }, 100)).toBe(false);
  expect(isFarFromMarket({ side: 'buy', price: '200.01' }, 100)).toBe(true);
  expect(isFarFromMarket({ side: 'sell', price: '50' }, 100)).toBe(false);
  expect(isFarFromMarket({ side: 'sell', price: '49.99' }, 100)).toBe(true);
  // A last price of 0 means that there is nothing to compare with.
  expect(isFarFromMarket({ side: 'buy', price: '9999' }, 0)).toBe(false);

  const euros = { currency: 'EUR', exchangeRate: 0.9 };
  // 400 / 4 makes 100 per unit of the quote currency; times 2 and 0.9, this is 180.
  expect(worthOfPrice('2', { latest: 4, fiat: 400 }, euros)).toBe('≈ 180 EUR');
  expect(worthOfPrice('2', { latest: 0, fiat: 400 }, euros)).toBe('≈ -- EUR');
  expect(worthOfPrice('2', { latest: 4, fiat: 0 }, euros)).toBe('≈ -- EUR');
});
