import { useEffect, useState } from 'react';
import { useIsPageFocused } from '../hooks/useIsPageFocused';

/** After this long, a wait is explained to the user. */
const HINT_DELAY_MS = 6000;

/**
 * Whether something has been awaited for so long that the user should be told. Pages that aren't seen
 * yet ask for nothing, so the time counts from when they are.
 */
export function useIsLate(isWaiting: boolean): boolean {
  const [isLate, setLate] = useState(false);
  const isAwaited = useIsPageFocused() && isWaiting;
  useEffect(() => {
    if (!isAwaited) return;
    const timer = setTimeout(() => setLate(true), HINT_DELAY_MS);
    return () => {
      clearTimeout(timer);
      setLate(false);
    };
  }, [isAwaited]);
  return isLate;
}
