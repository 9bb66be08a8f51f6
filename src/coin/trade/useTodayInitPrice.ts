import { requestWithRetry } from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { queryHourPrices } from '../../markets/hourPrices';

const inSeconds = (time: number): number => Math.floor(time / 1000);

/** What a coin was worth in dollars when the phone's day began; 0 while it isn't known. */
export function useTodayInitPrice(market: string, base: string): number {
  const coin = `${market}-${base}`;
  const [held, setHeld] = useState({ coin, price: 0 });

  useEffect(() => {
    const now = Date.now();
    const midnight = inSeconds(new Date(now).setHours(0, 0, 0, 0));
    const reading = requestWithRetry(
      () => queryHourPrices(market, [base], midnight, inSeconds(now)),
      { name: 'useTodayInitPrice', maxRetryCount: 2 },
    ).subscribe({
      next: ({ error_code, prices }) =>
        setHeld({ coin, price: error_code === 0 ? (prices[0]?.usd_price ?? 0) : 0 }),
      error: () => {},
    });
    return () => reading.unsubscribe();
  }, [coin, market, base]);

  return held.coin === coin ? held.price : 0;
}
