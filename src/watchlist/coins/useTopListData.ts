import { useCallback, useMemo, useState } from 'react';
import { type CoinListSource, useCoinList } from './useCoinList';

/**
 * Only this many of the largest coins are ranked: tiny coins would always have the largest changes.
 */
const MAX_RANK = 500;

/** The figure that the coins are ranked by. */
export type TopListOrder = 'change' | 'volume' | 'turnover_rate';

export function useTopListData(order: TopListOrder, sort: 'asc' | 'desc') {
  const source = useMemo(
    (): CoinListSource => ({
      cacheKey: `query_coin_market_cap_list_${order}_${sort}`,
      // Keep the misspelling: logs are searched for it.
      retryName: `querye_coin_market_cap_list_${order}_${sort}`,
      filter: { order, sort, max_rank: MAX_RANK },
    }),
    [order, sort],
  );
  const [refreshStamp, setRefreshStamp] = useState(0);
  const { refresh: showFirstPage, ...list } = useCoinList(source, refreshStamp);

  const refresh = useCallback(() => {
    showFirstPage();
    setRefreshStamp(Date.now());
  }, [showFirstPage]);

  return { ...list, refresh };
}
