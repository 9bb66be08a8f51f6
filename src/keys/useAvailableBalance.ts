import { EventEmitterKey } from '@kestrelvane/quilmo_trade_ui';
import { type BalanceItem, ExchangeID, requestWithRetry } from '@kestrelvane/trade_lib';
import { useEffect, useRef, useState } from 'react';
import { DeviceEventEmitter } from 'react-native';
import {
  exhaustMap,
  map,
  Observable,
  ReplaySubject,
  share,
  startWith,
  switchMap,
  tap,
  timer,
} from 'rxjs';
import { ExchangeDataProvider } from '../markets/ExchangeDataProvider';
import { usePageActive } from '../navigation/usePageActive';
import {
  type AvailableBalance,
  type BalanceRequest,
  balanceKeyOf,
  isSameBalance,
  readAvailableBalance,
} from './availableBalance';
import { checkRefusedKey } from './checkRefusedKey';
import { readStoredBalance, storeBalance } from './storedBalance';

const POLL_MS = 5000;

/** The rows of both markets; one of them is empty where an exchange tells only of the other. */
type BalanceRows = Record<'trade' | 'swap', BalanceItem[]>;

/** Emits whenever orders or a bot were created: they take a part of the balance. */
const createdOrders = new Observable<void>((subscriber) => {
  const subscription = DeviceEventEmitter.addListener(EventEmitterKey.tradeOrderOperation, () =>
    subscriber.next(),
  );
  return () => subscription.remove();
});

const polls = new Map<string, Observable<BalanceRows>>();

/** However many parts of a screen listen, the exchange is asked once. */
function pollOnce(
  name: string,
  keyId: string,
  fetch: () => Observable<BalanceRows>,
): Observable<BalanceRows> {
  const held = polls.get(name);
  if (held) return held;
  const ask = () => fetch().pipe(tap({ error: (failure) => checkRefusedKey(keyId, failure) }));
  const poll = createdOrders.pipe(
    startWith(undefined),
    // An answer that is still on its way shows the balance before the order: it is dropped.
    switchMap(() => timer(0, POLL_MS).pipe(exhaustMap(() => requestWithRetry(ask, { name })))),
    share({ connector: () => new ReplaySubject(1) }),
  );
  polls.set(name, poll);
  return poll;
}

const isBitget = ({ keyInfo }: BalanceRequest) => keyInfo.exchange === ExchangeID.BITGET;

function pollBalance(request: BalanceRequest): Observable<BalanceRows> {
  const { keyInfo, symbol } = request;
  const { api } = ExchangeDataProvider.getExchangeDataProviderByKeyInfo(keyInfo);
  const { key_id } = keyInfo;
  if (isBitget(request)) {
    // This exchange tells a balance only for one pair.
    return pollOnce(`useAvailableBalance bitget ${key_id} ${symbol.symbol}`, key_id, () =>
      api
        .fetchFutureSymbolBalance(symbol.symbol)
        .pipe(map((rows) => ({ trade: rows, swap: rows }))),
    );
  }
  return pollOnce(`useAvailableBalance${key_id}`, key_id, () =>
    api.fetchFullBalanceObservable().pipe(tap((balance) => storeBalance(key_id, balance))),
  );
}

type Balances = ReadonlyMap<string, AvailableBalance>;

/** What the user can spend on a pair, asked for every 5 seconds while the screen is seen. */
export function useAvailableBalance(request?: BalanceRequest): AvailableBalance | undefined {
  const active = usePageActive();
  const [balances, setBalances] = useState<Balances>(() => new Map());
  const wanted = request && balanceKeyOf(request);
  // Callers may make the record anew at each drawing: only what it names counts as a change.
  const latestRequest = useRef(request);
  latestRequest.current = request;

  useEffect(() => {
    const asked = latestRequest.current;
    if (!wanted || !asked || isBitget(asked)) return;
    readStoredBalance(asked.keyInfo.key_id).then((stored) => {
      if (!stored) return;
      const balance = readAvailableBalance(asked.isFuture ? stored.swap : stored.trade, asked);
      setBalances((held) => (held.has(wanted) ? held : new Map(held).set(wanted, balance)));
    });
  }, [wanted]);

  useEffect(() => {
    const asked = latestRequest.current;
    if (!wanted || !asked || !active) return;
    const polling = pollBalance(asked).subscribe(({ trade, swap }) => {
      const balance = readAvailableBalance(asked.isFuture ? swap : trade, asked);
      setBalances((held) =>
        isSameBalance(held.get(wanted), balance) ? held : new Map(held).set(wanted, balance),
      );
    });
    return () => polling.unsubscribe();
  }, [wanted, active]);

  return wanted ? balances.get(wanted) : undefined;
}
