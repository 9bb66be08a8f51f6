import { ExchangeID, type ExchangeOrder, State, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useEffect, useMemo, useReducer } from 'react';
import { exhaustMap, tap, timer } from 'rxjs';
import { usePageActive } from '../../navigation/usePageActive';
import { type KeyInfo, useKeyInfoList } from '../../store/keyInfoSlice';
import { fetchFromKeys, noResults } from '../fetchFromKeys';

export interface KeyOrders {
  keyInfo: KeyInfo;
  state: State;
  orders?: ExchangeOrder[];
}

const POLL_MS = 5000;

/**
 * The state of a key's orders before the first request. Bitget keys only trade futures, so they
 * have no spot orders to load.
 */
const initialState = ({ exchange }: KeyInfo) =>
  exchange === ExchangeID.BITGET ? State.DONE : State.ING;

/**
 * The open manual orders of a pair on each of the user's keys of an exchange, in the order of the
 * keys. A new `refreshStamp` fetches them at once.
 */
export function useKeyOrders(
  exchange: string,
  base: string,
  quote: string,
  enabled: boolean,
  refreshStamp: number,
): KeyOrders[] {
  const active = usePageActive();
  const { keyInfos } = useKeyInfoList();
  const keys = useMemo(
    () => keyInfos.filter((key) => key.exchange === exchange),
    [keyInfos, exchange],
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: another pair starts without results
  const results = useMemo(noResults<ExchangeOrder[]>, [exchange, base, quote]);
  const [resultsVersion, showResults] = useReducer((count: number) => count + 1, 0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new stamp fetches at once
  useEffect(() => {
    if (!active || !enabled || keys.length === 0) return undefined;
    const query = {
      base,
      quote,
      limit: 200,
      is_manual: true,
      includeStrategy: false,
      mustSucceed: true,
    };
    const queryOrders = (api: TradeAPIImpl) => api.queryCustomOrderPage(query, true, false);
    const subscription = timer(0, POLL_MS)
      .pipe(
        exhaustMap(() =>
          fetchFromKeys(keys, queryOrders, results).pipe(
            tap({ next: showResults, complete: showResults }),
          ),
        ),
      )
      .subscribe();
    return () => subscription.unsubscribe();
  }, [active, enabled, keys, base, quote, results, refreshStamp]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the maps are changed in place, and each change raises `resultsVersion`
  return useMemo(
    () =>
      keys.map((keyInfo) => ({
        keyInfo,
        state: results.states.get(keyInfo.key_id) ?? initialState(keyInfo),
        orders: results.answers.get(keyInfo.key_id),
      })),
    [keys, results, resultsVersion],
  );
}
