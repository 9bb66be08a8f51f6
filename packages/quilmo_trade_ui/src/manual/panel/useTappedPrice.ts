import { useEffect, useEffectEvent } from 'react';
import { priceTapped } from '../../bots/events/botEvents';

/** Calls `fillPrice` with each price that the user taps in the order book. */
export const useTappedPrice = (fillPrice: (price: string) => void): void => {
  const fill = useEffectEvent(fillPrice);
  useEffect(() => {
    const subscription = priceTapped.events.subscribe(fill);
    return () => subscription.unsubscribe();
  }, []);
};
