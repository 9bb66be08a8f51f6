import { useEffect } from 'react';
import { forkJoin } from 'rxjs';
import { useKeyedState } from '../markets/live/useKeyedState';
import { usePageActive } from '../navigation/usePageActive';
import { useKeyInfoList } from '../store/keyInfoSlice';
import { useAppSelector } from '../store/useAppSelector';
import { readHistory } from './historyStorage';
import type { KeyHistoryBalance } from './portfolioRecords';

/** By key id, in the order of the key list. */
export type KeyHistoryBalanceMap = ReadonlyMap<string, KeyHistoryBalance>;

/** The stored histories of the user's keys; absent until they have been read. */
export function useKeyHistoryBalanceMap(): KeyHistoryBalanceMap | undefined {
  const active = usePageActive();
  const { isInitialized, keyInfos } = useKeyInfoList();
  // The record, not its time: two keys may gain history within the same second.
  const lastUpdate = useAppSelector((state) => state.mixData);
  const [histories, setHistories] = useKeyedState<KeyHistoryBalanceMap | undefined>(
    keyInfos.map(({ key_id }) => key_id).join(),
    () => undefined,
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: the histories have grown at each update
  useEffect(() => {
    if (!active || !isInitialized || keyInfos.length === 0) return undefined;
    const subscription = forkJoin(keyInfos.map(({ key_id }) => readHistory(key_id))).subscribe({
      next: (stored) =>
        setHistories(
          () =>
            new Map(
              keyInfos.map((keyInfo, index) => [
                keyInfo.key_id,
                { keyInfo, histories: stored[index] },
              ]),
            ),
        ),
      // What was read before stays.
      error: () => {},
    });
    return () => subscription.unsubscribe();
  }, [active, isInitialized, keyInfos, lastUpdate, setHistories]);

  return histories;
}
