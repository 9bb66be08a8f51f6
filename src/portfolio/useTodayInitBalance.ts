import { useMemo } from 'react';
import { todayInitBalance } from './accountCurve';
import type { AccountBalancePoint } from './portfolioRecords';

/** The point of a curve with which today has begun. */
export const useTodayInitBalance = (
  curve: readonly AccountBalancePoint[] | undefined,
): AccountBalancePoint | undefined => useMemo(() => todayInitBalance(curve), [curve]);
