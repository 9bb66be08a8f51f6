import { queryPricesAt } from '../../markets/pricesAt';
import { usePageQuery } from '../../navigation/usePageQuery';
import { useStartOfToday } from '../../widgets/useStartOfToday';

/** A coin's price in US dollars at midnight, in the device's time zone; 0 while unknown. */
export function useTodayInitPrice(market: string, base: string): number {
  const startOfToday = useStartOfToday();
  const prices = usePageQuery(
    [market, base, startOfToday].join(),
    () => queryPricesAt(market, [base], startOfToday),
    { name: 'useTodayInitPrice', maxRetryCount: 2 },
  );
  return prices?.get(base) ?? 0;
}
