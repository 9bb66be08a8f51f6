import { useMemo } from 'react';
import { accountCurve } from './accountCurve';
import type { AccountBalancePoint, HistoryBalanceRange } from './portfolioRecords';
import { useKeyHistoryBalanceMap } from './useKeyHistoryBalanceMap';

/** The value of all keys over the last days; absent until the device has read it. */
export function useAccountHistoryBalances(
  range: HistoryBalanceRange,
): AccountBalancePoint[] | undefined {
  const histories = useKeyHistoryBalanceMap();
  return useMemo(() => histories && accountCurve(histories.values(), range), [histories, range]);
}
