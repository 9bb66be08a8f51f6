import { useEffect } from 'react';
import { useKeyedState } from '../markets/live/useKeyedState';
import { TodayInitPriceProvider } from './TodayInitPriceProvider';

/** What a coin was worth in dollars when today began; absent until known. */
export function useTodayInitPrice(exchange: string, currency: string): number | undefined {
  const provider = TodayInitPriceProvider.getProvider(exchange);
  const [price, change] = useKeyedState(`${exchange}/${currency}`, () =>
    provider.getPriceMap().get(currency),
  );

  useEffect(() => {
    change(() => provider.getPriceMap().get(currency));
    const prices = provider.getPriceObservable(currency).subscribe((next) => change(() => next));
    return () => prices.unsubscribe();
  }, [provider, currency, change]);

  return price;
}
