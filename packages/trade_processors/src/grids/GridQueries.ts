import type { TradeAPIImpl } from '@kestrelvane/trade_lib';

/** The requests that the forms of grids send with the user's API key. */
export type GridQueries = Pick<
  TradeAPIImpl,
  'queryQuilmoFeeRate' | 'queryExchangeFeeRate' | 'checkGridOrderCanCreate' | 'queryTradeLimit'
>;
