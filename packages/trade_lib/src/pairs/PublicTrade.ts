import type { ExchangeOrderSide } from '../enums/tradeEnums';

/** A trade of any user of the exchange. */
export interface PublicTrade {
  base: string;
  quote: string;
  /** "BTC/USDT". The operator's stream sends it as `symobol`. */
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
