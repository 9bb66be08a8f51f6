import { useMemo } from 'react';
import { nowInSeconds } from '../device/nowInSeconds';
import type { KeyBalance } from '../keys/keyBalances';
import { sumBalances } from './accountCurve';
import type { AccountBalancePoint } from './portfolioRecords';

/**
 * The current balance of all keys. `balances` leaves out keys whose balance isn't known yet, so
 * that they don't look empty.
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
