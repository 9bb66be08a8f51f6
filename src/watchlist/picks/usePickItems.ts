import { useMemo, useRef, useState } from 'react';
import { AlertStatus } from '../../alerts/alertService';
import { useAlertItems } from '../../alerts/useAlertItems';
import { useReachedAlerts } from '../../alerts/useReachedAlerts';
import { useTickerMap } from '../../markets/live/useTickerMap';
import { usePageActive } from '../../navigation/usePageActive';
import { useFavoriteSymbolList } from '../../store/favoriteSymbolSlice';
import type { PickItem } from './PickItem';
import { createPickMarks, type ExchangeBalance, pairKey } from './pickMarks';
import { useRunningGrids } from './useRunningGrids';

const isSameItem = (a: PickItem, b: PickItem): boolean =>
  a.symbol === b.symbol &&
  a.ticker === b.ticker &&
  a.haveBalance === b.haveBalance &&
  a.haveBot === b.haveBot &&
  a.haveAlert === b.haveAlert;

/**
 * Returns the favourites in their stored order, with live prices; undefined until the favourites
 * are known. Unchanged items stay the same objects, so that their rows don't render again.
 */
export function usePickItems(
  keyBalances: readonly ExchangeBalance[] | undefined,
  refreshStamp: number,
): PickItem[] | undefined {
  const { isInitialized, favoriteSymbols } = useFavoriteSymbolList();
  const tickers = useTickerMap(favoriteSymbols, usePageActive());
  const [reachedAt, setReachedAt] = useState(0);
  const alerts = useAlertItems(AlertStatus.pending, Math.max(refreshStamp, reachedAt));
  useReachedAlerts(alerts, setReachedAt);
  const bots = useRunningGrids(refreshStamp);
  const marksOf = useMemo(
    () => createPickMarks(keyBalances, bots, alerts),
    [keyBalances, bots, alerts],
  );

  const formerItems = useRef(new Map<string, PickItem>());
  return useMemo(() => {
    if (!isInitialized) return undefined;
    const items = favoriteSymbols.map((symbol) => {
      const key = pairKey(symbol);
      const item: PickItem = { symbol, ticker: tickers[key], ...marksOf(symbol) };
      const before = formerItems.current.get(key);
      return before && isSameItem(before, item) ? before : item;
    });
    formerItems.current = new Map(items.map((item) => [pairKey(item.symbol), item]));
    return items;
  }, [isInitialized, favoriteSymbols, tickers, marksOf]);
}
