import { SafeDecimal } from '@kestrelvane/trade_lib';
import { findTargetItem } from '../markets/findTargetItem';
import { HOUR, interpolateWithinHour, startOfHour, startOfToday } from '../widgets/times';
import {
  type AccountBalancePoint,
  type HistoryBalancePoint,
  HistoryBalanceRange,
  type KeyBalancePoint,
  type KeyHistoryBalance,
} from './portfolioRecords';

/** The hours between two points of the balance curve. Longer ranges have fewer points per day. */
const hoursBetweenPoints: Readonly<Record<HistoryBalanceRange, number>> = {
  [HistoryBalanceRange.day1]: 1,
  [HistoryBalanceRange.day7]: 1,
  [HistoryBalanceRange.day30]: 4,
  [HistoryBalanceRange.day90]: 12,
  [HistoryBalanceRange.day180]: 24,
};

/**
 * The times of the balance curve's points, from the first midnight of the range to the current
 * hour.
 */
function pointTimes(range: HistoryBalanceRange): number[] {
  const now = new Date();
  const [year, month, firstDay] = [now.getFullYear(), now.getMonth(), now.getDate() + 1 - range];
  const hours = hoursBetweenPoints[range];
  const times = Array.from(
    { length: (24 * range) / hours },
    // `Date` calculates the time of each point. Adding 24 hours for a day would be wrong when the
    // clocks change: such a day has 23 or 25.
    (_, index) => new Date(year, month, firstDay, index * hours).getTime() / 1000,
  );
  const end = startOfHour();
  // Removes duplicate hours: when the clocks go forward, `Date` returns the skipped hour as the
  // next one.
  return [...new Set(times)].filter((time) => time <= end);
}

export const sumBalances = (balances: readonly { balance: number }[]): number =>
  balances.reduce((sum, { balance }) => sum.add(balance), new SafeDecimal(0)).toNumber();

/** Returns a key's stored balance at a whole hour or, if there is none, one close to that hour. */
function pointOfHour(
  histories: readonly HistoryBalancePoint[] | undefined,
  hour: number,
): HistoryBalancePoint | undefined {
  // Most histories have a balance for every hour: looks at the index where `hour` must be then, and
  // searches only if it isn't there.
  const first = histories?.[0]?.timestamp ?? hour;
  const expected = histories?.[(hour - first) / HOUR];
  return expected?.timestamp === hour ? expected : findTargetItem(histories, hour, 'timestamp');
}

/**
 * Returns a key's balance at any time, interpolated between two stored hours, or else a stored
 * point close to that time.
 */
function pointAt(
  histories: readonly HistoryBalancePoint[] | undefined,
  timestamp: number,
): HistoryBalancePoint | undefined {
  const hour = timestamp - (timestamp % HOUR);
  const before = pointOfHour(histories, hour);
  if (hour === timestamp) return before;
  const after = pointOfHour(histories, hour + HOUR);
  if (before?.timestamp !== hour || after?.timestamp !== hour + HOUR) {
    return findTargetItem(histories, timestamp, 'timestamp');
  }
  return { timestamp, balance: interpolateWithinHour(timestamp, before.balance, after.balance) };
}

export function accountCurve(
  keys: readonly KeyHistoryBalance[],
  range: HistoryBalanceRange,
): AccountBalancePoint[] {
  return pointTimes(range).map((timestamp) => {
    const balances = keys.flatMap(({ keyInfo, histories }): KeyBalancePoint | [] => {
      const point = pointAt(histories, timestamp);
      return point ? { keyInfo, timestamp: point.timestamp, balance: point.balance } : [];
    });
    // Adds up the balances as plain numbers: the chart needs no exact sums, and `SafeDecimal` would
    // be slow here.
    const total = balances.reduce((sum, { balance }) => sum + balance, 0);
    return { timestamp, total, balances };
  });
}

/**
 * Returns the balance at today's midnight. When the curve has no point at midnight, the first point
 * after it counts, or else the last point before. Keys whose history ends more than an hour from
 * this point are left out, since all that they have earned since then would count as today's
 * profit.
 */
export function todayInitBalance(
  curve: readonly AccountBalancePoint[] | undefined,
): AccountBalancePoint | undefined {
  const midnight = startOfToday();
  const point = curve?.find(({ timestamp }) => timestamp >= midnight) ?? curve?.at(-1);
  if (!point) return undefined;
  const balances = point.balances.filter(
    ({ timestamp }) => Math.abs(timestamp - point.timestamp) <= HOUR,
  );
  return { ...point, total: sumBalances(balances), balances };
}
