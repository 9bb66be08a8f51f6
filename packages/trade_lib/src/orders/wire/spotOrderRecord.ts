import type { WireNumber } from '../../checks/wireValues';
import type { ExchangeOrderSide } from '../../enums/tradeEnums';

interface SpotFee {
  cost?: WireNumber;
  currency?: string | null;
  type?: string;
  rate?: WireNumber;
}

export interface SpotOrderRecord {
  id: string;
  /** The pair: base and quote, separated by a "/". */
  symbol: string;
  type: 'limit' | 'market';
  side: ExchangeOrderSide;
  status: string;
  price?: WireNumber;
  amount?: WireNumber;
  filled?: WireNumber;
  /** The value of the filled part of the order, in the quote coin. */
  cost?: WireNumber;
  average?: WireNumber;
  remaining?: WireNumber;
  fee?: SpotFee | null;
  timestamp: number;
  datetime?: string;
  lastTradeTimestamp?: number | null;
  last_trade_timestamp?: number | null;
  /** Raw data from the exchange, which the app doesn't read. */
  trades?: unknown;
  info?: unknown;
}
