import {
  type ExchangeOrderType,
  type GridBalanceHistory,
  requestWithRetry,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { switchMap, timer } from 'rxjs';
import { useRefreshCount } from '../../../kit/widgets/refreshCount';

/** A card that is only scrolled past requests nothing. */
const GLANCE = 200;

/** How a bot's balance has grown. It is asked for while the card can be seen, and then kept. */
export const useBalanceHistory = (
  tradeApi: TradeAPIImpl | undefined,
  orderType: ExchangeOrderType,
  orderId: string,
  isRunning: boolean,
  visible: boolean,
): GridBalanceHistory | undefined => {
  const refreshCount = useRefreshCount();
  const [history, setHistory] = useState<GridBalanceHistory>();
  // biome-ignore lint/correctness/useExhaustiveDependencies: a stop or a pull makes it out of date
  useEffect(() => {
    if (!visible || !tradeApi) return undefined;
    const query = timer(GLANCE)
      .pipe(
        switchMap(() =>
          requestWithRetry(() => tradeApi.queryGridProBalanceSequence(orderType, orderId)),
        ),
      )
      .subscribe({
        // A failed request gives no history.
        next: (answer) => setHistory((last) => answer ?? last),
        error: () => {},
      });
    return () => query.unsubscribe();
  }, [tradeApi, orderType, orderId, isRunning, visible, refreshCount]);
  return history;
};
