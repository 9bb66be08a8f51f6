import { ExchangeID, type ExchangeOrder, requestWithRetry } from '@kestrelvane/trade_lib';
import { concatMap, defer, EMPTY, expand, identity, scan, takeLast } from 'rxjs';
import { loadDataProviders } from '../../markets/loadDataProviders';
import { gridGenerations } from '../../markets/newestGridOf';
import { usePageQuery } from '../../navigation/usePageQuery';
import { useAccountInfo } from '../../store/accountSlice';

const name = 'useRunningGrids';

/**
 * Fetches one page of the user's running grid bots. Any exchange will do for the request: the
 * service returns the bots on all exchanges.
 */
const fetchPage = (pageToken?: string) =>
  requestWithRetry(
    () =>
      defer(loadDataProviders).pipe(
        concatMap((providers) =>
          providers.getFakeProvider(ExchangeID.BINANCE).api.queryAllBotOrdersV4({
            status: 'running',
            orderTypes: gridGenerations,
            pageToken,
          }),
        ),
      ),
    { name },
  );

/** Fetches all pages, and emits the bots found so far after each. */
const queryRunningGrids = () =>
  fetchPage().pipe(
    expand(({ nextPageToken }) => (nextPageToken ? fetchPage(nextPageToken) : EMPTY)),
    scan((grids: ExchangeOrder[], { orders }) => [...grids, ...orders], []),
  );

/** Returns the user's running grid bots on all exchanges. */
export function useRunningGrids(refreshStamp: number): ExchangeOrder[] | undefined {
  const { userId } = useAccountInfo();
  const grids: ExchangeOrder[] | undefined = usePageQuery(
    userId ?? '',
    // Only the first list grows page by page. Later, the old one stays until the new one is complete:
    // otherwise pairs would lose their marks meanwhile.
    userId ? () => queryRunningGrids().pipe(grids ? takeLast(1) : identity) : undefined,
    { name, refreshStamp },
  );
  return grids;
}
