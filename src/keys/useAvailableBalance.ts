import { orderCreated } from '@kestrelvane/quilmo_trade_ui';
import { type BalanceItem, ExchangeID, requestWithRetry } from '@kestrelvane/trade_lib';
import { useEffect, useRef, useState } from 'react';
import {
  exhaustMap,
  map,
  type Observable,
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
import { checkKey } from './checkRefusedKey';
import { readStoredBalance, storeBalance } from './storedBalance';

const POLL_MS = 5000;

/** The balances on the spot market (`trade`) and the futures market (`swap`). */
type BalanceRows = Record<'trade' | 'swap', BalanceItem[]>;

const sharedPolls = new Map<string, Observable<BalanceRows>>();

/** Polls a balance once for all components that show it. */
function sharePoll(
  name: string,
  keyId: string,
  fetch: () => Observable<BalanceRows>,
): Observable<BalanceRows> {
  const runningPoll = sharedPolls.get(name);
  if (runningPoll) return runningPoll;
  const fetchAndCheckKey = () => fetch().pipe(checkKey(keyId));
  const poll = orderCreated.events.pipe(
    startWith(undefined),
    // Cancels a pending request when an order is created, because its answer would still hold the
    // balance before the order.
    switchMap(() =>
      timer(0, POLL_MS).pipe(exhaustMap(() => requestWithRetry(fetchAndCheckKey, { name }))),
    ),
    share({ connector: () => new ReplaySubject(1) }),
  );
  sharedPolls.set(name, poll);
  return poll;
}

const isBitget = ({ keyInfo }: BalanceRequest) => keyInfo.exchange === ExchangeID.BITGET;

function pollBalance(request: BalanceRequest): Observable<BalanceRows> {
  const { keyInfo, symbol } = request;
  const { api } = ExchangeDataProvider.getExchangeDataProviderByKeyInfo(keyInfo);
  const { key_id } = keyInfo;
  if (isBitget(request)) {
    // Bitget can only return the balance for one pair, so each pair has its own poll.
    return sharePoll(`useAvailableBalance bitget ${key_id} ${symbol.symbol}`, key_id, () =>
      api.fetchFutureSymbolBalance(symbol.symbol).pipe(
        map((rows) => {
          // The futures account names a coin "USDT.SWAP", but pairs may name it "USDT".
          const aliases = rows.map((row) => ({ ...row, currency: row.currencyAlias }));
          const balances = [...aliases, ...rows];
          return { trade: balances, swap: balances };
        }),
      ),
    );
  }
  return sharePoll(`useAvailableBalance${key_id}`, key_id, () =>
    api.fetchFullBalanceObservable().pipe(tap((balance) => storeBalance(key_id, balance))),
  );
}

type Balances = ReadonlyMap<string, AvailableBalance>;

/**
 * The balance that the user can spend on a pair, polled every 5 seconds while the page is active.
 */
export function useAvailableBalance(request?: BalanceRequest): AvailableBalance | undefined {
  const active = usePageActive();
  const [balances, setBalances] = useState<Balances>(() => new Map());
  const balanceKey = request && balanceKeyOf(request);
  // Callers may pass a new object at each render, so the effects depend on `balanceKey` instead.
  const latestRequest = useRef(request);
  latestRequest.current = request;

  useEffect(() => {
    const currentRequest = latestRequest.current;
    if (!balanceKey || !currentRequest || isBitget(currentRequest)) return;
    readStoredBalance(currentRequest.keyInfo.key_id).then((stored) => {
      if (!stored) return;
      const balance = readAvailableBalance(
        currentRequest.isFuture ? stored.swap : stored.trade,
        currentRequest,
      );
      setBalances((before) =>
        before.has(balanceKey) ? before : new Map(before).set(balanceKey, balance),
      );
    });
  }, [balanceKey]);

  useEffect(() => {
    const currentRequest = latestRequest.current;
    if (!balanceKey || !currentRequest || !active) return;
    const subscription = pollBalance(currentRequest).subscribe(({ trade, swap }) => {
      const balance = readAvailableBalance(currentRequest.isFuture ? swap : trade, currentRequest);
      setBalances((before) =>
        isSameBalance(before.get(balanceKey), balance)
          ? before
          : new Map(before).set(balanceKey, balance),
      );
    });
    return () => subscription.unsubscribe();
  }, [balanceKey, active]);

  return balanceKey ? balances.get(balanceKey) : undefined;
}
