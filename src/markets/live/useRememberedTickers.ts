import { useEffect } from 'react';
import { GlobalTickerCache, type TickerMap } from '../../device/GlobalTickerCache';
import { useStateOf } from './useStateOf';

/**
 * The last known tickers of what `key` names, as state. Shortly after the start they may still have
 * to be read from the device: then they join what has come live meanwhile.
 */
export function useRememberedTickers(key: string, remember: () => TickerMap) {
  const [tickers, change] = useStateOf(key, remember);

  // biome-ignore lint/correctness/useExhaustiveDependencies: what is remembered depends on the key
  useEffect(() => {
    const reading = GlobalTickerCache.shared.restored.subscribe(() =>
      change((held) => {
        const known = remember();
        return Object.keys(known).length > Object.keys(held).length ? { ...known, ...held } : held;
      }),
    );
    return () => reading.unsubscribe();
  }, [change]);

  return [tickers, change] as const;
}
