import { useStr } from '@kestrelvane/ui_base';
import { useSyncExternalStore } from 'react';
import { arePricesOld } from '../quotationSocket';

const subscribe = (onChange: () => void) => {
  const subscription = arePricesOld.subscribe(onChange);
  return () => subscription.unsubscribe();
};

/** What to say beside the last known prices while no new ones come; nothing while they do. */
export function usePriceNotice(): string | undefined {
  const str = useStr();
  const areOld = useSyncExternalStore(subscribe, () => arePricesOld.value);
  return areOld ? str('network_error') : undefined;
}
