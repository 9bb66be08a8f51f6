import { type FullBalance, State } from '@kestrelvane/trade_lib';
import { useEffect, useMemo, useReducer, useState } from 'react';
import {
  catchError,
  concatMap,
  defer,
  EMPTY,
  exhaustMap,
  from,
  ignoreElements,
  merge,
  type Observable,
  tap,
  timeout,
  timer,
} from 'rxjs';
import { loadDataProviders } from '../markets/loadDataProviders';
import { usePageActive } from '../navigation/usePageActive';
import { type KeyInfo, useKeyInfoList } from '../store/keyInfoSlice';
import { hasNoBalance, type KeyBalance, listKeyBalances } from './keyBalances';
import { readStoredBalance, storeBalance } from './storedBalance';

const POLL_MS = 10_000;
const PATIENCE_MS = 5000;

/** What one screen has learnt of the keys, by key id. */
interface Learnt {
  states: Map<string, State>;
  balances: Map<string, FullBalance>;
}

/** Asks all keys at once, and ends when each has answered or failed. */
function fetchAll(keyInfos: readonly KeyInfo[], { states, balances }: Learnt): Observable<never> {
  return from(loadDataProviders()).pipe(
    concatMap((ExchangeDataProvider) => {
      const fetch = (keyInfo: KeyInfo) =>
        defer(() =>
          ExchangeDataProvider.getExchangeDataProviderByKeyInfo(
            keyInfo,
          ).api.fetchFullBalanceObservable(),
        ).pipe(
          timeout(PATIENCE_MS),
          tap((balance) => {
            states.set(keyInfo.key_id, State.DONE);
            balances.set(keyInfo.key_id, balance);
            storeBalance(keyInfo.key_id, balance);
          }),
          catchError(() => {
            // A balance that was there before is still the best that is known.
            if (states.get(keyInfo.key_id) !== State.DONE) {
              states.set(keyInfo.key_id, State.FAILED);
            }
            return EMPTY;
          }),
        );
      return merge(...keyInfos.map(fetch));
    }),
    ignoreElements(),
  );
}

/** What every key holds, the richest first. A new stamp asks all keys anew. */
export function useKeyBalances(refreshStamp: unknown): KeyBalance[] {
  const active = usePageActive();
  const { isInitialized, keyInfos } = useKeyInfoList();
  const [learnt] = useState<Learnt>(() => ({ states: new Map(), balances: new Map() }));
  const [news, publish] = useReducer((count: number) => count + 1, 0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new stamp or list gives failed keys another try
  useEffect(() => {
    for (const [keyId, state] of learnt.states) {
      if (state === State.FAILED) learnt.states.set(keyId, State.ING);
    }
    publish();
  }, [learnt, refreshStamp, keyInfos]);

  useEffect(() => {
    if (!isInitialized) return;
    const { balances } = learnt;
    const unknown = keyInfos.filter((key) => !hasNoBalance(key) && !balances.has(key.key_id));
    const seed = async ({ key_id }: KeyInfo) => {
      const stored = await readStoredBalance(key_id);
      // The key may have answered meanwhile.
      if (stored && !balances.has(key_id)) balances.set(key_id, stored);
    };
    Promise.all(unknown.map(seed)).then(publish);
  }, [learnt, isInitialized, keyInfos]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new stamp asks at once
  useEffect(() => {
    const asked = keyInfos.filter((key) => !hasNoBalance(key));
    if (!active || !isInitialized || asked.length === 0) return undefined;
    const polling = timer(0, POLL_MS)
      .pipe(exhaustMap(() => fetchAll(asked, learnt).pipe(tap({ complete: publish }))))
      .subscribe({ error: () => {} });
    return () => polling.unsubscribe();
  }, [learnt, active, isInitialized, keyInfos, refreshStamp]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the maps change in place, and `news` tells when
  return useMemo(
    () => listKeyBalances(keyInfos, learnt.states, learnt.balances),
    [keyInfos, learnt, news],
  );
}
