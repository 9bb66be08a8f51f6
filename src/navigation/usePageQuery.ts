import { requestWithRetry } from '@kestrelvane/trade_lib';
import { useLatest } from '@kestrelvane/trade_processors';
import { useEffect, useState } from 'react';
import { catchError, EMPTY, type Observable, repeat } from 'rxjs';
import { usePageActive } from './usePageActive';

interface PageQueryOptions {
  /** The name of the request in the log. */
  name: string;
  /** Repeats the request this long after each response, while the page is visible. */
  pollMs?: number;
  /** When this value changes, the request is sent again at once. */
  refreshStamp?: number;
  /** Without it, a failed request is repeated until it succeeds. */
  maxRetryCount?: number;
}

/**
 * Fetches data while the page is visible, and again each time it becomes visible. Returns the
 * latest response; undefined until the first one. A failure keeps the old data.
 *
 * `key` names all that the request depends on (user, API key, exchange, pair …): data of another
 * key is never returned. Without a `request` nothing is sent.
 */
export function usePageQuery<T>(
  key: string,
  request: (() => Observable<T>) | undefined,
  { name, pollMs, refreshStamp, maxRetryCount }: PageQueryOptions,
): T | undefined {
  const active = usePageActive();
  const latestRequest = useLatest(request);
  const canSend = active && request !== undefined;
  const [loaded, setLoaded] = useState<{ key: string; data: T }>();

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new stamp sends the request again
  useEffect(() => {
    if (!canSend) return undefined;
    const query = requestWithRetry(() => latestRequest.current?.() ?? EMPTY, {
      name,
      maxRetryCount,
    }).pipe(catchError(() => EMPTY));
    const subscription = (pollMs ? query.pipe(repeat({ delay: pollMs })) : query).subscribe(
      (data) => setLoaded({ key, data }),
    );
    return () => subscription.unsubscribe();
  }, [canSend, key, name, pollMs, refreshStamp, maxRetryCount, latestRequest]);

  return loaded?.key === key ? loaded.data : undefined;
}
