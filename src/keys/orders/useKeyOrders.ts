import { ExchangeID, type ExchangeOrder, State, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useEffect, useMemo } from 'react';
import { useKeyedState } from '../../markets/live/useKeyedState';
import { usePageActive } from '../../navigation/usePageActive';
import type { KeyInfo } from '../../store/AppStoreState';
import { useKeyInfoList } from '../../store/keyInfoSlice';
import { type KeyResults, pollKeys } from '../pollKeys';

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
  const [results, setResults] = useKeyedState<KeyResults<ExchangeOrder[]>>(
    [exchange, base, quote].join(),
    () => new Map(),
  );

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
    const subscription = pollKeys(keys, queryOrders, POLL_MS).subscribe(setResults);
    return () => subscription.unsubscribe();
  }, [active, enabled, keys, base, quote, setResults, refreshStamp]);

  return useMemo(
    () =>
      keys.map((keyInfo) => {
        const { state = initialState(keyInfo), answer } = results.get(keyInfo.key_id) ?? {};
        return { keyInfo, state, orders: answer };
      }),
    [keys, results],
  );
}
