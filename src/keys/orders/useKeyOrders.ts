import { ExchangeID, type ExchangeOrder, State, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useEffect, useMemo, useReducer } from 'react';
import { exhaustMap, tap, timer } from 'rxjs';
import { usePageActive } from '../../navigation/usePageActive';
import { type KeyInfo, useKeyInfoList } from '../../store/keyInfoSlice';
import { fetchFromKeys, noResults } from '../fetchFromKeys';

/** What is known of one key's open orders of a pair. */
export interface KeyOrders {
  keyInfo: KeyInfo;
  state: State;
  /** Absent until the key has answered for the first time. */
  orders?: ExchangeOrder[] | undefined;
}

const POLL_MS = 5000;

/** Bitget's keys trade futures alone: there is no spot order to wait for. */
const firstState = ({ exchange }: KeyInfo) =>
  exchange === ExchangeID.BITGET ? State.DONE : State.ING;

/**
 * The manual orders of a pair that are open on each of the user's keys of an exchange, in the
 * order of the keys. A new stamp asks at once.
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
  // biome-ignore lint/correctness/useExhaustiveDependencies: orders of another pair are none of this one
  const results = useMemo(noResults<ExchangeOrder[]>, [exchange, base, quote]);
  const [news, publish] = useReducer((count: number) => count + 1, 0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new stamp asks at once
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
    const polling = timer(0, POLL_MS)
      .pipe(
        exhaustMap(() =>
          fetchFromKeys(keys, queryOrders, results).pipe(tap({ next: publish, complete: publish })),
        ),
      )
      .subscribe();
    return () => polling.unsubscribe();
  }, [active, enabled, keys, base, quote, results, refreshStamp]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the maps change in place, and `news` tells when
  return useMemo(
    () =>
      keys.map((keyInfo) => ({
        keyInfo,
        state: results.states.get(keyInfo.key_id) ?? firstState(keyInfo),
        orders: results.answers.get(keyInfo.key_id),
      })),
    [keys, results, news],
  );
}
