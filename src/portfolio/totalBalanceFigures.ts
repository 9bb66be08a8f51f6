import { SafeDecimal } from '@kestrelvane/trade_lib';
import type { AccountBalancePoint } from './portfolioRecords';

/** How the user's wealth has moved since midnight. */
export interface TodayChange {
  /** In US dollars. */
  change: number;
  /** In per cent. */
  percent: number;
}

const LEAST_RATIO = -1;
const LARGEST_RATIO = 9999;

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
  let change = new SafeDecimal(0);
  let isKnown = false;
  for (const { keyInfo, balance } of current?.balances ?? []) {
    const before = openings.get(keyInfo.key_id);
    if (before === undefined) continue;
    isKnown = true;
    openingTotal = openingTotal.add(before);
    change = change.add(balance).sub(before);
  }
  if (!isKnown) return undefined;
  const ratio = openingTotal.greaterThan(0)
    ? SafeDecimal.max(LEAST_RATIO, SafeDecimal.min(LARGEST_RATIO, change.div(openingTotal)))
    : new SafeDecimal(0);
  return { change: change.toNumber(), percent: ratio.mul(100).toNumber() };
}
