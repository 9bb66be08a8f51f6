import { type FullBalance, State } from '@kestrelvane/trade_lib';
import { useEffect, useMemo, useState } from 'react';
import type { UnansweredTimes } from '../../device/emitWhenLate';
import { usePageActive } from '../../navigation/usePageActive';
import type { KeyInfo } from '../../store/AppStoreState';
import { useKeyInfoList } from '../../store/keyInfoSlice';
import { useStartOfToday } from '../../widgets/useStartOfToday';
import { type KeyResults, pollKeys } from '../pollKeys';
import { fetchBalance } from './fetchBalance';
import { isBalanceUnsupported, type KeyBalance, listKeyBalances } from './keyBalances';
import { readStoredBalance } from './storedBalance';

const POLL_MS = 10_000;

/** All screens share these times, so that a late balance is marked soon after a change of screens. */
const unansweredTimes: UnansweredTimes = new Map();

type BalanceResults = KeyResults<FullBalance>;

/** Returns a function that shows the keys with one of these states as loading again. */
const showLoading =
  (...states: readonly State[]) =>
  (results: BalanceResults): BalanceResults =>
    new Map(
      [...results].map(([keyId, result]) => [
        keyId,
        states.includes(result.state) ? { ...result, state: State.ING } : result,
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
      const result = results.get(key_id);
      all.set(key_id, { state: State.ING, ...result, answer: result?.answer ?? stored[index] });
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
  const startOfToday = useStartOfToday();
  const { isInitialized, keyInfos } = useKeyInfoList();
  const [results, setResults] = useState<BalanceResults>(() => new Map());
  const fetchableKeys = useMemo(
    () => (isInitialized ? keyInfos.filter((key) => !isBalanceUnsupported(key)) : []),
    [isInitialized, keyInfos],
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new stamp or list retries failed keys
  useEffect(() => setResults(showLoading(State.FAILED)), [refreshStamp, keyInfos]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: yesterday's balances have no profit today
  useEffect(() => setResults(showLoading(State.FAILED, State.DONE)), [startOfToday]);

  useEffect(() => {
    readStoredBalances(fetchableKeys).then(setResults);
  }, [fetchableKeys]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new stamp fetches at once
  useEffect(() => {
    if (!active || fetchableKeys.length === 0) return undefined;
    const subscription = pollKeys(
      fetchableKeys,
      (api, { key_id }) => fetchBalance(api, key_id),
      POLL_MS,
      unansweredTimes,
    ).subscribe(setResults);
    return () => subscription.unsubscribe();
  }, [active, fetchableKeys, refreshStamp]);

  return useMemo(() => listKeyBalances(keyInfos, results), [keyInfos, results]);
}
