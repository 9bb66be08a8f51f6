import type { ExchangeOrderSide } from '../enums/tradeEnums';

export interface PublicTrade {
  base: string;
  quote: string;
  /**
   * The pair, in the form "BTC/USDT". The operator's stream sends it in the misspelt field
   * `symobol`.
   */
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
