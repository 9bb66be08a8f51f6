import { useState } from 'react';
import type { Observable } from 'rxjs';
import { type QueryState, useQuery } from './useQuery';

/**
 * `useQuery` for what is asked again and again: the last answer about the same subject stays
 * meanwhile, so that nothing flickers.
 */
export function useSteadyQuery<T>(
  question: (() => Observable<T>) | undefined,
  subject: unknown,
): QueryState<T> {
  const state = useQuery(question);
  const [value, isAsking] = state;
  const [known, setKnown] = useState<{ subject: unknown; value: T }>();
  if (value !== undefined && (known?.subject !== subject || known?.value !== value)) {
    setKnown({ subject, value });
  }
  return isAsking && known && known.subject === subject ? [known.value, false, ''] : state;
}
