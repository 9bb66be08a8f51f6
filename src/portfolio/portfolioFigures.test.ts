import { type BalanceItem, State } from '@kestrelvane/trade_lib';
import { renderHook } from '@testing-library/react';
import { describe, expect, it } from 'vitest';
import { listKeyBalances } from '../keys/keyBalances';
import { startOfToday } from '../widgets/startOfToday';
import { accountCurve, todayInitBalance } from './accountCurve';
import { assetBalances } from './assetBalances';
import { type AccountBalancePoint, HistoryBalanceRange } from './portfolioRecords';
import { coinChange, todayChange } from './totalBalanceFigures';
import { useCurrentBalance } from './useCurrentBalance';

const key = (key_id: string, exchange = 'binance') => ({
  ...{ exchange, key_id, alias: '', exchangeIndex: 1, isExpired: false },
});

const row = (currency: string, balance: number, usdPrice?: number): BalanceItem => ({
  ...{ currency, currencyAlias: currency, available: balance, frozen: 0, balance, usdPrice },
});

const holding = (trade: BalanceItem[], swap: BalanceItem[] = [], state: State = State.DONE) => ({
  state,
  answer: { trade, swap, fund: [], debt: [] },
});

it('sorts keys by balance, and coins by value', () => {
  const results = new Map([
    ['a', holding([row('BTC', 1, 10), row('NEW', 5)], [row('USDT', 30, 1)])],
    ['b', holding([row('BTC', 0.1, 10)], [row('BTC', 100, 10)], State.FAILED)],
    ['c', holding([row('ETH', 3, 20)])],
  ]);
  const keys = [key('d'), key('a'), key('b', 'ftx'), key('c'), key('e', 'bitget')];
  const list = listKeyBalances(keys, results);
  expect(list.map(({ keyInfo, state, total }) => [keyInfo.key_id, state, total])).toEqual([
    ['c', State.DONE, 60],
    ['a', State.DONE, 40],
    ['b', State.FAILED, 1],
    ['d', State.ING, 0],
    ['e', State.DONE, 0],
  ]);
  const assets = assetBalances(list);
  expect(assets.map(({ currency, amount, usdValue }) => [currency, amount, usdValue])).toEqual([
    ['ETH', 3, 60],
    ['KV_ASSET_FUTURE', 30, 30],
    ['BTC', 1.1, 11],
  ]);
  expect(assets[0]?.percent).toBeCloseTo(60 / 101);
});

it('adds up the same coin of two exchanges, but not two coins with the same symbol', () => {
  const results = new Map([
    ['a', holding([row('1INCH', 50, 1), row('HOT', 20, 1)])],
    ['b', holding([row('INCH', 30, 1), row('HOT', 10, 2), row('BTC3M', 1, 1)])],
  ]);
  const list = listKeyBalances([key('a'), key('b', 'quilmo.v2')], results);
  const assets = assetBalances(list).map(({ currency, amount }) => [currency, amount]);
  expect(assets).toEqual([
    ['1INCH', 80],
    ['HOT', 20],
    ['HYDRO', 10],
    ['BTC3S', 1],
  ]);
});

it.each([
  ['unknown while the balance of a working key is missing', key('b'), undefined],
  ['that of the other keys if one has expired', { ...key('b'), isExpired: true }, 20],
  ['that of the other keys if one is of Bitget', key('b', 'bitget'), 20],
])('the total balance is %s', (_, keyWithoutBalance, total) => {
  const results = new Map([['a', holding([row('BTC', 2, 10)])]]);
  const keyBalances = listKeyBalances([key('a'), keyWithoutBalance], results);
  const { result } = renderHook(() => useCurrentBalance(keyBalances));
  expect(result.current?.total).toBe(total);
});

const point = (balances: Record<string, number>, timestamp = 0): AccountBalancePoint => ({
  timestamp,
  total: 0,
  balances: Object.entries(balances).map(([id, balance]) => ({
    ...{ keyInfo: key(id), timestamp, balance },
  })),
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
    expect(todayChange(point(current), point(opening))).toEqual(expected);
  });

  it('of a coin is measured from its price at midnight, and unknown without a price', () => {
    expect(coinChange({ balance: 2, price: 40 }, 100)).toEqual({ change: -120, percent: -60 });
    expect(coinChange({ balance: -2, price: 125 }, 100)).toEqual({ change: -50, percent: -25 });
    expect(coinChange({ balance: -2, price: 100 }, 100)).toEqual({ change: 0, percent: 0 });
    expect(coinChange({ balance: 2, price: 40 }, undefined)).toBeUndefined();
    expect(coinChange({ balance: 2, price: 0 }, 100)).toBeUndefined();
  });

  it.each([
    ['midnight', [-1, 0, 1], 0],
    ['the first point after it', [-2, 1, 2], 1],
    ['the last point of a curve before it', [-3, -2], -2],
  ])('is measured from %s', (_, hours, expected) => {
    const curve = hours.map((hour) => point({}, startOfToday() + hour * 3600));
    expect(todayInitBalance(curve)?.timestamp).toBe(startOfToday() + expected * 3600);
  });

  it('ignores a key whose history ends days ago', () => {
    const midnight = startOfToday();
    const [fresh, stale] = [midnight, midnight - 10 * 86_400].map((timestamp, index) => ({
      keyInfo: key(`${index}`),
      histories: [{ timestamp, balance: 100 }],
    }));
    const curve = accountCurve(
      [fresh, stale].flatMap((one) => one ?? []),
      HistoryBalanceRange.day7,
    );
    const opening = todayInitBalance(curve);
    expect(opening?.balances.map(({ keyInfo }) => keyInfo.key_id)).toEqual(['0']);
    expect(opening?.total).toBe(100);
  });
});
