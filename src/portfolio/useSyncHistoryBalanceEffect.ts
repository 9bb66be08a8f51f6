import { State } from '@kestrelvane/trade_lib';
import { useEffect } from 'react';
import { map, of, repeat, switchMap, timer } from 'rxjs';
import { usePageActive } from '../navigation/usePageActive';
import type { KeyInfo } from '../store/AppStoreState';
import { useKeyInfoList } from '../store/keyInfoSlice';
import { HOUR } from '../widgets/times';
import { useStartOfToday } from '../widgets/useStartOfToday';
import { HistoryBalanceManager } from './HistoryBalanceManager';

/** The pause before failed syncs are repeated. It doubles each time, up to `MAX_RETRY_MS`. */
const RETRY_MS = 30_000;
const MAX_RETRY_MS = 300_000;

const pauseAfter = (count: number) => timer(Math.min(RETRY_MS * 2 ** (count - 1), MAX_RETRY_MS));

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
    const hasFailed = ({ key_id }: KeyInfo) => shared.syncStateMap.get(key_id) === State.FAILED;
    // Each hour adds a point to every history.
    const subscription = timer(0, HOUR * 1000)
      .pipe(
        switchMap(() =>
          of(undefined).pipe(
            repeat({ delay: pauseAfter }),
            map((_, count) => count),
          ),
        ),
      )
      .subscribe((retries) => {
        for (const keyInfo of retries === 0 ? keyInfos : keyInfos.filter(hasFailed)) {
          void shared.syncHistoryBalance(keyInfo);
        }
      });
    return () => subscription.unsubscribe();
  }, [active, isInitialized, keyInfos, refreshStamp, startOfToday]);
}
