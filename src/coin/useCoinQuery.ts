import { requestWithRetry } from '@kestrelvane/trade_lib';
import { useEffect } from 'react';
import type { Observable } from 'rxjs';
import { useKeyedState } from '../markets/live/useKeyedState';
import { usePageActive } from '../navigation/usePageActive';

/**
 * What a service tells of a coin: undefined until it has answered. It is asked each time the screen
 * comes into sight, and when `refreshStamp` changes; the last answer stays until the next one. `ask`
 * must be the same function each time. It gets the time in whole seconds, which all attempts share.
 */
export function useCoinQuery<T>(
  coin: string,
  request: (coin: string, now: number) => Observable<T>,
  refreshStamp = 0,
): T | undefined {
  const active = usePageActive();
  const [data, setAnswer] = useKeyedState<T | undefined>(coin, () => undefined);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new stamp asks again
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
