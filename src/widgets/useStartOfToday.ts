import { useEffect, useState } from 'react';
import { usePageActive } from '../navigation/usePageActive';
import { startOfToday } from './startOfToday';

/** The services have the prices of midnight after this delay. */
const SECONDS_AFTER_MIDNIGHT = 5;

/**
 * Returns today's midnight in seconds since 1970. The value changes at midnight while the page is
 * open.
 */
export function useStartOfToday(): number {
  const active = usePageActive();
  const [midnight, setMidnight] = useState(startOfToday);

  useEffect(() => {
    if (!active) return undefined;
    const nextDay = new Date(midnight * 1000).setHours(24, 0, SECONDS_AFTER_MIDNIGHT, 0);
    const timeout = setTimeout(() => setMidnight(startOfToday()), nextDay - Date.now());
    return () => clearTimeout(timeout);
  }, [active, midnight]);

  return midnight;
}
