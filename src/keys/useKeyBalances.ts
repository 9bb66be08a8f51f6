import { type FullBalance, State, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useEffect, useMemo, useReducer, useState } from 'react';
import { exhaustMap, tap, timer } from 'rxjs';
import { usePageActive } from '../navigation/usePageActive';
import { type KeyInfo, useKeyInfoList } from '../store/keyInfoSlice';
import { checkKey } from './checkRefusedKey';
import { fetchFromKeys, noResults } from './fetchFromKeys';
import { isBalanceUnsupported, type KeyBalance, listKeyBalances } from './keyBalances';
import { readStoredBalance, storeBalance } from './storedBalance';

const POLL_MS = 10_000;

const queryBalance = (api: TradeAPIImpl, { key_id }: KeyInfo) =>
  api.fetchFullBalanceObservable().pipe(
    tap((balance) => storeBalance(key_id, balance)),
    checkKey(key_id),
  );

/**
 * The balances of all exchange keys of the user, the largest first. A new `refreshStamp` fetches
 * them again.
 */
export function useKeyBalances(refreshStamp: unknown): KeyBalance[] {
  const active = usePageActive();
  const { isInitialized, keyInfos } = useKeyInfoList();
  const [results] = useState(noResults<FullBalance>);
  const [resultsVersion, showResults] = useReducer((count: number) => count + 1, 0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new stamp or list retries failed keys
  useEffect(() => {
    for (const [keyId, state] of results.states) {
      if (state === State.FAILED) results.states.set(keyId, State.ING);
    }
    showResults();
  }, [results, refreshStamp, keyInfos]);

  useEffect(() => {
    if (!isInitialized) return;
    const { answers } = results;
    const keysWithoutBalance = keyInfos.filter(
      (key) => !isBalanceUnsupported(key) && !answers.has(key.key_id),
    );
    const readStored = async ({ key_id }: KeyInfo) => {
      const stored = await readStoredBalance(key_id);
      // Doesn't replace a newer balance: the key may have answered while the stored one was read.
      if (stored && !answers.has(key_id)) answers.set(key_id, stored);
    };
    Promise.all(keysWithoutBalance.map(readStored)).then(showResults);
  }, [results, isInitialized, keyInfos]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new stamp fetches at once
  useEffect(() => {
    const fetchableKeys = keyInfos.filter((key) => !isBalanceUnsupported(key));
    if (!active || !isInitialized || fetchableKeys.length === 0) return undefined;
    const subscription = timer(0, POLL_MS)
      .pipe(
        exhaustMap(() =>
          fetchFromKeys(fetchableKeys, queryBalance, results).pipe(
            tap({ next: showResults, complete: showResults }),
          ),
        ),
      )
      .subscribe();
    return () => subscription.unsubscribe();
  }, [results, active, isInitialized, keyInfos, refreshStamp]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the maps are changed in place, and each change raises `resultsVersion`
  return useMemo(
    () => listKeyBalances(keyInfos, results.states, results.answers),
    [keyInfos, results, resultsVersion],
  );
}
