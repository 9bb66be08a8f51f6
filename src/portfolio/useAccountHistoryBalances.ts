import type { AccountBalancePoint, HistoryBalanceRange } from './portfolioRecords';

/** The value of all keys over the last days; absent until the device has read it. */
export const useAccountHistoryBalances = (
  _range: HistoryBalanceRange,
): AccountBalancePoint[] | undefined => undefined;
