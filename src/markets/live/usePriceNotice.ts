import { useIsLate } from '@kestrelvane/quilmo_trade_ui';
import { useStr } from '@kestrelvane/ui_base';
import { useEffect, useState } from 'react';
import { arePricesOld } from '../quotationSocket';

/** What to say beside the last known prices while no new ones come; nothing while they do. */
export function usePriceNotice(): string | undefined {
  const str = useStr();
  const [areOld, setOld] = useState(arePricesOld.value);
  useEffect(() => {
    const watching = arePricesOld.subscribe(setOld);
    return () => watching.unsubscribe();
  }, []);
  return useIsLate(areOld) ? str('network_error') : undefined;
}
