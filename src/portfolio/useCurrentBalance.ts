/*
 * Turns the balances of the keys into one present point for the curve and the figures, calculated
 * again when the list is replaced.
 */
import { useMemo } from 'react';
import { nowInSeconds } from '../device/nowInSeconds';
import {
  hasLateKey,
  isBalanceOld,
  isBalanceUnsupported,
  type KeyBalance,
} from '../keys/balances/keyBalances';
import { sumBalances } from './accountCurve';
import type { CurrentBalance } from './portfolioRecords';

/** Whether the key's balance is missing, but may still arrive. */
const isAwaited = ({ keyInfo, balance }: KeyBalance) =>
  !balance && !keyInfo.isExpired && !isBalanceUnsupported(keyInfo);

export const useCurrentBalance = (keyBalances: readonly KeyBalance[]): CurrentBalance =>
  useMemo(() => {
    // Read once, so that the point and its keys carry the same time.
    const timestamp = nowInSeconds();
    const balances = keyBalances
      .filter(({ balance }) => balance !== undefined)
      .map((key) => ({
        keyInfo: key.keyInfo,
        balance: key.total,
        timestamp,
        isOld: isBalanceOld(key),
      }));
    // A sum without an awaited key would look like a loss. Expired and unsupported keys don't hold
    // the total back, but without a single known balance it is undefined, not 0.
    const isTotalKnown = balances.length > 0 && !keyBalances.some(isAwaited);
    return {
      timestamp,
      total: isTotalKnown ? sumBalances(balances) : undefined,
      balances,
      hasLateKey: hasLateKey(keyBalances),
    };
  }, [keyBalances]);
