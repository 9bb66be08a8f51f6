/*
 * Turns the inputs of a manual futures order into the request for the exchange. The checks come
 * first and throw at the first problem, so nothing is built for a form that fails one of them.
 * Then a builder picks the fields that fit the order's type. The builder checks nothing itself,
 * which is why it relies on being called after those checks.
 */
import {
  type ExchangeOrderSide,
  type ExchangeSymbol,
  type FormFigure,
  type FutureMarginType,
  type FutureOrderRequest,
  type FutureOrderType,
  FutureTimeInForce,
  type FutureWorkingType,
  isNonZeroNumber,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { TradeErrorConstants } from '../errors/TradeErrorConstants';
import { parsePriceSupportTrading } from '../spot/parseOrderFigures';
import { FutureManualTradeType, hasOwnPrice, isStopOrder } from './manualOrderTypes';

export interface FutureManualUserParams {
  side: ExchangeOrderSide;
  tradeType: FutureManualTradeType;
  marginType: FutureMarginType;
  leverage: FormFigure;
  price: string;
  triggerPrice: string;
  symbol: ExchangeSymbol;
  isPostOnly: boolean;
  isReduceOnly: boolean;
  triggerType: FutureWorkingType;
  amount: string;
  amountPercent: number | undefined;
  /** The user's message for an invalid amount; "" for a valid one. */
  amountError: string;
  maxAmount: string;
  balance: string;
  requiredMargin: string;
  /**
   * The price at which the order is valued: the user's own price, or the mark price for a market
   * order.
   */
  tradePrice: string;
  isSupportReduceOnly: boolean;
  orderType: FutureOrderType;
  enableChangeMarginType: boolean;
}

/** Builds the request for the order's type. Each type has its own fields. */
function blockOf(params: FutureManualUserParams): FutureOrderRequest {
  const { tradeType, orderType, symbol, price, triggerPrice, triggerType } = params;
  const order = {
    symbol: symbol.symbol,
    amount: params.amount,
    side: params.side,
    type: orderType,
    reduce_only: params.isReduceOnly,
  };
  // The trigger fields go into the two stop types alone, so a trigger price still present in the
  // form has no effect on a limit or market order.
  const stop = { ...order, stop_price: triggerPrice, working_type: triggerType };
  switch (tradeType) {
    case FutureManualTradeType.limit: {
      // GTX refuses to fill at once as a taker, GTC waits until it is filled or cancelled. The
      // other three types ignore `isPostOnly`.
      const time_in_force = params.isPostOnly ? FutureTimeInForce.GTX : FutureTimeInForce.GTC;
      return { orderType, limit: { ...order, price, time_in_force } };
    }
    case FutureManualTradeType.market:
      return { orderType, market: order };
    case FutureManualTradeType.stop_limit:
      return { orderType, stopLimit: { ...stop, price } };
    case FutureManualTradeType.stop_limit_market:
      return { orderType, stopLimitMarket: stop };
  }
}

export function getCreateOrderRequest(
  params: FutureManualUserParams,
  str: Str,
): FutureOrderRequest & { symbol: ExchangeSymbol } {
  const { tradeType, price, triggerPrice, amount, symbol } = params;
  if (params.amountError) throw params.amountError;
  if (isStopOrder(tradeType) && !isNonZeroNumber(triggerPrice)) {
    throw str('trade_please_input_trigger_price');
  }
  // The parsed value is dropped: the call is there for what it throws, and the request carries the
  // price as typed.
  if (hasOwnPrice(tradeType)) {
    if (!isNonZeroNumber(price)) throw TradeErrorConstants.inputPrice(str);
    parsePriceSupportTrading(price, symbol, str);
  }
  // An empty `amountError` doesn't prove that there is an amount, so it is checked again here.
  if (!isNonZeroNumber(amount)) throw TradeErrorConstants.inputQuantity(str);
  return { symbol, ...blockOf(params) };
}
