/*
 * Checks both steps that build a key's balance history: going back from its current holdings by
 * reverting orders, and filling the gaps of the stored history with the values of those holdings.
 * Short helpers turn hours and fills into the records that `reconstructHoldings` reads, and its
 * map back into plain objects.
 */
import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import { expect, it } from 'vitest';
import { mergePoints, reconstructHoldings } from './balanceHistory';

const HOUR = 3600;
const NOW = 100 * HOUR;

interface Fill {
  /**
   * When the trade took place, in hours since 1970. The test's current time, `NOW`, is hour 100.
   */
  at: number;
  side: 'buy' | 'sell';
  base?: string;
  amount: number;
  value: number;
  fee?: number;
  feeCoin?: string;
}

/**
 * Closing times are in milliseconds, unlike the slots. `reconstructHoldings` expects the latest
 * order first, so several fills must be listed that way.
 */
const order = ({ at, side, base = 'BTC', amount, value, fee = 0, feeCoin = '' }: Fill) =>
  ({
    base,
    quote: 'USDT',
    closeTimestamp: at * HOUR * 1000,
    exchangeCustomOrder: { side, filled_amount: amount, filled_value: value, fee, feeCoin },
  }) as ExchangeOrder;

/** Returns how much of each coin the key held at each hour, such as { "98": { BTC: 1 } }. */
const pastHoldings = (current: Record<string, number>, fills: Fill[], snapshotTime = NOW) =>
  Object.fromEntries(
    Array.from(
      reconstructHoldings(
        Object.entries(current).map(([currency, amount]) => ({ currency, amount, price: 1 })),
        fills.map(order),
        { snapshotTime, firstSlot: NOW - 2 * HOUR, lastSlot: NOW },
      ),
      ([slot, balances]) => [
        slot / HOUR,
        Object.fromEntries(balances.map(({ currency, amount }) => [currency, amount])),
      ],
    ),
  );

// The purchase at 99.5 leaves hour 100 alone and is reverted at hour 99: BTC falls to 0 and is
// dropped, and 50,000 USDT return. The order at 101 is later than the snapshot, so it changes
// nothing.
it.each([
  [
    'a purchase',
    { BTC: 1 },
    [{ at: 99.5, side: 'buy' as const, amount: 1, value: 50_000 }],
    { 100: { BTC: 1 }, 99: { USDT: 50_000 }, 98: { USDT: 50_000 } },
  ],
  [
    'a sale with its fee',
    { USDT: 10, BNB: 1 },
    [{ at: 98.5, side: 'sell' as const, amount: 0.1, value: 10, fee: 0.2, feeCoin: 'BNB' }],
    { 100: { USDT: 10, BNB: 1 }, 99: { USDT: 10, BNB: 1 }, 98: { BNB: 1.2, BTC: 0.1 } },
  ],
  [
    'an order after the snapshot',
    { BTC: 1 },
    [{ at: 101, side: 'buy' as const, amount: 1, value: 5 }],
    { 100: { BTC: 1 }, 99: { BTC: 1 }, 98: { BTC: 1 } },
  ],
])('reconstructs the balances before %s', (_, current, fills, expected) => {
  expect(pastHoldings(current, fills)).toEqual(expected);
});

it('adds the missing hours to the stored history, rounded to cents', () => {
  const coins = [
    { currency: 'BTC', amount: 2, price: 617.28245 },
    { currency: 'NEW', amount: 1 },
  ];
  const slots = new Map([
    [2 * HOUR, coins],
    [HOUR, coins],
  ]);
  // Hour 1 keeps its stored 7. Hour 2 is 2 × 617.28245 + 0.1 = 1234.6649, rounded to 1234.66; NEW
  // has no price and adds 0.
  expect(mergePoints([{ timestamp: HOUR, balance: 7 }], slots, 0.1)).toEqual([
    { timestamp: HOUR, balance: 7 },
    { timestamp: 2 * HOUR, balance: 1234.66 },
  ]);
});
