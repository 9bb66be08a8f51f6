import { useKeyBalances } from '../keys/useKeyBalances';
import { useSyncHistoryBalanceEffect } from './useSyncHistoryBalanceEffect';
import { useTodayInitPriceEffect } from './useTodayInitPriceEffect';

/**
 * Draws nothing yet, but already continues the histories of all keys while it is looked at: from
 * them the Watchlist tells today's profit.
 */
export const PortfolioPage = () => {
  const keyBalances = useKeyBalances(0);
  useSyncHistoryBalanceEffect(0);
  useTodayInitPriceEffect(keyBalances, 0);
  return null;
};
