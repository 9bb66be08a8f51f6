import type { GridBalanceNeed } from '@kestrelvane/trade_lib';
import { useMemo } from 'react';
import type { QueryState } from '../../shared/useQuery';
import { useSteadyQuery } from '../../shared/useSteadyQuery';
import { fetchGridBalanceNeed, type GridBalanceRequest } from './gridBalance';

/**
 * How much of each coin a grid bot of the first generation needs. This is fetched as soon as the
 * inputs are complete, and again when a balance changes, which happens with every trade of the
 * user's other bots.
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
  // A request with other balances is still about the same grid, so the last amounts remain until
  // the new ones are loaded.
  return useSteadyQuery(request, { subject: fetchNeed });
}
