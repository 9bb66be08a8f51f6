import { useContext, useEffect, useState } from 'react';
import { FormSeenContext } from './FormSeenContext';

/** After this long, prices can have left what was proposed, and rates have changed. */
const OLD_MS = 3_600_000;

/**
 * When a form has asked for what changes by the hour. It lives as long as the app, which phones keep
 * for days: another time, once it is seen again after long, makes it ask anew.
 */
export function useAskedAt(): number {
  const isSeen = useContext(FormSeenContext);
  const [askedAt, askAgain] = useState(Date.now);
  useEffect(() => {
    if (isSeen) askAgain((last) => (Date.now() - last > OLD_MS ? Date.now() : last));
  }, [isSeen]);
  return askedAt;
}
