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

/** Which of the service's lists is wanted. Keep the record: a new one starts over. */
export interface CoinListSource {
  cacheKey: string;
  retryName: string;
  filter?: { order: string; sort: string; max_rank: number };
}

const PAGE_SIZE = 30;
const POLL_MS = 10_000;

interface ShownCoins {
  coins: CoinCapItem[];
  /** How many were asked for; 0 until the service has answered. */
  limit: number;
}

const isCoinCapItem = isRecordWith<CoinCapItem>({ symbol: isText, name: isText });

/** The first coins of the last answer; none when it was short. */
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
          // Then the list stays as it is, and is asked for again.
          if (!Array.isArray(coins)) throw 'the answer holds no list';
        }),
      ),
    { name: retryName },
  );

/** A ranked list that follows the market while its page shows, and grows by a page at its end. */
export function useCoinList(source: CoinListSource, refreshStamp: number) {
  const active = usePageActive();
  const [limit, setLimit] = useState(PAGE_SIZE);
  const [shown, setShown] = useState<ShownCoins>({ coins: [], limit: 0 });

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new stamp asks again
  useEffect(() => {
    if (!active) return;
    const cached = defer(() => readCachedCoins(source.cacheKey)).pipe(
      map((coins) => (current: ShownCoins) => {
        const isListEmpty = current.limit === 0 && coins.length > 0;
        return isListEmpty ? { coins, limit: 0 } : current;
      }),
      // Then the first answer fills the list.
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
