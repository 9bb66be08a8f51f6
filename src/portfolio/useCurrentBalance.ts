import { useMemo } from 'react';
import type { AccountBalancePoint, KeyBalance } from './portfolioRecords';

/** The value of all keys as they stand now. */
export const useCurrentBalance = (
  keyBalances: readonly KeyBalance[] | undefined,
): AccountBalancePoint | undefined =>
  useMemo(() => {
    if (!keyBalances) return undefined;
    const timestamp = Math.floor(Date.now() / 1000);
    return {
      timestamp,
      total: keyBalances.reduce((sum, { total }) => sum + total, 0),
      balances: keyBalances.map(({ keyInfo, total }) => ({ keyInfo, balance: total, timestamp })),
    };
  }, [keyBalances]);
