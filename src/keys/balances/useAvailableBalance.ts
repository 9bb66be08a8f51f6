/*
 * Gives an order form the figures for its pair, first from storage and then from the exchange. Two
 * effects write to one map, keyed by key, pair and market: one reads the stored balance once, the
 * other polls while the page is active. A polled balance replaces a stored one, never the reverse,
 * whichever arrives first.
 */
import type { TradeAvailableBalance } from '@kestrelvane/quilmo_trade_ui';
import { useLatest } from '@kestrelvane/trade_processors';
import { useEffect, useState } from 'react';
import { usePageActive } from '../../navigation/usePageActive';
import {
  type BalanceRequest,
  balanceKeyOf,
  isSameBalance,
  readAvailableBalance,
} from './availableBalance';
import { isBalanceUnsupported } from './keyBalances';
import { pollBalance } from './pollBalance';
import { readStoredBalance } from './storedBalance';

type Balances = ReadonlyMap<string, TradeAvailableBalance>;

/**
 * The balance that the user can spend on a pair, polled every 5 seconds while the page is active.
 */
export function useAvailableBalance(request?: BalanceRequest): TradeAvailableBalance | undefined {
  const active = usePageActive();
  const [balances, setBalances] = useState<Balances>(() => new Map());
  const balanceKey = request && balanceKeyOf(request);
  // Callers may pass a new object at each render, so the effects depend on `balanceKey` instead.
  const latestRequest = useLatest(request);

  useEffect(() => {
    const currentRequest = latestRequest.current;
    // Balances of such keys are not stored, since their poll does not go through `fetchBalance`.
    if (!balanceKey || !currentRequest || isBalanceUnsupported(currentRequest.keyInfo)) return;
    readStoredBalance(currentRequest.keyInfo.key_id).then((stored) => {
      if (!stored) return;
      const balance = readAvailableBalance(
        currentRequest.isFuture ? stored.swap : stored.trade,
        currentRequest,
      );
      // An entry that exists already may come from the poll, which is newer than storage.
      setBalances((before) =>
        before.has(balanceKey) ? before : new Map(before).set(balanceKey, balance),
      );
    });
  }, [balanceKey, latestRequest]);

  useEffect(() => {
    const currentRequest = latestRequest.current;
    if (!balanceKey || !currentRequest || !active) return;
    const subscription = pollBalance(currentRequest).subscribe(({ trade, swap }) => {
      const balance = readAvailableBalance(currentRequest.isFuture ? swap : trade, currentRequest);
      // Returning the same map makes React skip the render.
      setBalances((before) =>
        isSameBalance(before.get(balanceKey), balance)
          ? before
          : new Map(before).set(balanceKey, balance),
      );
    });
    // The shared poll goes on while other components use it, and stops with the last one.
    return () => subscription.unsubscribe();
  }, [balanceKey, active, latestRequest]);

  // Looks up the current key, so a change of pair never shows the figures of the pair before.
  return balanceKey ? balances.get(balanceKey) : undefined;
}
