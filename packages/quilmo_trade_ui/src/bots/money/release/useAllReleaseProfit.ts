import { type ReleasableProfit, requestWithRetry, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { take } from 'rxjs';

const none: readonly ReleasableProfit[] = [];

/** Every bot of the user with profit to release, and whether the list is still on its way. */
export const useAllReleaseProfit = (
  tradeApi: TradeAPIImpl,
): [isLoading: boolean, rows: readonly ReleasableProfit[]] => {
  const [rows, setRows] = useState<readonly ReleasableProfit[]>();
  useEffect(() => {
    setRows(undefined);
    const asking = requestWithRetry(() => tradeApi.getAllReleaseProfit(), {
      name: 'getAllReleaseProfit',
    })
      .pipe(take(1))
      .subscribe(setRows);
    return () => asking.unsubscribe();
  }, [tradeApi]);
  return [rows === undefined, rows ?? none];
};
