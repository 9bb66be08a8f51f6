/*
 * Checks which stored hours `rightHours` keeps, depending on how many orders a pair had before the
 * installation.
 */
import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import { expect, it } from 'vitest';
import { rightHours } from './rightHours';

const HOUR = 3600;
/**
 * In milliseconds like the orders, whereas stored hours are in seconds.
 */
const INSTALLED_AT = 10 * HOUR * 1000;

/** Orders of a pair, all placed in the same hour. */
const ordersOf = (base: string, hour: number, count: number) =>
  Array.from({ length: count }, () => ({ base, quote: 'USDT', timestamp: hour * HOUR * 1000 }));

const allHours = [8, 9, 10, 11];
const hoursSinceInstallation = [10, 11];

// The limit applies to a single pair, so 600 + 600 orders of two pairs don't exceed 1000. Orders
// placed exactly at the installation aren't counted, and hour 10 itself stays.
it.each([
  ['more orders of a pair than counted', ordersOf('BTC', 5, 1001), hoursSinceInstallation],
  ['as many orders of a pair as counted', ordersOf('BTC', 5, 1000), allHours],
  ['many orders of two pairs', [...ordersOf('BTC', 5, 600), ...ordersOf('ETH', 5, 600)], allHours],
  ['many orders since the installation', ordersOf('BTC', 10, 2000), allHours],
  ['no orders', [], allHours],
])('keeps the right hours of a key with %s', (_, orders, expected) => {
  const stored = allHours.map((hour) => ({ timestamp: hour * HOUR, balance: 1 }));
  const kept = rightHours(stored, orders as ExchangeOrder[], INSTALLED_AT);
  expect(kept.map(({ timestamp }) => timestamp / HOUR)).toEqual(expected);
});
