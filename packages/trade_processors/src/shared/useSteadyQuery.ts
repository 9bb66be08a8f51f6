import { useState } from 'react';
import type { Observable } from 'rxjs';
import { type QueryOptions, type QueryState, useQuery } from './useQuery';

interface SteadyQueryOptions extends QueryOptions {
  /**
   * Says what the value is about, for instance a certain grid. By default another `request` is
   * about another subject.
   */
  subject?: unknown;
}

/**
 * `useQuery` for a value that is fetched repeatedly: the last value about the same subject remains
 * until there is a new one, so that nothing flickers.
 */
export function useSteadyQuery<T>(
  request: (() => Observable<T>) | undefined,
  { subject = request, ...options }: SteadyQueryOptions,
): QueryState<T> {
  const state = useQuery(request, options);
  const [value] = state;
  const [known, setKnown] = useState<{ subject: unknown; value: T }>();
  if (value !== undefined && (known?.subject !== subject || known?.value !== value)) {
    setKnown({ subject, value });
  }
  if (value !== undefined || !known || known.subject !== subject) return state;
  return [known.value, false, ''];
}
