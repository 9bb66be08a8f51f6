import { requestWithRetry } from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { usePageActive } from '../navigation/usePageActive';
import { useAccountInfo } from '../store/accountSlice';
import { AlertService, type AlertStatus, type PriceAlert } from './alertService';

interface LoadedAlerts {
  requestKey: string;
  alerts: PriceAlert[];
}

/**
 * The user's alerts, of all pairs or of one; undefined until the service has answered for this user
 * and pair. A new `refreshStamp` fetches them again; the previous list stays until the new answer
 * arrives.
 */
export function useAlertItems(
  status: AlertStatus,
  refreshStamp = 0,
  exchange?: string,
  base?: string,
  quote?: string,
): PriceAlert[] | undefined {
  const active = usePageActive();
  const { userId } = useAccountInfo();
  const requestKey = [userId, status, exchange, base, quote].join();
  const [loaded, setLoaded] = useState<LoadedAlerts>();

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new stamp fetches again
  useEffect(() => {
    if (!active || !userId) return;
    const subscription = requestWithRetry(
      () => AlertService.getAlerts(status, exchange, base, quote),
      {
        name: 'useAlertItems',
      },
    ).subscribe((alerts) => setLoaded({ requestKey, alerts }));
    return () => subscription.unsubscribe();
  }, [active, requestKey, refreshStamp]);

  return loaded?.requestKey === requestKey ? loaded.alerts : undefined;
}
