import { useEffect } from 'react';
import { useKeyedState } from '../markets/live/useKeyedState';
import { TodayInitPriceProvider } from './TodayInitPriceProvider';

/** A coin's price at today's midnight in US dollars; undefined until known. */
export function useTodayInitPrice(exchange: string, currency: string): number | undefined {
  const provider = TodayInitPriceProvider.getProvider(exchange);
  const [price, setPrice] = useKeyedState(`${exchange}/${currency}`, () =>
    provider.getPriceMap().get(currency),
  );

  useEffect(() => {
    // The price may have arrived between the render and this effect.
    setPrice(() => provider.getPriceMap().get(currency));
    const subscription = provider
      .getPriceObservable(currency)
      .subscribe((next) => setPrice(() => next));
    return () => subscription.unsubscribe();
  }, [provider, currency, setPrice]);

  return price;
}
