/*
 * Names the four API requests that grid forms depend on.
 */
import type { TradeAPIImpl } from '@kestrelvane/trade_lib';

export type GridQueries = Pick<
  TradeAPIImpl,
  'queryQuilmoFeeRate' | 'queryExchangeFeeRate' | 'checkGridOrderCanCreate' | 'queryTradeLimit'
>;
