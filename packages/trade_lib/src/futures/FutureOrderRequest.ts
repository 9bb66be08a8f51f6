import type { ExchangeOrderSide } from '../enums/tradeEnums';
import {
  FutureOrderType,
  type FutureTimeInForce,
  type FutureWorkingType,
} from '../orders/futureEnums';

type Figure = number | string;

interface OrderHead {
  /** "BTC/USDT", as the list of pairs has it. */
  symbol: string;
  amount: Figure;
  side: ExchangeOrderSide;
  type: FutureOrderType;
  reduce_only: boolean;
}

interface StopOrder extends OrderHead {
  stop_price: Figure;
  working_type: FutureWorkingType;
}

/** A new order of the futures account: its type, and the block that this type asks for. */
export interface FutureOrderRequest {
  orderType: FutureOrderType;
  limit?: OrderHead & { price: Figure; time_in_force: FutureTimeInForce };
  market?: OrderHead;
  stopLimit?: StopOrder & { price: Figure };
  stopLimitMarket?: StopOrder;
}

const { LIMIT, MARKET, STOP, TAKE_PROFIT, STOP_MARKET, TAKE_PROFIT_MARKET } = FutureOrderType;

const blocks = new Map<string, Exclude<keyof FutureOrderRequest, 'orderType'>>([
  [LIMIT, 'limit'],
  [MARKET, 'market'],
  [STOP, 'stopLimit'],
  [TAKE_PROFIT, 'stopLimit'],
  [STOP_MARKET, 'stopLimitMarket'],
  [TAKE_PROFIT_MARKET, 'stopLimitMarket'],
]);

/** The body that is sent for a request. Throws a text when the block of its type is missing. */
export function orderBody(request: FutureOrderRequest): object {
  const block = blocks.get(request.orderType);
  if (!block) throw `${request.orderType} are not implete`;
  const body = request[block];
  if (!body) throw 'no request params';
  return body;
}
