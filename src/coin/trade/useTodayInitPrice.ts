import { requestWithRetry } from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { queryHourPrices } from '../../markets/hourPrices';
import { useStartOfToday } from '../../widgets/useStartOfToday';

/** A coin's price in US dollars at midnight, in the device's time zone; 0 while unknown. */
export function useTodayInitPrice(market: string, base: string): number {
  const coin = `${market}-${base}`;
  const startOfToday = useStartOfToday();
  const [loaded, setLoaded] = useState({ coin, price: 0 });

  useEffect(() => {
    const now = Math.floor(Date.now() / 1000);
    const subscription = requestWithRetry(
      () => queryHourPrices(market, [base], startOfToday, now),
      {
        name: 'useTodayInitPrice',
        maxRetryCount: 2,
      },
    ).subscribe({
      next: ({ error_code, prices }) =>
        setLoaded({ coin, price: error_code === 0 ? (prices[0]?.usd_price ?? 0) : 0 }),
      error: () => {},
    });
    return () => subscription.unsubscribe();
  }, [coin, market, base, startOfToday]);

  return loaded.coin === coin ? loaded.price : 0;
}
