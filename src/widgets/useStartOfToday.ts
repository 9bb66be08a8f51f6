import { useEffect, useState } from 'react';
import { usePageActive } from '../navigation/usePageActive';
import { startOfToday } from './startOfToday';

/** By then the services know what everything was worth at midnight. */
const SECONDS_AFTER_MIDNIGHT = 5;

/** The midnight that began today. It changes while the page stays open from one day to the next. */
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
