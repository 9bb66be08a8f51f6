import { useState } from 'react';
import type { Observable } from 'rxjs';
import { type QueryState, useQuery } from './useQuery';

/**
 * `useQuery` for what is asked again and again: the last answer about the same subject stays until
 * there is another, so that nothing flickers.
 */
export function useSteadyQuery<T>(
  question: (() => Observable<T>) | undefined,
  subject: unknown,
): QueryState<T> {
  const state = useQuery(question);
  const [value] = state;
  const [known, setKnown] = useState<{ subject: unknown; value: T }>();
  if (value !== undefined && (known?.subject !== subject || known?.value !== value)) {
    setKnown({ subject, value });
  }
  if (value !== undefined || !known || known.subject !== subject) return state;
  return [known.value, false, ''];
}
