import { map } from 'rxjs';
import { nowInSeconds } from '../../device/nowInSeconds';
import { queryHourPrices } from '../../markets/hourPrices';
import { usePageQuery } from '../../navigation/usePageQuery';
import { useStartOfToday } from '../../widgets/useStartOfToday';

/** A coin's price in US dollars at midnight, in the device's time zone; 0 while unknown. */
export function useTodayInitPrice(market: string, base: string): number {
  const startOfToday = useStartOfToday();
  const price = usePageQuery(
    [market, base].join(),
    () =>
      queryHourPrices(market, [base], startOfToday, nowInSeconds()).pipe(
        map(({ error_code, prices }) => (error_code === 0 ? prices[0]?.usd_price : 0)),
      ),
    { name: 'useTodayInitPrice', refreshStamp: startOfToday, maxRetryCount: 2 },
  );
  return price ?? 0;
}
