/*
 * Runs two effects that do their work only while the page is active. One starts a refresh through
 * `TodayInitPriceProvider` and cancels requests on cleanup; the other tells the provider of each
 * exchange which coins the balances contain. Because they are separate, a new list of balances
 * doesn't trigger that cancellation.
 */
import { useEffect } from 'react';
import type { KeyBalance } from '../keys/balances/keyBalances';
import { usePageActive } from '../navigation/usePageActive';
import { useStartOfToday } from '../widgets/useStartOfToday';
import { TodayInitPriceProvider } from './TodayInitPriceProvider';

/** Fetches the midnight price of every coin that the user holds, while the page is active. */
export function useTodayInitPriceEffect(
  keyBalances: readonly KeyBalance[],
  refreshStamp: unknown,
): void {
  const active = usePageActive();
  const startOfToday = useStartOfToday();

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new stamp or day fetches again
  useEffect(() => {
    if (!active) return undefined;
    TodayInitPriceProvider.refreshDataIfNeed();
    // Returned without being called: React runs it when the page turns inactive, the stamp or the
    // day changes, or the component unmounts.
    return TodayInitPriceProvider.cancelRequests;
  }, [active, refreshStamp, startOfToday]);

  useEffect(() => {
    if (!active) return;
    const currencies = new Map<string, Set<string>>();
    for (const { keyInfo, balance } of keyBalances) {
      if (!balance) continue;
      // Keys on the same exchange share one set, so a coin held under two of them is added once.
      const coins = currencies.get(keyInfo.exchange) ?? new Set();
      for (const { currency } of balance.trade) coins.add(currency);
      currencies.set(keyInfo.exchange, coins);
    }
    for (const [exchange, coins] of currencies) {
      TodayInitPriceProvider.getProvider(exchange).addCurrencies(coins);
    }
  }, [active, keyBalances]);
}
