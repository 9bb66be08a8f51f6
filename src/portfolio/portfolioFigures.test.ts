/*
 * Checks the portfolio's figures on small balances whose results can be worked out by hand.
 * Balances of single keys first become a sorted list, from which the assets and the current total
 * are derived. Today's change then compares a current balance with an opening one, key by key, and
 * the opening one is picked from a curve around midnight.
 */
import { type BalanceItem, State } from '@kestrelvane/trade_lib';
import { renderHook } from '@testing-library/react';
import { describe, expect, it } from 'vitest';
import { listKeyBalances } from '../keys/balances/keyBalances';
import { startOfToday } from '../widgets/times';
import { coinOf, currentOf, keyOf, pointOf } from './__fixtures__/balances';
import { accountCurve, todayInitBalance } from './accountCurve';
import { assetBalances } from './assetBalances';
import { HistoryBalanceRange } from './portfolioRecords';
import { coinChange, todayChange } from './totalBalanceFigures';
import { useCurrentBalance } from './useCurrentBalance';

const holding = (trade: BalanceItem[], swap: BalanceItem[] = [], state: State = State.DONE) => ({
  state,
  answer: { trade, swap, fund: [], debt: [] },
});

it('sorts keys by balance, and coins by value', () => {
  const results = new Map([
    ['a', holding([coinOf('BTC', 1, 10), coinOf('NEW', 5)], [coinOf('USDT', 30, 1)])],
    ['b', holding([coinOf('BTC', 0.1, 10)], [coinOf('BTC', 100, 10)], State.FAILED)],
    ['c', holding([coinOf('ETH', 3, 20)])],
  ]);
  const keys = [keyOf('d'), keyOf('a'), keyOf('b', 'ftx'), keyOf('c'), keyOf('e', 'bitget')];
  // Key a has 1 × 10 in BTC and 30 on futures, while NEW has no price and adds nothing: 40. Key b
  // counts 0.1 × 10 = 1, without its BTC on futures. Neither d nor e has a result, but only d is
  // still awaited: a Bitget key counts as done.
  const list = listKeyBalances(keys, results);
  expect(list.map(({ keyInfo, state, total }) => [keyInfo.key_id, state, total])).toEqual([
    ['c', State.DONE, 60],
    ['a', State.DONE, 40],
    ['b', State.FAILED, 1],
    ['d', State.ING, 0],
    ['e', State.DONE, 0],
  ]);
  // The BTC of both keys adds up to 1.1, worth 11. Futures form one asset of their own, and NEW is
  // left out for want of a price.
  const assets = assetBalances(list);
  expect(assets.map(({ currency, amount, usdValue }) => [currency, amount, usdValue])).toEqual([
    ['ETH', 3, 60],
    ['KV_ASSET_FUTURE', 30, 30],
    ['BTC', 1.1, 11],
  ]);
  // The share is that of all assets together: 60 + 30 + 11 = 101.
  expect(assets[0]?.percent).toBeCloseTo(60 / 101);
});

it('adds up the same coin of two exchanges, but not two coins with the same symbol', () => {
  const results = new Map([
    ['a', holding([coinOf('1INCH', 50, 1), coinOf('HOT', 20, 1)])],
    ['b', holding([coinOf('INCH', 30, 1), coinOf('HOT', 10, 2), coinOf('BTC3M', 1, 1)])],
  ]);
  const list = listKeyBalances([keyOf('a'), keyOf('b', 'quilmo.v2')], results);
  // The second exchange has its own symbols: its INCH is the 1INCH of the first, so 50 + 30 = 80,
  // whereas its HOT is a different coin and is listed as HYDRO.
  const assets = assetBalances(list).map(({ currency, amount }) => [currency, amount]);
  expect(assets).toEqual([
    ['1INCH', 80],
    ['HOT', 20],
    ['HYDRO', 10],
    ['BTC3S', 1],
  ]);
});

it.each([
  ['unknown while the balance of a working key is missing', keyOf('b'), undefined],
  ['that of the other keys if one has expired', { ...keyOf('b'), isExpired: true }, 20],
  ['that of the other keys if one is of Bitget', keyOf('b', 'bitget'), 20],
])('the total balance is %s', (_, keyWithoutBalance, total) => {
  // Only key a has a balance, 2 × 10 = 20. Whether the total waits for b depends on the record of
  // that key alone.
  const results = new Map([['a', holding([coinOf('BTC', 2, 10)])]]);
  const keyBalances = listKeyBalances([keyOf('a'), keyWithoutBalance], results);
  const { result } = renderHook(() => useCurrentBalance(keyBalances));
  expect(result.current?.total).toBe(total);
});

