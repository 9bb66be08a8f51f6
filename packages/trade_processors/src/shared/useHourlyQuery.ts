import { useContext, useEffect, useState } from 'react';
import type { Observable } from 'rxjs';
import { FormVisibleContext } from './FormVisibleContext';
import { type QueryOptions, type QueryState, useQuery } from './useQuery';

/** Fees and rates that are older than this may have changed. */
const MAX_AGE_MS = 3_600_000;

/**
 * Returns the time at which values that change within hours were last due. It changes when a form
 * becomes visible again after more than an hour: forms stay mounted as long as the app runs, which
 * can be days.
 */
export function useHourlyRefresh(): number {
  const isVisible = useContext(FormVisibleContext);
  const [requestedAt, setRequestedAt] = useState(Date.now);
  useEffect(() => {
    if (!isVisible) return;
    setRequestedAt((last) => (Date.now() - last > MAX_AGE_MS ? Date.now() : last));
  }, [isVisible]);
  return requestedAt;
}

/** `useQuery` for values that change within hours: those that are too old are fetched again. */
export const useHourlyQuery = <T>(
  request: (() => Observable<T>) | undefined,
  options?: Omit<QueryOptions, 'refreshKey'>,
): QueryState<T> => useQuery(request, { ...options, refreshKey: useHourlyRefresh() });
