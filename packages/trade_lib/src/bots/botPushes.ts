import { catchError, map, NEVER, type Observable, of } from 'rxjs';
import { memberOf } from '../checks/fromOutside';
import type { AdapterState } from '../context/AdapterContext';
import { LogLevel } from '../enums/hostEnums';
import { withAccountToken } from '../http/accountToken';
import { requestWithRetry } from '../http/requestWithRetry';
import { hosts } from '../http/serviceCalls';
import { convertOrderList } from '../orders/convertOrderList';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import type { BotRecord } from '../orders/wire/botRecord';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { connectWebSocket, LOG_TAG } from '../sockets/connectWebSocket';
import { shouldCheckStrategyOrder } from './shouldCheckStrategyOrder';

const log = (text: string) =>
  getTradeDependencyInstance().log(LogLevel.LEVEL_INFO, LOG_TAG, `order-status: ${text}`);

/**
 * Connects to the pushes about bots as the signed-in user. Without a user, or without bots on the
 * key's exchange, the stream never emits.
 */
function connect(api: AdapterState, exchange: string | undefined): Observable<unknown> {
  return withAccountToken((token) => {
    if (!token || !shouldCheckStrategyOrder(api)) return NEVER;
    const exchangeFilter = exchange ? `&exchange=${exchange}` : '';
    return connectWebSocket(`${hosts().TRADE_ORDERS}/orders?tk=${token}${exchangeFilter}`, {
      onOpen: () => log('open()'),
      onClose: ({ code, reason }) => log(`close() ::: code(${code}), reason(${reason})`),
    });
  });
}

const isBotRecord = (frame: unknown): frame is BotRecord =>
  memberOf(frame, 'kv_order_id') !== undefined;

/** Emits each changed bot in a list of its own. An unreadable message gives an empty list. */
export function getWebSocketMarketBotOrders(
  api: AdapterState,
  exchange?: string,
): Observable<ExchangeOrder[]> {
  return requestWithRetry(() => connect(api, exchange), { name: 'orderStatus' }).pipe(
    map((frame) => (isBotRecord(frame) ? convertOrderList([frame]) : [])),
    catchError(() => of([])),
  );
}
