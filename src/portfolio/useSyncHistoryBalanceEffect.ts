import { useEffect } from 'react';
import { usePageActive } from '../navigation/usePageActive';
import { useKeyInfoList } from '../store/keyInfoSlice';
import { HistoryBalanceManager } from './HistoryBalanceManager';

/** Continues the history of every key while its screen is looked at. */
export function useSyncHistoryBalanceEffect(refreshStamp: unknown): void {
  const active = usePageActive();
  const { isInitialized, keyInfos } = useKeyInfoList();

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new stamp asks anew
  useEffect(() => {
    if (!active || !isInitialized) return;
    for (const keyInfo of keyInfos) void HistoryBalanceManager.shared.syncHistoryBalance(keyInfo);
  }, [active, isInitialized, keyInfos, refreshStamp]);
}
