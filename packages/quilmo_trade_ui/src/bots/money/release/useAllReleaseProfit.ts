/*
 * Loads the releasable profit of all bots, and counts as loading until the query has returned
 * rows.
 */
import type { ReleasableProfit, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useQuery } from '@kestrelvane/trade_processors';
import { useCallback } from 'react';

/**
 * Shared, so the rows keep the same reference between renders while loading.
 */
const noRows: readonly ReleasableProfit[] = [];

export const useAllReleaseProfit = (
  tradeApi: TradeAPIImpl,
): [isLoading: boolean, rows: readonly ReleasableProfit[]] => {
  // Stays the same function until tradeApi changes.
  const request = useCallback(() => tradeApi.getAllReleaseProfit(), [tradeApi]);
  const [rows] = useQuery(request, { name: 'getAllReleaseProfit' });
  return [rows === undefined, rows ?? noRows];
};
