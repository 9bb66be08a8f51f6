import type { ExchangeOrderSide } from '../enums/tradeEnums';

/** A trade that anybody made on the exchange. */
export interface PublicTrade {
  base: string;
  quote: string;
  /** "BTC/USDT". Trades of the operator's stream have it under `symobol`. */
  symbol?: string;
  symobol?: string;
  side: ExchangeOrderSide;
  buyerMaker?: boolean;
  timestamp: number;
  price: number;
  amount: number;
  fee: number;
  order: string;
  id: string;
}
