import {
  checkedBy,
  isRecord,
  isRecordWith,
  isText,
  ObservableUtils,
  requestWithRetry,
} from '@kestrelvane/trade_lib';
import { useCallback, useEffect, useState } from 'react';
import { BehaviorSubject, exhaustMap, filter, from, type Observable, take, tap, timer } from 'rxjs';
import { emitWhenLate, type UnansweredTimes } from '../../device/emitWhenLate';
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

/**
 * How long the service may take to answer the first request of a visit before the top bar marks the
 * coins as old: until then, the list shows those of an earlier visit, which may be days old.
 */
const FIRST_ANSWER_TIMEOUT_MS = 6000;

/**
 * Like `FIRST_ANSWER_TIMEOUT_MS`, but for later requests. A request that hangs fails after 10 seconds,
 * and usually its first retry has succeeded by then.
 */
const ANSWER_TIMEOUT_MS = 13_000;

/** Whether the coins of the visible list are old, because their service doesn't answer. */
export const areCoinsOld = new BehaviorSubject(false);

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

/** Fetches the list, and tries again until the service answers. */
const fetchCoins = ({ retryName, filter }: CoinListSource, limit: number) =>
  requestWithRetry(
    () =>
      ObservableUtils.get<unknown>(`${getHostConfig().coinCapHost}/query_coin_market_cap_list`, {
        limit,
        ...filter,
      }).pipe(checkedBy(Array.isArray)),
    { name: retryName, waitsFromStart: true },
  );

/** All lists share this time, since they have the same service. */
const unansweredTimes: UnansweredTimes = new Map();

/** Marks the coins as old when the request takes longer than `timeoutMs`, until it is answered. */
const markWhenLate = <T>(request: Observable<T>, timeoutMs: number): Observable<T> =>
  emitWhenLate<T | undefined>(request.pipe(take(1)), undefined, {
    service: 'coins',
    times: unansweredTimes,
    timeoutMs,
  }).pipe(
    tap((data) => areCoinsOld.next(data === undefined)),
    filter((data) => data !== undefined),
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
      .pipe(
        exhaustMap((index) =>
          markWhenLate(
            fetchCoins(source, limit),
            index === 0 ? FIRST_ANSWER_TIMEOUT_MS : ANSWER_TIMEOUT_MS,
          ),
        ),
      )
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
