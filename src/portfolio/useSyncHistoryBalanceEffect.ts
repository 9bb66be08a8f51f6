import { State } from '@kestrelvane/trade_lib';
import { useEffect } from 'react';
import { timer } from 'rxjs';
import { usePageActive } from '../navigation/usePageActive';
import { useKeyInfoList } from '../store/keyInfoSlice';
import { HOUR } from '../widgets/times';
import { useStartOfToday } from '../widgets/useStartOfToday';
import { HistoryBalanceManager } from './HistoryBalanceManager';

const RETRY_MS = 30_000;
const RETRIES_PER_HOUR = (HOUR * 1000) / RETRY_MS;

/**
 * Syncs the balance history of every API key while the page is active, and retries failed syncs.
 */
export function useSyncHistoryBalanceEffect(refreshStamp: unknown): void {
  const active = usePageActive();
  const { isInitialized, keyInfos } = useKeyInfoList();
  const startOfToday = useStartOfToday();

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new stamp or day syncs at once
  useEffect(() => {
    if (!active || !isInitialized) return undefined;
    const { shared } = HistoryBalanceManager;
    const subscription = timer(0, RETRY_MS).subscribe((retries) => {
      // Each hour adds a point to every history.
      const isNewHour = retries % RETRIES_PER_HOUR === 0;
      for (const keyInfo of keyInfos) {
        const hasFailed = shared.syncStateMap.get(keyInfo.key_id) === State.FAILED;
        if (isNewHour || hasFailed) void shared.syncHistoryBalance(keyInfo);
      }
    });
    return () => subscription.unsubscribe();
  }, [active, isInitialized, keyInfos, refreshStamp, startOfToday]);
}
