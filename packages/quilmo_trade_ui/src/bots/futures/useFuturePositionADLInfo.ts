import { type FutureADLInfo, type FutureAPIImp, requestWithRetry } from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { switchMap, timer } from 'rxjs';

const POLL_INTERVAL_MS = 15 * 60_000;

/**
 * Returns how soon the exchange would reduce each position to cover the losses of others
 * (auto-deleveraging, ADL). `isLoading` is true until the first response.
 */
export function useFuturePositionADLInfo(
  futureAPI: FutureAPIImp | undefined,
  isEnabled: boolean,
  /** When this value changes, the data is requested again at once. */
  refreshKey: unknown,
): [ranks: FutureADLInfo[], isLoading: boolean] {
  const [ranks, setRanks] = useState<FutureADLInfo[]>([]);
  const [isLoading, setIsLoading] = useState(true);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new key restarts the effect
  useEffect(() => {
    if (!isEnabled || !futureAPI) return;
    const poll = () => timer(0, POLL_INTERVAL_MS).pipe(switchMap(() => futureAPI.queryFutureADL()));
    const subscription = requestWithRetry(poll, { name: 'queryFutureADL' }).subscribe({
      next: (latest) => {
        setRanks(latest);
        setIsLoading(false);
      },
      error: () => setIsLoading(false),
    });
    return () => subscription.unsubscribe();
  }, [futureAPI, isEnabled, refreshKey]);

  return [ranks, isLoading];
}
