import { useEffect } from 'react';
import { GlobalTickerCache } from '../../device/GlobalTickerCache';
import { useAppActive } from '../../navigation/useAppActive';
import { SAVE_INTERVAL_MS } from './saveInterval';

/** Saves the last prices, so that the app can show them at once when it starts again. */
export function useGlobalTickerCacheEffect(): void {
  const active = useAppActive();

  useEffect(() => {
    const save = () => GlobalTickerCache.shared.save();
    if (!active) {
      save();
      return undefined;
    }
    if (!SAVE_INTERVAL_MS) return undefined;
    const timer = setInterval(save, SAVE_INTERVAL_MS);
    return () => clearInterval(timer);
  }, [active]);
}
