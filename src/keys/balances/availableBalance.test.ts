/*
 * Checks which figures are taken from the rows: total base, available base, available quote and
 * available USDT, in that order.
 */
import { expect, it } from 'vitest';
import { type BalanceRequest, readAvailableBalance } from './availableBalance';

const requestOf = (base: string, quote: string): BalanceRequest => ({
  keyInfo: { exchange: 'kucoin', key_id: 'k1' },
  isFuture: false,
  symbol: { symbol: `${base}/${quote}`, base, quote },
});

const rows = [
  { currency: 'USDT', available: 5, balance: 9 },
  { currency: 'BTC', available: 2, balance: 3 },
];

// USDT/EUR gives 9, 5, 0, 5: the USDT row fills three figures, and EUR has no row.
it.each([
  ['BTC', 'USDT', [3, 2, 5, 5]],
  ['USDT', 'EUR', [9, 5, 0, 5]],
  ['ETH', 'BTC', [0, 0, 2, 5]],
])('reads the balances that can be spent on %s/%s', (base, quote, figures) => {
  expect(Object.values(readAvailableBalance(rows, requestOf(base, quote)))).toEqual(figures);
});
