/*
 * Supplies the market value page with its two sources of data: the ranked coins, through
 * useCoinList, and the total of the whole market. The total is read from the device's cache and
 * polled from the service while the page is active. Each valid answer updates both the state and
 * the cache.
 */
import { isNumber, isRecordWith, ObservableUtils, requestWithRetry } from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { exhaustMap, filter, from, timer } from 'rxjs';
import { getHostConfig } from '../../device/HostConfigManager';
import { LocalCache } from '../../device/LocalCache';
import type { CoinCapTotal } from '../../markets/CoinCapItem';
import { usePageActive } from '../../navigation/usePageActive';
import { type CoinListSource, useCoinList } from './useCoinList';

/**
 * Has to stay one object outside the hook. The effect in useCoinList depends on it, so a new
 * object at each render would restart the requests after every answer.
 */
const byMarketValue: CoinListSource = {
  cacheKey: 'query_coin_market_cap_list',
  retryName: 'query_coin_market_cap_list',
};

export const useCoinCapData = (refreshId: number) => useCoinList(byMarketValue, refreshId);

/**
 * Serves as the request's path, its name in the log and the cache key.
 */
const TOTAL = 'query_coin_market_cap_total_value';
const POLL_MS = 10_000;

const isCoinCapTotal = isRecordWith<CoinCapTotal>({ cap_total: isNumber });

const fetchTotal = () =>
  requestWithRetry(() => ObservableUtils.get<unknown>(`${getHostConfig().coinCapHost}/${TOTAL}`), {
    name: TOTAL,
  });

/** Returns the value of the whole market; undefined until it is known. */
export function useCoinCapTotal(refreshId: number): CoinCapTotal | undefined {
  const active = usePageActive();
  const [total, setTotal] = useState<CoinCapTotal>();

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new id fetches again
  useEffect(() => {
    if (!active) return;
    // The cache only fills a gap: if the service has answered first, or an earlier total is still
    // shown, the stored one is dropped.
    const cacheSubscription = from(LocalCache.get(TOTAL))
      .pipe(filter(isCoinCapTotal))
      .subscribe({ next: (cached) => setTotal((current) => current ?? cached), error: () => {} });
    // Asks at once and then every 10 seconds. exhaustMap skips the ticks that come while a request
    // is still being retried, so requests don't pile up. An answer without a numeric cap_total is
    // filtered out, which keeps the last total on screen and in the cache.
    const subscription = timer(0, POLL_MS)
      .pipe(exhaustMap(fetchTotal), filter(isCoinCapTotal))
      .subscribe((fetched) => {
        LocalCache.set(TOTAL, fetched);
        setTotal(fetched);
      });
    return () => {
      cacheSubscription.unsubscribe();
      subscription.unsubscribe();
    };
  }, [active, refreshId]);

  return total;
}
