import { useStr } from '@kestrelvane/ui_base';
import { useCallback, useSyncExternalStore } from 'react';
import { arePricesOld } from '../quotationSocket';

/**
 * The text that marks old prices; undefined while they are live. Lists whose prices don't come from
 * the quotation socket pass their own `areOld`.
 */
export function usePriceNotice(areOld = arePricesOld): string | undefined {
  const str = useStr();
  const subscribe = useCallback(
    (onChange: () => void) => {
      const subscription = areOld.subscribe(onChange);
      return () => subscription.unsubscribe();
    },
    [areOld],
  );
  return useSyncExternalStore(subscribe, () => areOld.value) ? str('network_error') : undefined;
}
