import type { GridBalanceNeed } from '@kestrelvane/trade_lib';
import { useMemo } from 'react';
import type { QueryState } from '../../shared/useQuery';
import { useSteadyQuery } from '../../shared/useSteadyQuery';
import { fetchGridBalanceNeed, type GridBalanceRequest } from './gridBalance';

/**
 * The amounts of both coins that an old grid needs. They are fetched as soon as the grid is complete,
 * and again when a balance changes, which happens with every trade of the user's other bots.
 */
export function useGridBalanceNeed({
  grid: { top, bottom, perVolume, count },
  balances: { base, quote },
  symbol,
  market,
  tradeAPI,
  enabled,
}: GridBalanceRequest & { enabled: boolean }): QueryState<GridBalanceNeed> {
  const fetchNeed = useMemo(() => {
    if (!enabled) return undefined;
    const grid = { top, bottom, perVolume, count };
    return (balances: GridBalanceRequest['balances']) =>
      fetchGridBalanceNeed({ grid, balances, symbol, market, tradeAPI });
  }, [enabled, top, bottom, perVolume, count, symbol, market, tradeAPI]);
  const request = useMemo(
    () => fetchNeed && (() => fetchNeed({ base, quote })),
    [fetchNeed, base, quote],
  );
  // A request with other balances is still about the same grid, so the last need remains until the
  // new one is loaded.
  return useSteadyQuery(request, { subject: fetchNeed });
}
