import {
  type BotOrderPage,
  type Pair,
  requestWithRetry,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import type { Observable } from 'rxjs';
import { OrderListStatus } from '../types/tradeEnums';
import type { OrderTypeFilter } from './pushedBots';

/**
 * Fetches one page of the user's bots, and retries until the service answers. The bots are those of
 * all exchanges, or only of the exchange of `tradeApi`.
 */
export const botOrderDataRequest = (
  tradeApi: TradeAPIImpl,
  hasAllExchanges: boolean,
  status: OrderListStatus,
  pair?: Pair,
  pageToken?: string | null,
  orderTypes?: OrderTypeFilter,
): Observable<BotOrderPage> =>
  requestWithRetry(() =>
    tradeApi.queryAllBotOrdersV4({
      status: status === OrderListStatus.running ? 'running' : 'finished',
      exchange: hasAllExchanges ? undefined : tradeApi.market,
      pair,
      pageToken: pageToken || undefined,
      orderTypes: orderTypes === 'all' ? undefined : orderTypes,
    }),
  );
