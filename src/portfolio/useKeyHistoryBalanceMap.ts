import { useEffect } from 'react';
import { forkJoin } from 'rxjs';
import { useKeyedState } from '../markets/live/useKeyedState';
import { usePageActive } from '../navigation/usePageActive';
import { useKeyInfoList } from '../store/keyInfoSlice';
import { useAppSelector } from '../store/useAppSelector';
import { readHistory } from './historyStorage';
import type { KeyHistoryBalance } from './portfolioRecords';

/** The history of each key by key id, in the order of the list of keys. */
export type KeyHistoryBalanceMap = ReadonlyMap<string, KeyHistoryBalance>;

/** The stored histories of the user's keys; undefined until they have been read. */
export function useKeyHistoryBalanceMap(): KeyHistoryBalanceMap | undefined {
  const active = usePageActive();
  const { isInitialized, keyInfos } = useKeyInfoList();
  // Changes with each update of the stored histories, which are then read again. The time in
  // `mixData` wouldn't do: it is the same for two updates within one second.
  const lastUpdate = useAppSelector((state) => state.mixData);
  const [histories, setHistories] = useKeyedState<KeyHistoryBalanceMap | undefined>(
    keyInfos.map(({ key_id }) => key_id).join(),
    () => undefined,
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: each update has added points to the histories
  useEffect(() => {
    if (!active || !isInitialized || keyInfos.length === 0) return undefined;
    const subscription = forkJoin(keyInfos.map(({ key_id }) => readHistory(key_id))).subscribe(
      (stored) =>
        setHistories(
          () =>
            new Map(
              keyInfos.map((keyInfo, index) => [
                keyInfo.key_id,
                { keyInfo, histories: stored[index] },
              ]),
            ),
        ),
    );
    return () => subscription.unsubscribe();
  }, [active, isInitialized, keyInfos, lastUpdate, setHistories]);

  return histories;
}
