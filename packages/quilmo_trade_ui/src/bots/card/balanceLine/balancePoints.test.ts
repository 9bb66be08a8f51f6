/*
 * Checks the conversion of a balance history and a bot's current values into chart points, and the
 * labels of the axis. The fixtures share `START` as their origin and count in hours from it, so
 * the expected times stay small numbers. The present time is passed as an argument, which makes
 * the results independent of the real clock.
 */
import { expect, test } from 'vitest';
import { axisPercent, type BalanceNow, balancePoints, pastPoints } from './balancePoints';

const START = 1_700_000_000;
const HOUR = 3600;

/**
 * The amounts are strings, as in the history that the conversion reads. An investment of '0' makes
 * it fall back to the bot's total cost.
 */
const point = (hours: number, balance: string, transactions: number, investment = '1000') => ({
  time_block: START + hours * HOUR,
  profit: '0',
  balance,
  transactions: String(transactions),
  investment,
});
/**
 * The previous transactions are the sum over the points, so the live point gets just the remainder
 * of `trx_history`.
 */
const history = (...sequence: ReturnType<typeof point>[]) => ({
  period_type: 1 as const,
  previous_history_trx: sequence.reduce((sum, { transactions }) => sum + Number(transactions), 0),
  sequence,
});
const bot = {
  isRunning: true,
  timestamp: START * 1000,
  closeTimestamp: 0,
  trx_24h: 3,
  trx_history: 10,
  totalCost: 1000,
  totalProfit: 50.5,
};
const now = (START + 10 * HOUR) * 1000;

/**
 * Chains both steps as the component does, with the same total cost for past and present.
 */
const chartOf = (known: ReturnType<typeof history>, present: BalanceNow) =>
  balancePoints(pastPoints(known, present.totalCost), known.previous_history_trx, present, now);

/**
 * 1000 + 50.5 = 1050.5, and 50.5 / 1000 = 0.0505. The transactions are left out because they
 * differ between the tests.
 */
const live = {
  time_block: START + 10 * HOUR,
  balance: 1050.5,
  balancePercent: 0.0505,
};
const start = { time_block: START, balance: 1000, transactions: 0, balancePercent: 0 };

test('a new bot has a point for its start and one for now', () => {
  expect(chartOf(history(), bot)).toEqual([start, { ...live, transactions: 3 }]);
});

test('the chart of a running bot adds the current balance to its history', () => {
  // The balance is cut to 1100.12, but its change keeps all digits. The second point has no
  // investment: (900 - 1000) / 1000 = -0.1. The live point has 10 - (4 + 3) = 3 transactions.
  const points = chartOf(history(point(1, '1100.129', 4), point(2, '900', 3, '0')), bot);
  expect(points).toEqual([
    {
      time_block: START + HOUR,
      balance: 1100.12,
      transactions: 4,
      balancePercent: 0.100129,
    },
    expect.objectContaining({ transactions: 3, balancePercent: -0.1 }),
    { ...live, transactions: 3 },
  ]);
  // Here the history has more transactions than the bot's record, so the last point has 0 instead
  // of a negative number.
  const busy = history(point(1, '1000', 4), point(2, '1000', 8));
  expect(chartOf(busy, bot).at(-1)).toEqual({ ...live, transactions: 0 });
});

// A last point later than the closing is replaced and passes on its 7 transactions; as it is the
// only one, the start is put before it. An earlier one stays, and the closing adds 10 - 7 = 3.
// With an unknown closing time, the replacement keeps the time of the old point.
test.each([
  ['before the last point of its history', 3, 2, [0, 2], 7],
  ['after the last point of its history', 1, 2, [1, 2], 3],
  ['at an unknown time', 3, 0, [0, 3], 7],
])(
  'the chart of a bot that was closed %s ends at the right time',
  (_name, lastPointAt, closedAt, hours, transactions) => {
    // A `closedAt` of 0 must stay 0, meaning unknown, instead of becoming the start time.
    const closeTimestamp = closedAt && (START + closedAt * HOUR) * 1000;
    const stopped = { ...bot, isRunning: false, closeTimestamp };
    const points = chartOf(history(point(lastPointAt, '1000', 7)), stopped);
    expect(points.map(({ time_block }) => (time_block - START) / HOUR)).toEqual(hours);
    expect(points[1]).toMatchObject({ balance: live.balance, transactions });
  },
);

test.each([
  [-0.0004, 1, '0.0%'],
  [-0.0096, 1, '-1.0%'],
  [0.012345, 2, '1.23%'],
])('the axis of the chart shows %d with %d decimals as %s', (change, decimals, label) => {
  expect(axisPercent(change, decimals)).toBe(label);
});
