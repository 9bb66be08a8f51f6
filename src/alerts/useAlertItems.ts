import { usePageQuery } from '../navigation/usePageQuery';
import { useAccountInfo } from '../store/accountSlice';
import { AlertService, type AlertStatus, type PriceAlert } from './alertService';

/**
 * The user's alerts, of all pairs or of one; undefined until the service has answered for this user
 * and pair. A new `refreshStamp` fetches them again.
 */
export function useAlertItems(
  status: AlertStatus,
  refreshStamp = 0,
  exchange?: string,
  base?: string,
  quote?: string,
): PriceAlert[] | undefined {
  const { userId } = useAccountInfo();
  return usePageQuery(
    [userId, status, exchange, base, quote].join(),
    userId ? () => AlertService.getAlerts(status, exchange, base, quote) : undefined,
    { name: 'useAlertItems', refreshStamp },
  );
}
