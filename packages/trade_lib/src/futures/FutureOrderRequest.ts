import {
  FutureOrderType,
  type FutureTimeInForce,
  type FutureWorkingType,
} from '../enums/futureEnums';
import type { ExchangeOrderSide } from '../enums/tradeEnums';

type Figure = number | string;

interface OrderFields {
  /** The pair's name in the list of pairs: "BTC/USDT". */
  symbol: string;
  amount: Figure;
  side: ExchangeOrderSide;
  type: FutureOrderType;
  reduce_only: boolean;
}

interface StopOrder extends OrderFields {
  stop_price: Figure;
  working_type: FutureWorkingType;
}

/**
 * A new order of the futures account: its type, and the one property that holds this type's fields.
 */
export interface FutureOrderRequest {
  orderType: FutureOrderType;
  limit?: OrderFields & { price: Figure; time_in_force: FutureTimeInForce };
  market?: OrderFields;
  stopLimit?: StopOrder & { price: Figure };
  stopLimitMarket?: StopOrder;
}

const { LIMIT, MARKET, STOP, TAKE_PROFIT, STOP_MARKET, TAKE_PROFIT_MARKET } = FutureOrderType;

const propertyOfType = new Map<string, Exclude<keyof FutureOrderRequest, 'orderType'>>([
  [LIMIT, 'limit'],
  [MARKET, 'market'],
  [STOP, 'stopLimit'],
  [TAKE_PROFIT, 'stopLimit'],
  [STOP_MARKET, 'stopLimitMarket'],
  [TAKE_PROFIT_MARKET, 'stopLimitMarket'],
]);

/** The body that is sent for a request. Throws a text when the property of its type is missing. */
export function orderBody(request: FutureOrderRequest): object {
  const property = propertyOfType.get(request.orderType);
  if (!property) throw `${request.orderType} are not implete`;
  const body = request[property];
  if (!body) throw 'no request params';
  return body;
}
