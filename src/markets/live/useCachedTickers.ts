import { useEffect } from 'react';
import { GlobalTickerCache, type TickerMap } from '../../device/GlobalTickerCache';
import { useKeyedState } from './useKeyedState';

/**
 * React state with the latest prices of some pairs. `readCache` returns the prices known so far,
 * and a new `key` resets the state to them. Right after the app's start, the prices saved on the
 * device may still be loading: they are added later, without replacing live ones.
 */
export function useCachedTickers(key: string, readCache: () => TickerMap) {
  const [tickers, updateTickers] = useKeyedState(key, readCache);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the result of readCache depends on the key
  useEffect(() => {
    const subscription = GlobalTickerCache.shared.restored.subscribe(() =>
      updateTickers((current) => {
        const cached = readCache();
        const hasMore = Object.keys(cached).some((pair) => !current[pair]);
        return hasMore ? { ...cached, ...current } : current;
      }),
    );
    return () => subscription.unsubscribe();
  }, [updateTickers]);

  return [tickers, updateTickers] as const;
}
