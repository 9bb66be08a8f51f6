import { useMemo } from 'react';
import { useStartOfToday } from '../widgets/useStartOfToday';
import { accountCurve } from './accountCurve';
import type { AccountBalancePoint, HistoryBalanceRange } from './portfolioRecords';
import type { KeyHistoryBalanceMap } from './useKeyHistoryBalanceMap';

/** The balance curve of all keys; undefined until the stored histories have been read. */
export function useAccountHistoryBalances(
  histories: KeyHistoryBalanceMap | undefined,
  range: HistoryBalanceRange,
): AccountBalancePoint[] | undefined {
  const startOfToday = useStartOfToday();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the range ends with today
  return useMemo(
    () => histories && accountCurve([...histories.values()], range),
    [histories, range, startOfToday],
  );
}
