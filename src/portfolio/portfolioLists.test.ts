/*
 * Checks the lists and curves that the portfolio shows: the rows of one key's coins, the slices of
 * the donut, and the account curve with the present balance at its end. Small helpers turn short
 * tables of amounts into the input, and the results are reduced to names, texts or totals before
 * they are compared. The last test measures the running time of `accountCurve` instead of its
 * result.
 */
import { type BalanceItem, State } from '@kestrelvane/trade_lib';
import { describe, expect, it, test } from 'vitest';
import type { KeyBalance } from '../keys/balances/keyBalances';
import { DAY, HOUR, startOfHour } from '../widgets/times';
import { coinOf, currentOf, keyOf, pointOf } from './__fixtures__/balances';
import { accountCurve } from './accountCurve';
import { appendCurrentBalance } from './appendCurrentBalance';
import { assetSlices } from './assetSlices';
import { balanceRows } from './balanceRows';
import { HistoryBalanceRange } from './portfolioRecords';

/**
 * The total stays 0 whatever the coins are worth, which is enough here because the tests read just
 * the names and the order of the rows.
 */
const keyBalanceOf = (exchange: string, trade: BalanceItem[], swap: BalanceItem[]): KeyBalance => ({
  keyInfo: keyOf('a', exchange),
  state: State.DONE,
  balance: { trade, swap, fund: [], debt: [] },
  isLate: false,
  total: 0,
});

describe('the coins of a key', () => {
  // DUST is worth 0.999 dollars and ONE exactly 1, so they lie on either side of the limit for
  // small balances. NONE has a price but no amount, and is missing even from the full list.
  const trade = [
    coinOf('DUST', 0.999, 1),
    coinOf('ONE', 1, 1),
    coinOf('NEW', 5),
    coinOf('DEBT', -3, 1),
    coinOf('NONE', 0, 9),
    coinOf('BTC', 0.1, 50_000),
  ];
  const swap = [coinOf('USDT', 1, 1), coinOf('BTC', 1, 50_000)];
  const names = (exchange: string, { hideSmall }: { hideSmall: boolean }) =>
    balanceRows(keyBalanceOf(exchange, trade, swap), { hideSmall }).map(
      ({ currency, isFuture }) => currency + (isFuture ? ' futures' : ''),
    );

  it('are sorted by value', () => {
    expect(names('binance', { hideSmall: true })).toEqual([
      'BTC futures',
      'BTC',
      'ONE',
      'USDT futures',
    ]);
  });

  // The futures coins are passed for this exchange too, but no row is expected for them. NEW has
  // no price and DEBT a negative value, so they come after the coins with a positive value.
  it('include small balances and debts when the user wants to see them', () => {
    const all = ['BTC', 'ONE', 'DUST', 'NEW', 'DEBT'];
    expect(names('ftx', { hideSmall: false })).toEqual(all);
  });
});

// Texts are cut, not rounded: rounding 33.335, 33.335 and 33.325 up would add up to 100.01 and
// leave a "rest" of -0.01. Cutting needs care as well, because 0.57 * 100 is 56.99999999999999 in
// floating point and must still read 57.00%.
test.each([
  [
    'one for each coin above 2 percent',
    [50, 30, 15, 4, 1],
    ['A 50.00%', 'B 30.00%', 'C 15.00%', 'D 4.00%', 'rest 1.00%'],
  ],
  [
    'five at most',
    [25, 20, 20, 15, 15, 5],
    ['A 25.00%', 'B 20.00%', 'C 20.00%', 'D 15.00%', 'E 15.00%', 'rest 5.00%'],
  ],
  ['only "rest" for 60 equal coins', Array(60).fill(100 / 60), ['rest 100.00%']],
  [
    'no "rest" when every coin has a slice',
    [33.335, 33.335, 33.33],
    ['A 33.33%', 'B 33.33%', 'C 33.33%'],
  ],
  [
    'a "rest" that is never negative',
    [33.335, 33.335, 33.325, 0.005],
    ['A 33.33%', 'B 33.33%', 'C 33.32%', 'rest 0.00%'],
  ],
  ['percentages without rounding errors', [57, 43], ['A 57.00%', 'B 43.00%']],
])('the donut has slices: %s', (_, percents: number[], texts) => {
  const assets = percents.map((percent, index) => ({
    ...{ currency: 'ABCDEFGH'[index] ?? 'Z', amount: 1, usdValue: 1, percent: percent / 100 },
  }));
  const slices = assetSlices(assets, { nameOf: (currency) => currency, rest: 'rest' });
  expect(slices.map(({ text }) => text)).toEqual(texts);
});

describe('the drawn curve', () => {
  const past = [pointOf({ a: 10, b: 20 }, 1), pointOf({ a: 11, b: 20 }, 2)];
  const endOf = (...present: Parameters<typeof appendCurrentBalance>) =>
    appendCurrentBalance(...present)?.at(-1);

  it('ends with the current balance', () => {
    expect(endOf(past, currentOf({ a: 12, b: 22 }, 3))).toMatchObject({ timestamp: 3, total: 34 });
  });

  // Key b has no current balance and keeps its last known 20, while c has no history and its 500
  // are left out: 12 + 20 = 32.
  it('does not jump because of a key without a history or without a current balance', () => {
    expect(endOf(past, currentOf({ a: 12, c: 500 }, 3))?.total).toBe(32);
  });

  // Points without keys give way to the present one. A history that isn't loaded stays undefined,
  // and a present balance without a total adds no point.
  it('is one point while no key has a history', () => {
    const present = currentOf({ a: 12 }, 3);
    expect(appendCurrentBalance([pointOf({}, 1), pointOf({}, 2)], present)).toEqual([present]);
    expect(appendCurrentBalance(undefined, present)).toBeUndefined();
    const incomplete = { ...present, total: undefined };
    expect(appendCurrentBalance([pointOf({}, 1)], incomplete)).toEqual([]);
  });
});

it('calculates the curve of ten keys over 180 days within one frame', () => {
  const end = startOfHour();
  // With `hour + 1`, the last of the 4320 points falls exactly on `end`.
  const histories = Array.from({ length: 180 * 24 }, (_, hour) => ({
    timestamp: end - 180 * DAY + (hour + 1) * HOUR,
    balance: hour,
  }));
  const keys = Array.from({ length: 10 }, (_, index) => ({
    keyInfo: keyOf(`${index}`),
    histories,
  }));
  const timed = () => {
    const start = performance.now();
    accountCurve(keys, HistoryBalanceRange.day180);
    return performance.now() - start;
  };
  // The fastest of nine runs counts, so that warming up or a busy machine doesn't fail the test. A
  // frame at 60 Hz lasts about 16.7 ms.
  const times = Array.from({ length: 9 }, timed);
  expect(Math.min(...times)).toBeLessThan(16);
});
