import { useMemo } from 'react';
import type { KeyBalance } from '../keys/keyBalances';
import { sumBalances } from './accountCurve';
import type { AccountBalancePoint } from './portfolioRecords';
import { nowInSeconds } from './times';

/**
 * The value of all keys as they stand now. A key that hasn't told its balance stays out of the list,
 * so that nobody takes it for empty.
 */
export const useCurrentBalance = (
  keyBalances: readonly KeyBalance[] | undefined,
): AccountBalancePoint | undefined =>
  useMemo(() => {
    if (!keyBalances) return undefined;
    const timestamp = nowInSeconds();
    const balances = keyBalances
      .filter(({ balance }) => balance !== undefined)
      .map(({ keyInfo, total }) => ({ keyInfo, balance: total, timestamp }));
    return { timestamp, total: sumBalances(balances), balances };
  }, [keyBalances]);
