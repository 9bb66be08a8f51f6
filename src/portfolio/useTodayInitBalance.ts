import { useMemo } from 'react';
import { todayInitBalance } from './accountCurve';
import { type AccountBalancePoint, HistoryBalanceRange } from './portfolioRecords';
import { useAccountHistoryBalances } from './useAccountHistoryBalances';
import type { KeyHistoryBalanceMap } from './useKeyHistoryBalanceMap';

/** What all keys were worth when today began; absent until the device has read it. */
export function useTodayInitBalance(
  histories: KeyHistoryBalanceMap | undefined,
): AccountBalancePoint | undefined {
  const today = useAccountHistoryBalances(histories, HistoryBalanceRange.day1);
  return useMemo(() => todayInitBalance(today), [today]);
}
