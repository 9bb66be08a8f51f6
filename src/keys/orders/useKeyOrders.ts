import { ExchangeID, type ExchangeOrder, State } from '@kestrelvane/trade_lib';
import { useEffect, useMemo, useReducer } from 'react';
import {
  catchError,
  concatMap,
  defer,
  EMPTY,
  exhaustMap,
  ignoreElements,
  merge,
  type Observable,
  tap,
  timeout,
  timer,
} from 'rxjs';
import { loadDataProviders } from '../../markets/loadDataProviders';
import { usePageActive } from '../../navigation/usePageActive';
import { type KeyInfo, useKeyInfoList } from '../../store/keyInfoSlice';

/** What is known of one key's open orders of a pair. */
export interface KeyOrders {
  keyInfo: KeyInfo;
  state: State;
  /** Absent until the key has answered for the first time. */
  orders?: ExchangeOrder[] | undefined;
}

const POLL_MS = 5000;
const PATIENCE_MS = 5000;

/** By key id. */
interface Learnt {
  states: Map<string, State>;
  orders: Map<string, ExchangeOrder[]>;
}

const queryOpenOrders = (keyInfo: KeyInfo, base: string, quote: string) =>
  defer(loadDataProviders).pipe(
    concatMap((providers) =>
      providers
        .getExchangeDataProviderByKeyInfo(keyInfo)
        .api.queryCustomOrderPage(
          { base, quote, limit: 200, is_manual: true, includeStrategy: false, mustSucceed: true },
          true,
          false,
        ),
    ),
    timeout(PATIENCE_MS),
  );

function readOrders(
  keyInfo: KeyInfo,
  base: string,
  quote: string,
  { states, orders }: Learnt,
): Observable<never> {
  const { key_id } = keyInfo;
  return queryOpenOrders(keyInfo, base, quote).pipe(
    tap((answer) => {
      states.set(key_id, State.DONE);
      orders.set(key_id, answer);
    }),
    catchError(() => {
      // Orders that were there before are still the best that is known.
      if (states.get(key_id) !== State.DONE) states.set(key_id, State.FAILED);
      return EMPTY;
    }),
    ignoreElements(),
  );
}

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
  const learnt = useMemo<Learnt>(
    () => ({ states: new Map(), orders: new Map() }),
    [exchange, base, quote],
  );
  const [news, publish] = useReducer((count: number) => count + 1, 0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new stamp asks at once
  useEffect(() => {
    if (!active || !enabled || keys.length === 0) return undefined;
    const readAll = () => merge(...keys.map((key) => readOrders(key, base, quote, learnt)));
    const polling = timer(0, POLL_MS)
      .pipe(exhaustMap(() => readAll().pipe(tap({ complete: publish }))))
      .subscribe();
    return () => polling.unsubscribe();
  }, [active, enabled, keys, base, quote, learnt, refreshStamp]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the maps change in place, and `news` tells when
  return useMemo(
    () =>
      keys.map((keyInfo) => ({
        keyInfo,
        state: learnt.states.get(keyInfo.key_id) ?? firstState(keyInfo),
        orders: learnt.orders.get(keyInfo.key_id),
      })),
    [keys, learnt, news],
  );
}
