import { State } from '@kestrelvane/trade_lib';
import { useEffect } from 'react';
import { timer } from 'rxjs';
import { usePageActive } from '../navigation/usePageActive';
import { useKeyInfoList } from '../store/keyInfoSlice';
import { useStartOfToday } from '../widgets/useStartOfToday';
import { HistoryBalanceManager } from './HistoryBalanceManager';

const RETRY_MS = 30_000;
/** On a page that stays open, history goes on with the hours. */
const RETRIES_PER_HOUR = 120;

/** Continues the history of every key while its screen is looked at, and tries again what fails. */
export function useSyncHistoryBalanceEffect(refreshStamp: unknown): void {
  const active = usePageActive();
  const { isInitialized, keyInfos } = useKeyInfoList();
  const startOfToday = useStartOfToday();

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new stamp or day asks again
  useEffect(() => {
    if (!active || !isInitialized) return undefined;
    const { shared } = HistoryBalanceManager;
    const subscription = timer(0, RETRY_MS).subscribe((retries) => {
      const isNewHour = retries % RETRIES_PER_HOUR === 0;
      for (const keyInfo of keyInfos) {
        const hasFailed = shared.syncStateMap.get(keyInfo.key_id) === State.FAILED;
        if (isNewHour || hasFailed) void shared.syncHistoryBalance(keyInfo);
      }
    });
    return () => subscription.unsubscribe();
  }, [active, isInitialized, keyInfos, refreshStamp, startOfToday]);
}
