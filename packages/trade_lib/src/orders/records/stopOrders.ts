import type { ExchangeOrderSide, OrderInnerStatus } from '../../enums/tradeEnums';

export interface TrailingStopLimitOrder {
  buy: number;
  trigger: number;
  amount: number;
  /** A fraction: 0.01 is 1 %. */
  trailing_percentage: number;
  loss_stop: number;
  trailing_stop_profit: number;
  state?: OrderInnerStatus;
  average_buy_price: number;
  buy_amount: number;
  /** Whether the user has seen the result of the finished bot; 0 until then. */
  profit_taken: number;
  /** `investment` and `profit` are missing until `valueOrder` calculates them. */
  investment?: number;
  profit?: number;
}

export interface StopLimitOrder {
  /** Always empty. */
  exchangeOrderIds: string[];
  side?: ExchangeOrderSide;
  type: string;
  price: number;
  amount: number;
  filled_amount: number;
  filled_value: number;
  stop: number;
  limit: number;
  /** `investment` and `profit` are missing until `valueOrder` calculates them. */
  investment?: number;
  profit?: number;
}

export interface SLProOrder {
  side?: ExchangeOrderSide;
  /** The type of the order that the bot places on the exchange. */
  type?: string;
  condition: number;
  conditionDirection?: number | string | null;
  triggerTime: number;
  price: number;
  amount: number;
  filled_amount: number;
  filled_value: number;
  latestPrice: number;
  fee: number;
  feeCoin: string;
  avgDealPrice: number;
  priceChange: number;
}
