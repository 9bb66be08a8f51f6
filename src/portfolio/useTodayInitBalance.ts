/*
 * Works in two memoised steps: the entries of `hoursOfToday` are laid over the histories passed
 * in, then the one-day range of the result yields the opening point.
 */
import { useMemo } from 'react';
import { todayInitBalance } from './accountCurve';
import { hoursOfToday } from './historyStorage';
import { type AccountBalancePoint, HistoryBalanceRange } from './portfolioRecords';
import { useAccountHistoryBalances } from './useAccountHistoryBalances';
import type { KeyHistoryBalanceMap } from './useKeyHistoryBalanceMap';

/** The total balance at today's midnight; undefined until the stored histories have been read. */
export function useTodayInitBalance(
  histories: KeyHistoryBalanceMap | undefined,
): AccountBalancePoint | undefined {
  // `hoursOfToday` isn't a dependency, so its entries are looked up again only when `histories` is
  // a new map. A key without an entry there keeps its stored histories.
  const newest = useMemo(
    () =>
      histories &&
      new Map(
        Array.from(histories, ([keyId, key]) => [
          keyId,
          { ...key, histories: hoursOfToday.get(keyId) ?? key.histories },
        ]),
      ),
    [histories],
  );
  const today = useAccountHistoryBalances(newest, HistoryBalanceRange.day1);
  return useMemo(() => todayInitBalance(today), [today]);
}
