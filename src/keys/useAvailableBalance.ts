/*
 * Collects balances in one map by `balanceKey` and returns the entry of the current request. Two
 * effects fill it: one reads the balance stored on the device, the other polls the exchange. A
 * polled balance wins over a stored one, whichever arrives first.
 */
import { useEffect, useRef, useState } from 'react';
import { usePageActive } from '../navigation/usePageActive';
import {
  type AvailableBalance,
  type BalanceRequest,
  balanceKeyOf,
  isSameBalance,
  readAvailableBalance,
} from './availableBalance';
import { isBalanceUnsupported } from './keyBalances';
import { pollBalance } from './pollBalance';
import { readStoredBalance } from './storedBalance';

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
    if (!balanceKey || !currentRequest || isBalanceUnsupported(currentRequest.keyInfo)) return;
    // Needs no cancelling: an answer that arrives after a switch is filed under the `balanceKey`
    // it was read for.
    readStoredBalance(currentRequest.keyInfo.key_id).then((stored) => {
      if (!stored) return;
      const balance = readAvailableBalance(
        currentRequest.isFuture ? stored.swap : stored.trade,
        currentRequest,
      );
      // If a poll has already brought 20 when a stored 10 arrives, the key exists and the 20
      // stays.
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
      // Returning the same map lets React skip the update when a poll brings nothing new.
      setBalances((before) =>
        isSameBalance(before.get(balanceKey), balance)
          ? before
          : new Map(before).set(balanceKey, balance),
      );
    });
    return () => subscription.unsubscribe();
  }, [balanceKey, active]);

  // After a switch, this is undefined or the new key's own last balance, not the former one's.
  return balanceKey ? balances.get(balanceKey) : undefined;
}
