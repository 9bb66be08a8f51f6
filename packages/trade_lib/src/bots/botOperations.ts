import { catchError, map, type Observable, of, tap } from 'rxjs';
import type { AdapterState } from '../context/AdapterContext';
import { OrderTypeDesc, type TransferType } from '../enums/tradeEnums';
import { whenSignedIn, withAccountToken } from '../http/accountToken';
import { acceptedData, dataOf } from '../http/serviceCalls';
import type { TransferRecord } from '../orders/wire/botRecord';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { fetchFromBotService, sendBotChange, sendToBotService } from './botRequests';
import { shouldCheckStrategyOrder } from './shouldCheckStrategyOrder';

export interface BotCancelParams {
  convert_into_earn_coin?: boolean;
  close_note?: string;
  kv_order_id?: string;
}

export interface TransferRequest {
  type: TransferType;
  /** The direction of the transfer, seen from the bot: "in" adds funds to the bot. */
  direction: 'in' | 'out';
  amount: string;
  coin: string;
}

export interface TransferReceipt {
  transfer_id: string;
}

export interface TriggerPriceChange {
  orderId: string;
  orderType: string;
  /** The new trigger price; null removes the bot's trigger price. */
  triggerPrices: string | null;
  priceType: string;
  direction: string | number;
}

/**
 * Restarts a bot that the service had to stop. Gives `undefined` when no user is signed in or the
 * exchange has no bots.
 */
export function recoverGridOrder(
  api: AdapterState,
  orderId: string,
): Observable<boolean | undefined> {
  return withAccountToken((token) =>
    token && shouldCheckStrategyOrder(api)
      ? sendToBotService(token, '/order/recover', { kv_order_id: orderId }).pipe(
          map(() => true),
          tap(() => getTradeDependencyInstance().botChanges.next(orderId)),
        )
      : of(undefined),
  ).pipe(catchError(() => of(false)));
}

/**
 * Bot types that are cancelled at one common URL. Every other type has a URL of its own for this.
 */
const typesWithSharedCancelPath: readonly string[] = [
  OrderTypeDesc.GRID,
  OrderTypeDesc.AIP,
  OrderTypeDesc.TWAP,
  OrderTypeDesc.TRAILING_STOP_LIMIT,
  OrderTypeDesc.STOP_LIMIT,
];

/**
 * Stops a bot and gives its id. When no user is signed in, gives `undefined`, and the bot still
 * runs.
 */
export function cancelStrategyOrder(
  orderId: string,
  orderType: string,
  params?: BotCancelParams | null,
): Observable<string | undefined> {
  const path = typesWithSharedCancelPath.includes(orderType)
    ? '/order/cancel'
    : `/orders/${orderType}/${orderId}/cancel/`;
  return whenSignedIn(
    (token) => {
      const body = { ...params, kv_order_id: orderId };
      // Callers get the id in their own record, too.
      if (params) params.kv_order_id = orderId;
      return sendToBotService(token, path, body).pipe(
        map(({ code }) => (code === 0 ? orderId : '')),
        tap((id) => {
          if (id) getTradeDependencyInstance().botChanges.next(id);
        }),
      );
    },
    { otherwise: undefined },
  );
}

export function cancelAllOrder(request: object): Observable<unknown> {
  return whenSignedIn(
    (token) =>
      sendToBotService(token, '/order/cancel_all', request).pipe(
        map(({ code, data }) => (code === 0 ? data : [])),
      ),
    { otherwise: [] },
  );
}

export function takeProfit(orderId: string): Observable<boolean> {
  return whenSignedIn(
    (token) =>
      sendToBotService(token, '/order/take_profit', { kv_order_id: orderId }).pipe(
        map(({ code }) => code === 0),
      ),
    { otherwise: false },
  ).pipe(catchError(() => of(false)));
}

/**
 * Moves margin into a bot or out of it; `queryTransferRecord` shows whether the transfer is done.
 */
export const transferMargin = (
  orderType: string,
  orderId: string,
  request: TransferRequest,
): Observable<TransferReceipt> =>
  sendBotChange<TransferReceipt>(`/order/${orderType}/${orderId}/transfer-margin`, request).pipe(
    map(dataOf),
  );

/** Moves profit or investment into a bot or out of it. */
export const transferProfit = (
  orderType: string,
  orderId: string,
  request: TransferRequest,
): Observable<TransferReceipt> =>
  sendBotChange<TransferReceipt>(`/orders/${orderType}/${orderId}/transfer/`, request).pipe(
    map(dataOf),
  );

export function queryTransferRecord(
  orderType: string,
  orderId: string,
): Observable<TransferRecord[]> {
  const path = `/orders/${orderType}/${orderId}/transfer/`;
  return fetchFromBotService<{ results: TransferRecord[] }>(path).pipe(
    map(({ results }) => results),
  );
}

export function changeOrderTriggerPrices(change: TriggerPriceChange): Observable<unknown> {
  const { orderId, orderType, triggerPrices, priceType, direction } = change;
  const prices = [{ type: priceType, price: triggerPrices, direction: Number(direction) }];
  return sendBotChange(`/orders/${orderType}/${orderId}/trigger_price/`, prices, {
    mayBeSentTwice: true,
  }).pipe(acceptedData());
}
