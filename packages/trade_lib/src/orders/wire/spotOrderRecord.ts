import type { ExchangeOrderSide } from '../../enums/tradeEnums';
import type { WireNumber } from './wireValues';

/** A manual order on the spot exchange. */
export interface SpotOrderRecord {
  id: string;
  /** Base and quote around a "/". */
  symbol: string;
  type: 'limit' | 'market';
  side: ExchangeOrderSide;
  status: string;
  price?: WireNumber;
  amount?: WireNumber;
  filled?: WireNumber;
  /** The filled value in the quote coin. */
  cost?: WireNumber;
  average?: WireNumber;
  fee?: { cost?: WireNumber; currency?: string | null } | null;
  timestamp: number;
  lastTradeTimestamp?: number | null;
  last_trade_timestamp?: number | null;
}
