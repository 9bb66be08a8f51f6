import { type FullBalance, State } from '@kestrelvane/trade_lib';
import { useEffect, useMemo, useState } from 'react';
import { exhaustMap, timer } from 'rxjs';
import { usePageActive } from '../../navigation/usePageActive';
import type { KeyInfo } from '../../store/AppStoreState';
import { useKeyInfoList } from '../../store/keyInfoSlice';
import { fetchFromKeys, type KeyResults } from '../fetchFromKeys';
import { fetchBalance } from './fetchBalance';
import { isBalanceUnsupported, type KeyBalance, listKeyBalances } from './keyBalances';
import { readStoredBalance } from './storedBalance';

const POLL_MS = 10_000;

type BalanceResults = KeyResults<FullBalance>;

/** Shows failed keys as loading again. */
const retryFailed = (results: BalanceResults): BalanceResults =>
  new Map(
    [...results].map(([keyId, result]) => [
      keyId,
      result.state === State.FAILED ? { ...result, state: State.ING } : result,
    ]),
  );

/**
 * Reads the stored balances of keys. Returns a function that adds them to the results, except where
 * a newer balance has arrived meanwhile.
 */
async function readStoredBalances(keyInfos: readonly KeyInfo[]) {
  const stored = await Promise.all(keyInfos.map(({ key_id }) => readStoredBalance(key_id)));
  return (results: BalanceResults): BalanceResults => {
    const all = new Map(results);
    for (const [index, { key_id }] of keyInfos.entries()) {
      const { state = State.ING, answer = stored[index] } = results.get(key_id) ?? {};
      all.set(key_id, { state, answer });
    }
    return all;
  };
}

/**
 * The balances of all exchange keys of the user, the largest first. A new `refreshStamp` fetches
 * them again.
 */
export function useKeyBalances(refreshStamp: unknown): KeyBalance[] {
  const active = usePageActive();
  const { isInitialized, keyInfos } = useKeyInfoList();
  const [results, setResults] = useState<BalanceResults>(() => new Map());
  const fetchableKeys = useMemo(
    () => (isInitialized ? keyInfos.filter((key) => !isBalanceUnsupported(key)) : []),
    [isInitialized, keyInfos],
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new stamp or list retries failed keys
  useEffect(() => setResults(retryFailed), [refreshStamp, keyInfos]);

  useEffect(() => {
    readStoredBalances(fetchableKeys).then(setResults);
  }, [fetchableKeys]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new stamp fetches at once
  useEffect(() => {
    if (!active || fetchableKeys.length === 0) return undefined;
    const subscription = timer(0, POLL_MS)
      .pipe(
        exhaustMap(() =>
          fetchFromKeys(fetchableKeys, (api, { key_id }) => fetchBalance(api, key_id)),
        ),
      )
      .subscribe(setResults);
    return () => subscription.unsubscribe();
  }, [active, fetchableKeys, refreshStamp]);

  return useMemo(() => listKeyBalances(keyInfos, results), [keyInfos, results]);
}
