import { useMemo } from 'react';
import { accountCurve } from './accountCurve';
import type { AccountBalancePoint, HistoryBalanceRange } from './portfolioRecords';
import type { KeyHistoryBalanceMap } from './useKeyHistoryBalanceMap';

/** The value of all keys over the last days; absent until the device has read it. */
export const useAccountHistoryBalances = (
  histories: KeyHistoryBalanceMap | undefined,
  range: HistoryBalanceRange,
): AccountBalancePoint[] | undefined =>
  useMemo(() => histories && accountCurve(histories.values(), range), [histories, range]);
