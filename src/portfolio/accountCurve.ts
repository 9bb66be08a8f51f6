import { SafeDecimal } from '@kestrelvane/trade_lib';
import { findTargetItem } from '../markets/findTargetItem';
import { startOfToday } from '../widgets/startOfToday';
import {
  type AccountBalancePoint,
  type HistoryBalancePoint,
  HistoryBalanceRange,
  type KeyBalancePoint,
  type KeyHistoryBalance,
} from './portfolioRecords';
import { HOUR, interpolateWithinHour, startOfHour } from './times';

/** Longer ranges show fewer points a day. */
const hoursBetweenPoints: Readonly<Record<HistoryBalanceRange, number>> = {
  [HistoryBalanceRange.day1]: 1,
  [HistoryBalanceRange.day7]: 1,
  [HistoryBalanceRange.day30]: 4,
  [HistoryBalanceRange.day90]: 12,
  [HistoryBalanceRange.day180]: 24,
};

/** From the first midnight of the range up to this hour. */
function pointTimes(range: HistoryBalanceRange): number[] {
  const now = new Date();
  const [year, month, firstDay] = [now.getFullYear(), now.getMonth(), now.getDate() + 1 - range];
  const hours = hoursBetweenPoints[range];
  const times = Array.from(
    { length: (24 * range) / hours },
    // By the calendar: where the clocks change, some days have 23 hours or 25.
    (_, index) => new Date(year, month, firstDay, index * hours).getTime() / 1000,
  );
  const end = startOfHour();
  // An hour that the clocks leave out is the same as the next one.
  return [...new Set(times)].filter((time) => time <= end);
}

export const sumBalances = (balances: readonly { balance: number }[]): number =>
  balances.reduce((sum, { balance }) => sum.add(balance), new SafeDecimal(0)).toNumber();

/** The stored point of an hour, or else a near one. */
function pointOfHour(
  histories: readonly HistoryBalancePoint[] | undefined,
  hour: number,
): HistoryBalancePoint | undefined {
  // Most histories lack no hour.
  const first = histories?.[0]?.timestamp ?? hour;
  const expected = histories?.[(hour - first) / HOUR];
  return expected?.timestamp === hour ? expected : findTargetItem(histories, hour, 'timestamp');
}

/** The stored point of that time, or else a near one. */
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

/** The value of all keys together over the last days. */
export function accountCurve(
  histories: Iterable<KeyHistoryBalance>,
  range: HistoryBalanceRange,
): AccountBalancePoint[] {
  const keys = [...histories];
  return pointTimes(range).map((timestamp) => {
    const balances = keys.flatMap(({ keyInfo, histories: keyHistories }): KeyBalancePoint | [] => {
      const point = pointAt(keyHistories, timestamp);
      return point ? { keyInfo, timestamp: point.timestamp, balance: point.balance } : [];
    });
    // A line on the screen needs no exact sums, and these would hold it up.
    const total = balances.reduce((sum, { balance }) => sum + balance, 0);
    return { timestamp, total, balances };
  });
}

/**
 * The point of today's midnight. A curve without it gives its first point after midnight, or its
 * last one when all of it lies before. A key whose history ends days ago is left out until it has
 * been continued: what it has earned since would count as today's profit.
 */
export function todayInitBalance(
  curve: readonly AccountBalancePoint[] | undefined,
): AccountBalancePoint | undefined {
  const midnight = startOfToday();
  const later = curve?.slice(0, -1).find(({ timestamp }) => timestamp >= midnight);
  const point = later ?? curve?.at(-1);
  if (!point) return undefined;
  const balances = point.balances.filter(
    ({ timestamp }) => Math.abs(timestamp - point.timestamp) <= HOUR,
  );
  return { ...point, total: sumBalances(balances), balances };
}
