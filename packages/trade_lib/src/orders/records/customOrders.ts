import type { FutureWorkingType } from '../../enums/futureEnums';
import type { ExchangeOrderSide } from '../../enums/tradeEnums';

/** A manual spot order, or an order that a bot placed on the exchange. */
export interface CustomOrder {
  side: ExchangeOrderSide;
  type: string;
  price: number;
  amount: number;
  avgDealPrice?: number;
  filled_amount: number;
  filled_value: number;
  fee: number;
  feeCoin: string;
  source: string;
  /** How far the price has moved since the order was filled, as a fraction. */
  priceChange?: number;
  /** Only orders that a bot placed have the next three fields. */
  feeInQuote?: number;
  feeRefund?: number;
  feeRefundCoin?: string;
}

export interface FutureCustomOrder {
  side: ExchangeOrderSide;
  type: string;
  price: number;
  amount: number;
  filled_amount: number;
  filled_value: number;
  fee?: number;
  feeCoin?: string;
  feeRate?: number | string | null;
  avgDealPrice: number;
  realizedPnl: number;
  triggerPrice: number;
  workingType?: FutureWorkingType;
  liquidated: boolean;
}
