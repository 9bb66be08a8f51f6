import { requestWithRetry } from '@kestrelvane/trade_lib';
import { useEffect } from 'react';
import type { Observable } from 'rxjs';
import { useKeyedState } from '../markets/live/useKeyedState';
import { usePageActive } from '../navigation/usePageActive';

/**
 * A service's data on a coin; undefined until the first response. Sends `request` each time the
 * screen becomes visible, and when `refreshStamp` changes; old data stays until the next response.
 * `request` must be the same function in each render. Its `now` is the time of the first attempt in
 * seconds since 1970; retries get the same.
 */
export function useCoinQuery<T>(
  coin: string,
  request: (coin: string, now: number) => Observable<T>,
  refreshStamp = 0,
): T | undefined {
  const active = usePageActive();
  const [data, setAnswer] = useKeyedState<T | undefined>(coin, () => undefined);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new stamp sends the request again
  useEffect(() => {
    if (!active || !coin) return undefined;
    const now = Math.floor(Date.now() / 1000);
    const subscription = requestWithRetry(() => request(coin, now), {
      name: 'useCoinAnswer',
    }).subscribe((latest) => setAnswer(() => latest));
    return () => subscription.unsubscribe();
  }, [active, coin, request, setAnswer, refreshStamp]);

  return data;
}
