import { type FullBalance, requestWithRetry } from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { ExchangeDataProvider } from '../../markets/ExchangeDataProvider';
import { usePageActive } from '../../navigation/usePageActive';
import type { KeyInfo } from '../../store/keyInfoSlice';
import { isBalanceUnsupported } from '../keyBalances';
import { readStoredBalance, storeBalance } from '../storedBalance';

/** What a key holds: as it was last known, then asked for once each time the screen is looked at. */
export function useKeyBalance(keyInfo: KeyInfo): FullBalance | undefined {
  const active = usePageActive();
  const [balance, setBalance] = useState<FullBalance>();

  useEffect(() => {
    if (!active || isBalanceUnsupported(keyInfo)) return;
    const { key_id } = keyInfo;
    readStoredBalance(key_id).then((stored) => setBalance((known) => known ?? stored));
    const { api } = ExchangeDataProvider.getExchangeDataProviderByKeyInfo(keyInfo);
    const asking = requestWithRetry(() => api.fetchFullBalanceObservable(), {
      name: 'useKeyBalance',
      maxRetryCount: 3,
    }).subscribe({
      next: (fetched) => {
        storeBalance(key_id, fetched);
        setBalance(fetched);
      },
      // What was known stays the best that there is.
      error: () => {},
    });
    return () => asking.unsubscribe();
  }, [active, keyInfo]);

  return balance;
}
