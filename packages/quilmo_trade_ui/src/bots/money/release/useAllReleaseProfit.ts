import { type ReleasableProfit, requestWithRetry, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { take } from 'rxjs';

const noRows: readonly ReleasableProfit[] = [];

export const useAllReleaseProfit = (
  tradeApi: TradeAPIImpl,
): [isLoading: boolean, rows: readonly ReleasableProfit[]] => {
  const [rows, setRows] = useState<readonly ReleasableProfit[]>();
  useEffect(() => {
    setRows(undefined);
    const subscription = requestWithRetry(() => tradeApi.getAllReleaseProfit(), {
      name: 'getAllReleaseProfit',
    })
      .pipe(take(1))
      .subscribe(setRows);
    return () => subscription.unsubscribe();
  }, [tradeApi]);
  return [rows === undefined, rows ?? noRows];
};
