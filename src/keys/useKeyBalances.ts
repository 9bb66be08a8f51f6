import { type FullBalance, State, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useEffect, useMemo, useReducer, useState } from 'react';
import { exhaustMap, tap, timer } from 'rxjs';
import { usePageActive } from '../navigation/usePageActive';
import { type KeyInfo, useKeyInfoList } from '../store/keyInfoSlice';
import { checkRefusedKey } from './checkRefusedKey';
import { fetchFromKeys, noResults } from './fetchFromKeys';
import { isBalanceUnsupported, type KeyBalance, listKeyBalances } from './keyBalances';
import { readStoredBalance, storeBalance } from './storedBalance';

const POLL_MS = 10_000;

const queryBalance = (api: TradeAPIImpl, { key_id }: KeyInfo) =>
  api.fetchFullBalanceObservable().pipe(
    tap({
      next: (balance) => storeBalance(key_id, balance),
      error: (failure) => checkRefusedKey(key_id, failure),
    }),
  );

/** What every key holds, the richest first. A new stamp asks all keys anew. */
export function useKeyBalances(refreshStamp: unknown): KeyBalance[] {
  const active = usePageActive();
  const { isInitialized, keyInfos } = useKeyInfoList();
  const [results] = useState(noResults<FullBalance>);
  const [news, publish] = useReducer((count: number) => count + 1, 0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new stamp or list gives failed keys another try
  useEffect(() => {
    for (const [keyId, state] of results.states) {
      if (state === State.FAILED) results.states.set(keyId, State.ING);
    }
    publish();
  }, [results, refreshStamp, keyInfos]);

  useEffect(() => {
    if (!isInitialized) return;
    const { answers } = results;
    const unknown = keyInfos.filter(
      (key) => !isBalanceUnsupported(key) && !answers.has(key.key_id),
    );
    const seed = async ({ key_id }: KeyInfo) => {
      const stored = await readStoredBalance(key_id);
      // The key may have answered meanwhile.
      if (stored && !answers.has(key_id)) answers.set(key_id, stored);
    };
    Promise.all(unknown.map(seed)).then(publish);
  }, [results, isInitialized, keyInfos]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new stamp asks at once
  useEffect(() => {
    const asked = keyInfos.filter((key) => !isBalanceUnsupported(key));
    if (!active || !isInitialized || asked.length === 0) return undefined;
    const polling = timer(0, POLL_MS)
      .pipe(
        exhaustMap(() =>
          fetchFromKeys(asked, queryBalance, results).pipe(
            tap({ next: publish, complete: publish }),
          ),
        ),
      )
      .subscribe();
    return () => polling.unsubscribe();
  }, [results, active, isInitialized, keyInfos, refreshStamp]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the maps change in place, and `news` tells when
  return useMemo(
    () => listKeyBalances(keyInfos, results.states, results.answers),
    [keyInfos, results, news],
  );
}
