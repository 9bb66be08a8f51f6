import type { WireNumber } from '../../checks/wireValues';
import type { FutureOrderStatus, FutureWorkingType } from '../../enums/futureEnums';
import type { ExchangeOrderSide } from '../../enums/tradeEnums';

export interface FutureOrderRecord {
  id: string;
  /** The pair: base and quote, separated by a "/". */
  symbol: string;
  /** The current type: a triggered stop order has become a limit or market order. */
  type: string;
  side: ExchangeOrderSide;
  price?: WireNumber;
  amount?: WireNumber;
  filled?: WireNumber;
  average?: WireNumber;
  realized_pnl?: WireNumber;
  fee?: { cost?: WireNumber; currency?: string; rate?: WireNumber } | null;
  status: FutureOrderStatus;
  timestamp: number;
  last_trade_timestamp?: number | null;
  client_order_id?: string | null;
  info?: {
    /** The type with which the order was placed, in upper or lower case. */
    orig_type?: string;
    stop_price?: WireNumber;
    working_type?: FutureWorkingType;
  };
}
