/*
 * Fetches a rank list from the rank service and keeps the rows that have the expected shape. The
 * tab leads to both the path and the type guard in `lists`, and through `RankRecords` also to the
 * type of the result. `usePageQuery` runs the request and repeats it when the refresh stamp
 * changes.
 */
import { checkedBy, ObservableUtils } from '@kestrelvane/trade_lib';
import { map } from 'rxjs';
import { getHostConfig } from '../device/HostConfigManager';
import { usePageQuery } from '../navigation/usePageQuery';
import { type HotPairEntry, isHotPairEntry, isRankEntry, type RankEntry } from './rankRecords';

export const RankTab = {
  whaleLatest: 'whale_latest',
  hot: 'hot',
  gainer: 'gainer',
} as const;
export type RankTab = (typeof RankTab)[keyof typeof RankTab];

interface RankRecords {
  [RankTab.whaleLatest]: RankEntry;
  [RankTab.hot]: HotPairEntry;
  [RankTab.gainer]: RankEntry;
}

/**
 * The mapped type ties each guard to its tab's record, so a guard for the wrong kind of entry
 * doesn't compile.
 */
const lists: {
  readonly [Tab in RankTab]: {
    path: string;
    isEntry: (value: unknown) => value is RankRecords[Tab];
  };
} = {
  [RankTab.whaleLatest]: { path: '/rank/monthly_win_users', isEntry: isRankEntry },
  [RankTab.hot]: { path: '/rank/daily_hot_pairs', isEntry: isHotPairEntry },
  [RankTab.gainer]: { path: '/rank/daily_gainers', isEntry: isRankEntry },
};

export const targetUrl = (rankTab: RankTab): string =>
  getHostConfig().rankHost + lists[rankTab].path;

/** A rank list; undefined until the first answer. A new `refreshStamp` fetches the list again. */
export function useRanks<Tab extends RankTab>(
  rankTab: Tab,
  refreshStamp: number,
): RankRecords[Tab][] | undefined {
  const { isEntry } = lists[rankTab];
  // The header makes caches check with the server before reusing an answer. The array check must
  // precede the filter, which drops malformed rows one by one and keeps the rest.
  const fetchRanks = () =>
    ObservableUtils.getV2<unknown>(targetUrl(rankTab), undefined, {
      'cache-control': 'max-age=0',
    }).pipe(
      checkedBy(Array.isArray),
      map((entries) => entries.filter(isEntry)),
    );
  return usePageQuery(rankTab, fetchRanks, { name: 'useRanks', refreshStamp });
}
