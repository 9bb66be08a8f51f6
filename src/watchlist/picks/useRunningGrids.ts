import { ExchangeID, type ExchangeOrder } from '@kestrelvane/trade_lib';
import { concatMap, defer, map } from 'rxjs';
import { loadDataProviders } from '../../markets/loadDataProviders';
import { gridGenerations } from '../../markets/newestGridOf';
import { usePageQuery } from '../../navigation/usePageQuery';
import { useAccountInfo } from '../../store/accountSlice';

/**
 * Fetches the user's running grid bots. Any exchange will do for the request: the service returns
 * the bots on all exchanges.
 */
const queryRunningGrids = () =>
  defer(loadDataProviders).pipe(
    concatMap((providers) =>
      providers.getFakeProvider(ExchangeID.BINANCE).api.queryAllBotOrdersV4({
        status: 'running',
        orderTypes: gridGenerations,
      }),
    ),
    map(({ orders }) => orders),
  );

/** Returns the user's newest running grid bots on all exchanges. */
export function useRunningGrids(refreshStamp: number): ExchangeOrder[] | undefined {
  const { userId } = useAccountInfo();
  return usePageQuery(userId ?? '', userId ? queryRunningGrids : undefined, {
    name: 'useRunningGrids',
    refreshStamp,
  });
}
