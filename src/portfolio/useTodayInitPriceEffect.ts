import { useEffect } from 'react';
import { timer } from 'rxjs';
import type { KeyBalance } from '../keys/keyBalances';
import { usePageActive } from '../navigation/usePageActive';
import { useStartOfToday } from '../widgets/useStartOfToday';
import { TodayInitPriceProvider } from './TodayInitPriceProvider';
import { HOUR } from './times';

/** Fetches the midnight price of every coin that the user holds. */
export function useTodayInitPriceEffect(
  keyBalances: readonly KeyBalance[] | undefined,
  refreshStamp: unknown,
): void {
  const active = usePageActive();
  const startOfToday = useStartOfToday();

  useEffect(() => {
    const currencies = new Map<string, Set<string>>();
    for (const { keyInfo, balance } of keyBalances ?? []) {
      if (!balance) continue;
      const coins = currencies.get(keyInfo.exchange) ?? new Set();
      for (const { currency } of balance.trade) coins.add(currency);
      currencies.set(keyInfo.exchange, coins);
    }
    for (const [exchange, coins] of currencies) {
      TodayInitPriceProvider.getProvider(exchange).addCurrencies(coins);
    }
  }, [keyBalances]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new stamp or day fetches again
  useEffect(() => {
    if (!active) return undefined;
    // Checks every hour whether the prices are from today, in case the request at midnight failed.
    const subscription = timer(0, HOUR * 1000).subscribe(TodayInitPriceProvider.refreshDataIfNeed);
    return () => subscription.unsubscribe();
  }, [active, refreshStamp, startOfToday]);
}
