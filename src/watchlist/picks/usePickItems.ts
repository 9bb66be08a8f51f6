/*
 * Joins the stored favourites with live prices and with marks for balances, bots and alerts. The
 * marks are prepared in a memo of their own, so that a new price only looks them up.
 */
import { useMemo, useState } from 'react';
import { AlertStatus } from '../../alerts/alertService';
import { useAlertItems } from '../../alerts/useAlertItems';
import { useReachedAlerts } from '../../alerts/useReachedAlerts';
import { useTickerMap } from '../../markets/live/useTickerMap';
import { usePageActive } from '../../navigation/usePageActive';
import { useFavoriteSymbolList } from '../../store/favoriteSymbolSlice';
import type { PickItem } from './PickItem';
import { createPickMarks, type ExchangeBalance, pairKey } from './pickMarks';
import { useRunningGrids } from './useRunningGrids';

/**
 * Returns the favourites in their stored order, with live prices; undefined until the favourites
 * are known.
 */
export function usePickItems(
  keyBalances: readonly ExchangeBalance[],
  refreshStamp: number,
): PickItem[] | undefined {
  const { isInitialized, favoriteSymbols } = useFavoriteSymbolList();
  const tickers = useTickerMap(favoriteSymbols, usePageActive());
  const [reachedAt, setReachedAt] = useState(0);
  // The later stamp counts, so the alerts can be fetched again both after a refresh by the user
  // and after an alert has been reached.
  const alerts = useAlertItems(AlertStatus.pending, Math.max(refreshStamp, reachedAt));
  useReachedAlerts(alerts, setReachedAt);
  const bots = useRunningGrids(refreshStamp);
  const marksOf = useMemo(
    () => createPickMarks(keyBalances, bots, alerts),
    [keyBalances, bots, alerts],
  );

  return useMemo(() => {
    // The page takes undefined for loading, but an empty array for a user without favourites, so
    // the two must stay distinct.
    if (!isInitialized) return undefined;
    return favoriteSymbols.map((symbol) => ({
      symbol,
      ticker: tickers[pairKey(symbol)],
      ...marksOf(symbol),
    }));
  }, [isInitialized, favoriteSymbols, tickers, marksOf]);
}
