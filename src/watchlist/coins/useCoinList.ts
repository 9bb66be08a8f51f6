import {
  checkedBy,
  isRecord,
  isRecordWith,
  isText,
  ObservableUtils,
  requestWithRetry,
} from '@kestrelvane/trade_lib';
import { useCallback, useEffect, useState } from 'react';
import { exhaustMap, from, timer } from 'rxjs';
import { getHostConfig } from '../../device/HostConfigManager';
import { LocalCache } from '../../device/LocalCache';
import type { CoinCapItem } from '../../markets/CoinCapItem';
import { usePageActive } from '../../navigation/usePageActive';

/**
 * Describes one of the service's lists. Pass the same object at each render: a new one restarts the
 * requests.
 */
export interface CoinListSource {
  cacheKey: string;
  /** The name of the list's requests in the log. */
  retryName: string;
  filter?: { order: string; sort: string; max_rank: number };
}

const PAGE_SIZE = 30;
const POLL_MS = 10_000;

interface ShownCoins {
  coins: CoinCapItem[];
  /** The `limit` of the request that returned `coins`; 0 while they come from the cache. */
  limit: number;
  /** Whether the service has filled the whole `limit`, so that it may have more coins. */
  hasMore: boolean;
}

const isCoinCapItem = isRecordWith<CoinCapItem>({ symbol: isText, name: isText });

/**
 * Returns the coins to show before the service has answered: the first page of its last answer,
 * which the device has stored. Empty when that answer was shorter than a page.
 */
async function readCachedCoins(cacheKey: string): Promise<CoinCapItem[]> {
  const cached = await LocalCache.get(cacheKey);
  const data = isRecord(cached) && Array.isArray(cached.data) ? cached.data : [];
  return data.length < PAGE_SIZE ? [] : data.slice(0, PAGE_SIZE).filter(isCoinCapItem);
}

const fetchCoins = ({ retryName, filter }: CoinListSource, limit: number) =>
  requestWithRetry(
    () =>
      ObservableUtils.get<unknown>(`${getHostConfig().coinCapHost}/query_coin_market_cap_list`, {
        limit,
        ...filter,
      }).pipe(checkedBy(Array.isArray)),
    { name: retryName },
  );

/** A ranked list of coins, polled while the page is active. `loadMore` adds a page to it. */
export function useCoinList(source: CoinListSource, refreshStamp: number) {
  const active = usePageActive();
  const [limit, setLimit] = useState(PAGE_SIZE);
  const [shown, setShown] = useState<ShownCoins>({ coins: [], limit: 0, hasMore: true });

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new stamp fetches again
  useEffect(() => {
    if (!active) return;
    const cacheSubscription = from(readCachedCoins(source.cacheKey)).subscribe({
      next: (coins) =>
        setShown((current) => {
          const hasAnswer = current.limit > 0;
          return hasAnswer ? current : { ...current, coins };
        }),
      // Ignores an unreadable cache: the list stays empty until the first answer.
      error: () => {},
    });
    const subscription = timer(0, POLL_MS)
      .pipe(exhaustMap(() => fetchCoins(source, limit)))
      .subscribe((data) => {
        LocalCache.set(source.cacheKey, { data });
        setShown({ coins: data.filter(isCoinCapItem), limit, hasMore: data.length >= limit });
      });
    return () => {
      cacheSubscription.unsubscribe();
      subscription.unsubscribe();
    };
  }, [active, limit, refreshStamp, source]);

  const answeredLimit = shown.limit;
  return {
    coinCapItems: shown.coins,
    hasMore: shown.hasMore,
    refresh: useCallback(() => setLimit(PAGE_SIZE), []),
    loadMore: useCallback(
      () => setLimit((current) => (current === answeredLimit ? current + PAGE_SIZE : current)),
      [answeredLimit],
    ),
  };
}
