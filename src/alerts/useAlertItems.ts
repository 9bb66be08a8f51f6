import { requestWithRetry } from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { usePageActive } from '../navigation/usePageActive';
import { useAccountInfo } from '../store/accountSlice';
import { AlertService, type AlertStatus, type PriceAlert } from './alertService';

interface UserAlerts {
  userId: string;
  alerts: PriceAlert[];
}

/**
 * The user's alerts, of all pairs or of one; undefined until the service has answered. A new
 * `refreshStamp` fetches them again. The previous list stays until the new answer arrives, even if
 * it belongs to another pair.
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
  const [loaded, setLoaded] = useState<UserAlerts>();

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new stamp fetches again
  useEffect(() => {
    if (!active || !userId) return;
    const subscription = requestWithRetry(
      () => AlertService.getAlerts(status, exchange, base, quote),
      {
        name: 'useAlertItems',
      },
    ).subscribe((alerts) => setLoaded({ userId, alerts }));
    return () => subscription.unsubscribe();
  }, [active, userId, status, refreshStamp, exchange, base, quote]);

  return loaded && loaded.userId === userId ? loaded.alerts : undefined;
}
