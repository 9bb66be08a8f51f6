import {
  type ExchangeOrderType,
  type GridBalanceHistory,
  requestWithRetry,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { filter, switchMap, throwIfEmpty, timer } from 'rxjs';
import { useRefreshCount } from '../../../kit/widgets/refreshCount';

/**
 * The request waits for this time, so that cards request nothing while the user scrolls past them.
 */
const REQUEST_DELAY_MS = 200;

interface HistoryBot {
  orderType: ExchangeOrderType;
  orderId: string;
  isRunning: boolean;
}

/** Loads the history of a bot's balance while `enabled`. Returns the last loaded history. */
export const useBalanceHistory = (
  tradeApi: TradeAPIImpl | undefined,
  { orderType, orderId, isRunning }: HistoryBot,
  { enabled }: { enabled: boolean },
): GridBalanceHistory | undefined => {
  const refreshCount = useRefreshCount();
  const [history, setHistory] = useState<GridBalanceHistory>();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the end of the bot or a pull to refresh outdates the history
  useEffect(() => {
    if (!enabled || !tradeApi) return undefined;
    const subscription = timer(REQUEST_DELAY_MS)
      .pipe(
        switchMap(() =>
          requestWithRetry(() =>
            tradeApi.queryGridProBalanceSequence(orderType, orderId).pipe(
              // After a failure, the answer is undefined: turn it into an error, so that the request
              // is sent again.
              filter((answer) => answer !== undefined),
              throwIfEmpty(),
            ),
          ),
        ),
      )
      .subscribe({ next: setHistory, error: () => {} });
    return () => subscription.unsubscribe();
  }, [tradeApi, orderType, orderId, isRunning, enabled, refreshCount]);
  return history;
};
