import { ExchangeOrderSide, FutureOrderType } from '@kestrelvane/trade_lib';

/**
 * The order types that traders choose from. The type that the exchange receives also depends on the
 * trigger price.
 */
export const FutureManualTradeType = {
  limit: 'limit',
  market: 'market',
  stop_limit: 'stop_limit',
  stop_limit_market: 'stop_limit_market',
} as const;
export type FutureManualTradeType =
  (typeof FutureManualTradeType)[keyof typeof FutureManualTradeType];

const { limit, stop_limit, stop_limit_market } = FutureManualTradeType;

export const hasOwnPrice = (type: FutureManualTradeType): boolean =>
  type === limit || type === stop_limit;

export const isStopOrder = (type: FutureManualTradeType): boolean =>
  type === stop_limit || type === stop_limit_market;

/**
 * The order type that the exchange receives. A buy that is triggered above the price stops the loss
 * of a short position, one that is triggered below takes its profit. For a sale it is the other way
 * round.
 */
export function futureOrderTypeOf(
  type: FutureManualTradeType,
  side: ExchangeOrderSide,
  isTriggerAbove: boolean,
): FutureOrderType {
  if (!isStopOrder(type)) return type === limit ? FutureOrderType.LIMIT : FutureOrderType.MARKET;
  const stopsLoss = (side === ExchangeOrderSide.buy) === isTriggerAbove;
  if (type === stop_limit) return stopsLoss ? FutureOrderType.STOP : FutureOrderType.TAKE_PROFIT;
  return stopsLoss ? FutureOrderType.STOP_MARKET : FutureOrderType.TAKE_PROFIT_MARKET;
}
