import type { AccountBalancePoint } from './portfolioRecords';

/** The point of a curve with which today has begun. */
export const useTodayInitBalance = (
  _curve: readonly AccountBalancePoint[] | undefined,
): AccountBalancePoint | undefined => undefined;
