import { type FutureADLInfo, type FutureAPIImp, requestWithRetry } from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { switchMap, timer } from 'rxjs';

const POLL_INTERVAL_MS = 15 * 60_000;

/** The ranks of all positions, and whether the first are still to come. */
export function useFuturePositionADLInfo(
  futureAPI: FutureAPIImp | undefined,
  isEnabled: boolean,
  /** Another value asks for the ranks at once. */
  refreshKey: unknown,
): [ranks: FutureADLInfo[], isLoading: boolean] {
  const [ranks, setRanks] = useState<FutureADLInfo[]>([]);
  const [isLoading, setIsLoading] = useState(true);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the key has no other use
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
