import { useEffect } from 'react';
import { GlobalTickerCache, type TickerMap } from '../../device/GlobalTickerCache';
import { useKeyedState } from './useKeyedState';

/**
 * State that starts with the cached tickers for `key`. Shortly after the app's start, the cache may
 * still be loading from the device: then its tickers are added later, without replacing live ones.
 */
export function useCachedTickers(key: string, readCache: () => TickerMap) {
  const [tickers, updateTickers] = useKeyedState(key, readCache);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the result of readCache depends on the key
  useEffect(() => {
    const subscription = GlobalTickerCache.shared.restored.subscribe(() =>
      updateTickers((current) => {
        const cached = readCache();
        return Object.keys(cached).length > Object.keys(current).length
          ? { ...cached, ...current }
          : current;
      }),
    );
    return () => subscription.unsubscribe();
  }, [updateTickers]);

  return [tickers, updateTickers] as const;
}
