import {
  isRecord,
  isRecordWith,
  isText,
  ObservableUtils,
  requestWithRetry,
} from '@kestrelvane/trade_lib';
import { useCallback, useEffect, useState } from 'react';
import { catchError, defer, EMPTY, exhaustMap, map, merge, tap, timer } from 'rxjs';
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
  retryName: string;
  filter?: { order: string; sort: string; max_rank: number };
}

const PAGE_SIZE = 30;
const POLL_MS = 10_000;

interface ShownCoins {
  coins: CoinCapItem[];
  /** The `limit` of the request that returned `coins`; 0 while they come from the cache. */
  limit: number;
}

const isCoinCapItem = isRecordWith<CoinCapItem>({ symbol: isText, name: isText });

/**
 * Returns the coins to show before the service has answered: the first page of its last answer,
 * which the device has stored. Empty when that answer was shorter than a page.
 */
async function readCachedCoins(cacheKey: string): Promise<CoinCapItem[]> {
  const cached = await LocalCache.get(cacheKey);
  const coins =
    isRecord(cached) && Array.isArray(cached.data) ? cached.data.filter(isCoinCapItem) : [];
  return coins.length < PAGE_SIZE ? [] : coins.slice(0, PAGE_SIZE);
}

const fetchCoins = ({ retryName, filter }: CoinListSource, limit: number) =>
  requestWithRetry(
    () =>
      ObservableUtils.get<CoinCapItem[]>(
        `${getHostConfig().coinCapHost}/query_coin_market_cap_list`,
        { limit, ...filter },
      ).pipe(
        tap((coins) => {
          // Treats an invalid answer as a failed request: the screen keeps the previous coins, and
          // the request is repeated.
          if (!Array.isArray(coins)) throw 'the answer holds no list';
        }),
      ),
    { name: retryName },
  );

/** A ranked list of coins, polled while the page is active. `loadMore` adds a page to it. */
export function useCoinList(source: CoinListSource, refreshStamp: number) {
  const active = usePageActive();
  const [limit, setLimit] = useState(PAGE_SIZE);
  const [shown, setShown] = useState<ShownCoins>({ coins: [], limit: 0 });

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new stamp fetches again
  useEffect(() => {
    if (!active) return;
    const cached = defer(() => readCachedCoins(source.cacheKey)).pipe(
      map((coins) => (current: ShownCoins) => {
        const hasAnswer = current.limit > 0;
        return hasAnswer || coins.length === 0 ? current : { coins, limit: 0 };
      }),
      // Ignores an unreadable cache: the list stays empty until the first answer.
      catchError(() => EMPTY),
    );
    const fetched = timer(0, POLL_MS).pipe(
      exhaustMap(() => fetchCoins(source, limit)),
      tap((data) => LocalCache.set(source.cacheKey, { data })),
      map((coins) => () => ({ coins, limit })),
    );
    const subscription = merge(cached, fetched).subscribe(setShown);
    return () => subscription.unsubscribe();
  }, [active, limit, refreshStamp, source]);

  const answeredLimit = shown.limit;
  return {
    coinCapItems: shown.coins,
    hasMore: shown.coins.length >= answeredLimit,
    refresh: useCallback(() => setLimit(PAGE_SIZE), []),
    loadMore: useCallback(
      () => setLimit((current) => (current === answeredLimit ? current + PAGE_SIZE : current)),
      [answeredLimit],
    ),
  };
}
