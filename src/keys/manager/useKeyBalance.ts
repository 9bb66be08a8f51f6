import { type FullBalance, requestWithRetry } from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { ExchangeDataProvider } from '../../markets/ExchangeDataProvider';
import { usePageActive } from '../../navigation/usePageActive';
import type { KeyInfo } from '../../store/AppStoreState';
import { fetchBalance } from '../balances/fetchBalance';
import { isBalanceUnsupported } from '../balances/keyBalances';
import { readStoredBalance } from '../balances/storedBalance';
import { isKeyRefusal } from '../refusedBalance';

/**
 * The balance of an exchange key: first the stored one, then a new one whenever the page becomes
 * active.
 */
export function useKeyBalance(keyInfo: KeyInfo): FullBalance | undefined {
  const active = usePageActive();
  const [balance, setBalance] = useState<FullBalance>();

  useEffect(() => {
    if (!active || isBalanceUnsupported(keyInfo)) return;
    const { key_id } = keyInfo;
    readStoredBalance(key_id).then((stored) => setBalance((known) => known ?? stored));
    const { api } = ExchangeDataProvider.getExchangeDataProviderByKeyInfo(keyInfo);
    const subscription = requestWithRetry(() => fetchBalance(api, key_id), {
      name: 'useKeyBalance',
      retryIf: (failure) => !isKeyRefusal(failure),
    }).subscribe({
      next: setBalance,
      // When the exchange refuses the key, keep showing the last known balance.
      error: () => {},
    });
    return () => subscription.unsubscribe();
  }, [active, keyInfo]);

  return balance;
}
