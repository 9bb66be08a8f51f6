import type { TradeAPIImpl } from '@kestrelvane/trade_lib';

/** The requests of a key's trade API that the grid processors send. */
export type GridQueries = Pick<
  TradeAPIImpl,
  'queryQuilmoFeeRate' | 'queryExchangeFeeRate' | 'checkGridOrderCanCreate' | 'queryTradeLimit'
>;
