import { useStr } from '@kestrelvane/ui_base';
import { useSyncExternalStore } from 'react';
import { arePricesOld } from '../quotationSocket';

const subscribe = (onChange: () => void) => {
  const subscription = arePricesOld.subscribe(onChange);
  return () => subscription.unsubscribe();
};

/** The text that marks old prices after a lost connection; undefined while prices are live. */
export function usePriceNotice(): string | undefined {
  const str = useStr();
  const areOld = useSyncExternalStore(subscribe, () => arePricesOld.value);
  return areOld ? str('network_error') : undefined;
}
