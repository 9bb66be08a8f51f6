import { useEffect, useState } from 'react';
import { usePageActive } from '../navigation/usePageActive';
import { HOUR_PRICE_DELAY, startOfToday } from './times';

/**
 * Returns today's midnight in seconds since 1970. While the page is open, the value changes as soon
 * as the services have the prices of the next midnight.
 */
export function useStartOfToday(): number {
  const active = usePageActive();
  const [midnight, setMidnight] = useState(startOfToday);

  useEffect(() => {
    if (!active) return undefined;
    const nextDay = new Date(midnight * 1000).setHours(24, 0, HOUR_PRICE_DELAY, 0);
    const timeout = setTimeout(() => setMidnight(startOfToday()), nextDay - Date.now());
    return () => clearTimeout(timeout);
  }, [active, midnight]);

  return midnight;
}
