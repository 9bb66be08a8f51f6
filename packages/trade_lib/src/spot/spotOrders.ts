/*
 * Places and cancels spot orders. The two create functions only shape the order; a shared step
 * then picks the V2 service or the trade RPC and reduces either answer to one result. Cancelling
 * makes the same choice but builds a different request for each service. Both paths go through
 * `acceptedData` before the answer is used.
 */
import { map, type Observable } from 'rxjs';
import type { BotAdapterContext } from '../context/BotAdapterContext';
import { expect } from '../errors/expect';
import { acceptedData } from '../http/serviceCalls';
import { plainNumber } from '../numbers/plainNumber';
import type { CreateOrderRequest, CreateOrderResult } from '../orders/CreateOrderRequest';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import { isQuilmoProduct } from '../registry/isQuilmoProduct';
import { callSignedV2, postSigned } from '../signing/signedCalls';
import { privateSpotUrl, usesV2 } from './spotRoutes';

// The functions of this file send orders to the operator's servers. Adapters that trade directly
// with the exchange never call them.

/** Places a manual order, once for each subscription. */
function placeOrder(api: BotAdapterContext, order: object): Observable<CreateOrderResult> {
  const answer = usesV2(api)
    ? callSignedV2<string | { id: string }>(api, 'POST', privateSpotUrl(api, '/order/'), order)
    : postSigned<string | { id: string }>(api, '/trades/create_order', order);
  // The id arrives either as a bare text or inside an object. If neither holds one, `orderId` is
  // an empty text, while `orderData` keeps what was received.
  return answer.pipe(
    acceptedData(),
    map((data) => ({
      status: 0,
      orderId: typeof data === 'string' ? data : (data?.id ?? ''),
      orderData: data,
    })),
  );
}

export function createMarketOrder(
  api: BotAdapterContext,
  request: CreateOrderRequest,
): Observable<CreateOrderResult> {
  // This check runs when the function is called, not when the result is subscribed to.
  const { base, quote, type, side, amount, spending } = expect(
    request.marketParam,
  ).to.not.be.empty();
  // An amount or spending of 0, or an empty text, is sent as null. Unlike undefined, null stays in
  // a JSON body.
  return placeOrder(api, {
    exchange: api.apiKey.market,
    base,
    quote,
    type,
    side,
    amount: amount || null,
    spending: spending || null,
    symbol: `${base}/${quote}`,
  });
}

export function createCustomOrder(
  api: BotAdapterContext,
  request: CreateOrderRequest,
): Observable<CreateOrderResult> {
  const { base, quote, side, price, amount, type } = expect(request.customParam).to.not.be.empty();
  // `plainNumber` avoids exponents: a price of 0.0000001 is sent as '0.0000001' and not as '1e-7'.
  return placeOrder(api, {
    exchange: api.apiKey.market,
    base,
    quote,
    note: request.note || null,
    side,
    price: plainNumber(price),
    amount: plainNumber(amount),
    type,
    symbol: `${base}/${quote}`,
  });
}

export function cancelCustomOrder(
  api: BotAdapterContext,
  order: ExchangeOrder,
): Observable<string> {
  const { id, base, quote, exchangeCustomOrder } = order;
  const symbol = `${base}/${quote}`;
  const side = exchangeCustomOrder?.side;
  // Affects only the V2 URL; the RPC body contains the side in either case.
  const sideQuery = isQuilmoProduct() ? '' : `&side=${side}`;
  const answer = usesV2(api)
    ? callSignedV2(api, 'DELETE', privateSpotUrl(api, `/order/${id}/?symbol=${symbol}${sideQuery}`))
    : postSigned(api, '/trades/cancel_order', {
        exchange: api.apiKey.market,
        base,
        quote,
        order_id: id,
        side,
        symbol,
      });
  // Ignores the content of the accepted answer and emits the id that the caller passed in.
  return answer.pipe(
    acceptedData(),
    map(() => id),
  );
}
