import { SafeDecimal } from '@kestrelvane/trade_lib';
import type { AccountBalancePoint } from './portfolioRecords';

/** How the user's wealth has moved since midnight. */
export interface TodayChange {
  /** In US dollars. */
  change: number;
  /** In per cent. */
  percent: number;
}

const MIN_RATIO = -1;
const MAX_RATIO = 9999;

/** Nothing can have grown by a share of nothing: then the percentage is 0. */
export function balanceChange(before: SafeDecimal, now: SafeDecimal): TodayChange {
  const change = now.sub(before);
  const ratio = before.greaterThan(0)
    ? SafeDecimal.max(MIN_RATIO, SafeDecimal.min(MAX_RATIO, change.div(before)))
    : new SafeDecimal(0);
  return { change: change.toNumber(), percent: ratio.mul(100).toNumber() };
}

/**
 * Compares only keys with both values: one that has not answered would count as lost, and one
 * without a history as won. Absent without such a key.
 */
export function todayChange(
  current: AccountBalancePoint | undefined,
  opening: AccountBalancePoint | undefined,
): TodayChange | undefined {
  const openings = new Map(
    opening?.balances.map(({ keyInfo, balance }) => [keyInfo.key_id, balance]),
  );
  let openingTotal = new SafeDecimal(0);
  let currentTotal = new SafeDecimal(0);
  let isKnown = false;
  for (const { keyInfo, balance } of current?.balances ?? []) {
    const before = openings.get(keyInfo.key_id);
    if (before === undefined) continue;
    isKnown = true;
    openingTotal = openingTotal.add(before);
    currentTotal = currentTotal.add(balance);
  }
  return isKnown ? balanceChange(openingTotal, currentTotal) : undefined;
}
