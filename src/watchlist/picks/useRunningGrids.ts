import {
  ExchangeID,
  type ExchangeOrder,
  ExchangeOrderType,
  requestWithRetry,
} from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { concatMap, defer } from 'rxjs';
import { loadDataProviders } from '../../markets/loadDataProviders';
import { usePageActive } from '../../navigation/usePageActive';
import { useAccountInfo } from '../../store/accountSlice';

const { grid, gridPro, gridV3 } = ExchangeOrderType;

/**
 * Fetches the user's running grid bots. Any exchange will do for the request: the service returns
 * the bots on all exchanges.
 */
const queryRunningGrids = () =>
  defer(loadDataProviders).pipe(
    concatMap((providers) =>
      providers.getFakeProvider(ExchangeID.BINANCE).api.queryAllBotOrdersV4({
        status: 'running',
        orderTypes: [grid, gridPro, gridV3],
      }),
    ),
  );

/** Returns the user's newest running grid bots on all exchanges. */
export function useRunningGrids(refreshStamp: number): ExchangeOrder[] | undefined {
  const active = usePageActive();
  const { userId } = useAccountInfo();
  const [loaded, setLoaded] = useState<{ userId: string; orders: ExchangeOrder[] }>();

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new stamp fetches again
  useEffect(() => {
    if (!active || !userId) return;
    const subscription = requestWithRetry(queryRunningGrids, {
      name: 'useRunningGrids',
      maxRetryCount: 2,
    }).subscribe({
      next: ({ orders }) => setLoaded({ userId, orders }),
      // Keeps the bots of the last answer after a failure.
      error: () => {},
    });
    return () => subscription.unsubscribe();
  }, [active, userId, refreshStamp]);

  return loaded && loaded.userId === userId ? loaded.orders : undefined;
}
