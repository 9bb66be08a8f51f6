import { useMemo } from 'react';
import { useStartOfToday } from '../widgets/useStartOfToday';
import { accountCurve } from './accountCurve';
import type { AccountBalancePoint, HistoryBalanceRange } from './portfolioRecords';
import type { KeyHistoryBalanceMap } from './useKeyHistoryBalanceMap';

/** The value of all keys over the last days; absent until the device has read it. */
export function useAccountHistoryBalances(
  histories: KeyHistoryBalanceMap | undefined,
  range: HistoryBalanceRange,
): AccountBalancePoint[] | undefined {
  const startOfToday = useStartOfToday();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the range ends with today
  return useMemo(
    () => histories && accountCurve(histories.values(), range),
    [histories, range, startOfToday],
  );
}
