import { ObservableUtils, requestWithRetry } from '@kestrelvane/trade_lib';
import { useEffect, useEffectEvent, useState } from 'react';
import { map } from 'rxjs';
import { getHostConfig } from '../device/HostConfigManager';
import { usePageActive } from '../navigation/usePageActive';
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
  const active = usePageActive();
  const [ranks, setRanks] = useState<RankRecords[Tab][]>();

  /**
   * How often a failed request is retried. The first list is requested until it arrives, a refresh
   * only once more.
   */
  const retryCount = useEffectEvent(() => (ranks ? 1 : Infinity));

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new stamp fetches again
  useEffect(() => {
    if (!active) return;
    const { isEntry } = lists[rankTab];
    const subscription = requestWithRetry(
      () =>
        ObservableUtils.getV2<unknown>(targetUrl(rankTab), undefined, {
          'cache-control': 'max-age=0',
        }).pipe(
          map((answer) => {
            if (!Array.isArray(answer)) throw 'the answer holds no list';
            return answer.filter(isEntry);
          }),
        ),
      { name: 'useRanks', maxRetryCount: retryCount() },
    ).subscribe({
      next: setRanks,
      // After a failed refresh, the screen keeps the previous rank list.
      error: () => {},
    });
    return () => subscription.unsubscribe();
  }, [active, rankTab, refreshStamp]);

  return ranks;
}
