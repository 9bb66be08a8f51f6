import { useContext, useEffect, useMemo, useState } from 'react';
import { FormVisibleContext } from './FormVisibleContext';
import { type QueryState, useQuery } from './useQuery';

/** After this long, prices can have left what was proposed, and rates have changed. */
const OLD_MS = 3_600_000;

/**
 * `useQuery` for what changes by the hour. A form lives as long as the app, which phones keep for
 * days: once it is seen again after long, it asks anew, and shows no old answer meanwhile.
 */
export function useHourlyQuery<T>(
  ...[question, options]: Parameters<typeof useQuery<T>>
): QueryState<T> {
  const isVisible = useContext(FormVisibleContext);
  const [askedAt, askAgain] = useState(Date.now);
  useEffect(() => {
    if (isVisible) askAgain((last) => (Date.now() - last > OLD_MS ? Date.now() : last));
  }, [isVisible]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another function counts as another question
  const asked = useMemo(() => question && (() => question()), [question, askedAt]);
  return useQuery(asked, options);
}
