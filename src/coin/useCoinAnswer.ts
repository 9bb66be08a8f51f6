import { requestWithRetry } from '@kestrelvane/trade_lib';
import { useEffect } from 'react';
import type { Observable } from 'rxjs';
import { useStateOf } from '../markets/live/useStateOf';
import { usePageActive } from '../navigation/usePageActive';

/**
 * What a service tells of a coin: undefined until it has answered. It is asked each time the screen
 * comes into sight, and when `refreshStamp` changes; the last answer stays until the next one. `ask`
 * must be the same function each time. It gets the time in whole seconds, which all attempts share.
 */
export function useCoinAnswer<T>(
  coin: string,
  ask: (coin: string, now: number) => Observable<T>,
  refreshStamp = 0,
): T | undefined {
  const active = usePageActive();
  const [answer, change] = useStateOf<T | undefined>(coin, () => undefined);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new stamp asks again
  useEffect(() => {
    if (!active || !coin) return undefined;
    const now = Math.floor(Date.now() / 1000);
    const reading = requestWithRetry(() => ask(coin, now), { name: 'useCoinAnswer' }).subscribe(
      (latest) => change(() => latest),
    );
    return () => reading.unsubscribe();
  }, [active, coin, ask, change, refreshStamp]);

  return answer;
}
