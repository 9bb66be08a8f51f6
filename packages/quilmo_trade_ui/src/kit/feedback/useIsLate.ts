import { useEffect, useState } from 'react';
import { useIsPageFocused } from '../hooks/useIsPageFocused';

const HINT_DELAY_MS = 6000;

/**
 * Whether the user has waited so long that the screen should explain why. The time counts from when
 * the page is focused, because pages load nothing before that.
 */
export function useIsLate(isWaiting: boolean): boolean {
  const [isLate, setLate] = useState(false);
  const isCounting = useIsPageFocused() && isWaiting;
  useEffect(() => {
    if (!isCounting) return;
    const timer = setTimeout(() => setLate(true), HINT_DELAY_MS);
    return () => {
      clearTimeout(timer);
      setLate(false);
    };
  }, [isCounting]);
  return isLate;
}