it.each([
  ['arrives', { state: State.DONE }, { change: 30, isMarked: false }],
  ['is stored, and has not arrived yet', { state: State.ING }, { isMarked: false }],
  ['has stopped arriving', { state: State.DONE, isLate: true }, { isMarked: true }],
  [
    'will not arrive, since its key has expired',
    { state: State.FAILED, isLate: true },
    { change: 15, isMarked: false },
  ],
])("the total and today's change, while the balance of one key %s", (_, result, expected) => {
  const isExpired = result.state === State.FAILED;
  const arrived = holding([coinOf('BTC', 2, 10)]);
  const results = new Map([
    ['a', arrived],
    ['b', { ...arrived, ...result }],
  ]);
  const keyBalances = listKeyBalances([keyOf('a'), { ...keyOf('b'), isExpired }], results);
  const current = renderHook(() => useCurrentBalance(keyBalances)).result.current;
  const { change } = todayChange(current, pointOf({ a: 5, b: 5 })) ?? {};
  // An old balance of b still counts, so the total is 40 in all rows. The change is (20 - 5) + (20
  // - 5) = 30 with both keys, and 15 without the expired one. Rows that name no change expect it
  // to be unknown.
  expect({ total: current.total, change, isMarked: current.hasLateKey }).toEqual({
    total: 40,
    change: undefined,
    ...expected,
  });
});

describe("today's change", () => {
  it.each([
    ['is the gain since midnight', { a: 110 }, { a: 100 }, { change: 10, percent: 10 }],
    [
      'ignores a key without a history',
      { a: 110, b: 500 },
      { a: 100 },
      { change: 10, percent: 10 },
    ],
    [
      'ignores a key without a current balance',
      { a: 90 },
      { a: 100, b: 500 },
      { change: -10, percent: -10 },
    ],
    ['is unknown when no key has both balances', { a: 90 }, { b: 1 }, undefined],
    ['is 0 percent of an opening balance of 0', { a: 90 }, { a: 0 }, { change: 90, percent: 0 }],
    ['is at most 999,900 percent', { a: 20_000 }, { a: 1 }, { change: 19_999, percent: 999_900 }],
    ['has no rounding errors', { a: 0.3 }, { a: 0.1 }, { change: 0.2, percent: 200 }],
  ])('%s', (_, current, opening, expected) => {
    // The comparison is exact, and plain subtraction would give 0.3 - 0.1 = 0.19999999999999998. A
    // rise from 1 to 20,000 is 1,999,900 percent, of which only the percentage is cut, not the
    // change.
    expect(todayChange(currentOf(current), pointOf(opening))).toEqual(expected);
  });

  it('of a coin is measured from its price at midnight, and unknown without a price', () => {
    expect(coinChange({ balance: 2, price: 40 }, 100)).toEqual({ change: -120, percent: -60 });
    // A negative balance loses when the price rises: -2 × 25 = -50. The percentage refers to the
    // size of the opening value, 200, so it keeps the sign of the change.
    expect(coinChange({ balance: -2, price: 125 }, 100)).toEqual({ change: -50, percent: -25 });
    // In JavaScript, -2 × 0 is -0, which toEqual distinguishes from 0.
    expect(coinChange({ balance: -2, price: 100 }, 100)).toEqual({ change: 0, percent: 0 });
    expect(coinChange({ balance: 2, price: 40 }, undefined)).toBeUndefined();
    // A current price of 0 counts as missing, and not as a loss of 100 percent.
    expect(coinChange({ balance: 2, price: 0 }, 100)).toBeUndefined();
  });

  it.each([
    ['midnight', [-1, 0, 1], 0],
    ['the first point after it', [-2, 1, 2], 1],
    ['the last point of a curve before it', [-3, -2], -2],
  ])('is measured from %s', (_, hours, expected) => {
    // The hours are relative to midnight, so -1 is 23:00 of yesterday, unless the clocks change.
    const curve = hours.map((hour) => pointOf({}, startOfToday() + hour * 3600));
    expect(todayInitBalance(curve)?.timestamp).toBe(startOfToday() + expected * 3600);
  });

  it('ignores a key whose history ends days ago', () => {
    const midnight = startOfToday();
    const [fresh, stale] = [midnight, midnight - 10 * 86_400].map((timestamp, index) => ({
      keyInfo: keyOf(`${index}`),
      histories: [{ timestamp, balance: 100 }],
    }));
    // The flatMap is there for the type checker, to which a destructured element may be undefined.
    // Both histories are passed on.
    const curve = accountCurve(
      [fresh, stale].flatMap((one) => one ?? []),
      HistoryBalanceRange.day7,
    );
    const opening = todayInitBalance(curve);
    expect(opening?.balances.map(({ keyInfo }) => keyInfo.key_id)).toEqual(['0']);
    // If the last balance of the stale key were carried forward to midnight, the total would be
    // 200.
    expect(opening?.total).toBe(100);
  });
});
