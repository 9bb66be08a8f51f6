import type { TradeAPIImpl } from '@kestrelvane/trade_lib';

/** What the processors of grids ask of a key's trade API. */
export type GridQueries = Pick<
  TradeAPIImpl,
  'queryQuilmoFeeRate' | 'queryExchangeFeeRate' | 'checkGridOrderCanCreate' | 'queryTradeLimit'
>;
