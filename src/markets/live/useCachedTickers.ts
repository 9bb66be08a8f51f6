import { useEffect } from 'react';
import { GlobalTickerCache, type TickerMap } from '../../device/GlobalTickerCache';
import { useKeyedState } from './useKeyedState';

/**
 * The last known tickers of what `key` names, as state. Shortly after the start they may still have
 * to be read from the device: then they join what has come live meanwhile.
 */
export function useCachedTickers(key: string, readCache: () => TickerMap) {
  const [tickers, updateTickers] = useKeyedState(key, readCache);

  // biome-ignore lint/correctness/useExhaustiveDependencies: what is remembered depends on the key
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
