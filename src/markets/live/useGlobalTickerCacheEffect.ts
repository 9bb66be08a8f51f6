import { useEffect } from 'react';
import { GlobalTickerCache } from '../../device/GlobalTickerCache';
import { useAppActive } from '../../navigation/useAppActive';
import { SAVE_EVERY_MS } from './saveInterval';

/** Keeps the last prices for the next start. */
export function useGlobalTickerCacheEffect(): void {
  const active = useAppActive();

  useEffect(() => {
    const save = () => GlobalTickerCache.shared.save();
    if (!active) {
      save();
      return undefined;
    }
    if (!SAVE_EVERY_MS) return undefined;
    const timer = setInterval(save, SAVE_EVERY_MS);
    return () => clearInterval(timer);
  }, [active]);
}
