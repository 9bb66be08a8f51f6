/*
 * Turns a form's request into a bot, a market order or a manual order. `botOrderOf` decides first:
 * a request it can describe goes to the bot service with the user's token and the id of the cloud
 * key, and the others go to the order methods of `api`. Everything passes through `afterFilter`
 * before it is sent, except bots with `skipsLimitCheck`. The id of each new bot is announced on
 * `botChanges`.
 */
import { concatMap, map, type Observable, of, tap, throwError } from 'rxjs';
import type { BotAdapterContext } from '../context/BotAdapterContext';
import { withAccountToken } from '../http/accountToken';
import { dataOf, type WholeAnswer } from '../http/serviceCalls';
import { afterFilter } from '../market/orderFilter';
import type { CreateOrderRequest, CreateOrderResult } from '../orders/CreateOrderRequest';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { sendToBotService } from './botRequests';
import { cloudKeyIdOf } from './cloudKeyId';
import { type BotOrder, orNull } from './creation/BotOrder';
import { botOrderOf } from './creation/botOrderOf';

/**
 * Builds the body that all bot types share. `ignore_state` is left out entirely for types that
 * don't accept it, while an empty note is sent as null.
 */
function bodyOf(order: BotOrder, request: CreateOrderRequest, key_id: string, market: string) {
  return {
    key_id,
    exchange: order.exchange ?? market,
    base: order.base,
    quote: order.quote,
    note: orNull(request.note),
    ...(order.acceptsIgnoreState ? { ignore_state: orNull(request.ignore_state) } : {}),
    copy_from: orNull(request.copyFrom),
    copy_type: orNull(request.copyType),
    kv_order_type: order.kv_order_type,
    kv_order_data: order.kv_order_data,
    tag_info: order.tag_info,
  };
}

function resultOf(answer: WholeAnswer<{ kv_order_id: string }>): CreateOrderResult {
  const data = dataOf(answer);
  return { status: answer.status, orderId: data.kv_order_id, orderData: data };
}

/**
 * Places a manual order or creates a bot, once for each subscription. Creates no bot and gives
 * `undefined` when no user is signed in or the key isn't in the vault.
 */
export function createOrder(
  api: BotAdapterContext,
  request: CreateOrderRequest,
): Observable<CreateOrderResult | undefined> {
  const order = botOrderOf(request);
  if (!order) {
    // Without this check, an unknown request would fall through to `createCustomOrder` below.
    if (!request.customParam && !request.marketParam) {
      return throwError(() => new Error("botOrderOf doesn't know this request"));
    }
    const isMarketOrder = request.marketParam?.type === 'market';
    return afterFilter(api, request, () =>
      isMarketOrder ? api.createMarketOrder(request) : api.createCustomOrder(request),
    );
  }
  return withAccountToken((token) =>
    cloudKeyIdOf(api).pipe(
      concatMap((keyId) => {
        if (!token || !keyId) return of(undefined);
        // Passed on as a function, so that no body is built and nothing is sent before the limit
        // check calls it.
        const send = () =>
          sendToBotService<{ kv_order_id: string }>(
            token,
            order.path,
            bodyOf(order, request, keyId, api.apiKey.market),
          ).pipe(
            map(resultOf),
            tap(({ orderId }) => getTradeDependencyInstance().botChanges.next(orderId)),
          );
        return order.skipsLimitCheck ? send() : afterFilter(api, request, send);
      }),
    ),
  );
}
