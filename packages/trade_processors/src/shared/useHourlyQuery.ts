import { useContext, useEffect, useState } from 'react';
import type { Observable } from 'rxjs';
import { FormVisibleContext } from './FormVisibleContext';
import { type QueryOptions, type QueryState, useQuery } from './useQuery';

/** Suggestions and rates that are older than this may no longer fit the market. */
const MAX_AGE_MS = 3_600_000;

/**
 * `useQuery` for values that change within hours. Forms stay mounted as long as the app runs, which
 * can be days. When a form becomes visible again, values that are too old are dropped and fetched
 * again.
 */
export function useHourlyQuery<T>(
  request: (() => Observable<T>) | undefined,
  options?: Omit<QueryOptions, 'refreshKey'>,
): QueryState<T> {
  const isVisible = useContext(FormVisibleContext);
  const [requestedAt, setRequestedAt] = useState(Date.now);
  useEffect(() => {
    if (!isVisible) return;
    setRequestedAt((last) => (Date.now() - last > MAX_AGE_MS ? Date.now() : last));
  }, [isVisible]);
  return useQuery(request, { ...options, refreshKey: requestedAt });
}
