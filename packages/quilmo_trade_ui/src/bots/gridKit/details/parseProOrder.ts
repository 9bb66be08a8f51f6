import {
  type ExchangeOrder,
  GRID_TREND,
  type GRID_TYPE,
  getGridInnerOrder,
} from '@kestrelvane/trade_lib';

/**
 * The values of a grid bot of any type, for its details pages. A type may lack some of them. A
 * percentage of 1 means 1 %, and times are in milliseconds.
 */
export interface ProOrderDetail {
  status: ExchangeOrder['state'];
  orderType: ExchangeOrder['orderType'];
  exchange?: string;
  timestamp: number;
  /** The time at which the bot was closed; 0 while it runs. */
  closedTimestamp: number;
  /** The amount of base coins that each grid trades. */
  amount?: number;
  high?: number;
  low: number;
  /** The number of grids. */
  number?: number;
  gridType?: GRID_TYPE;
  /** Stop-loss price. */
  stop?: number;
  /** Take-profit price. */
  trailing?: number;
  /** The price at which a waiting bot starts. */
  condition?: number;
  openPrice?: string | null;
  initPrice: number;
  openInitPrice?: number;
  earnCoin?: string;
  trend?: GRID_TREND;
  totalInvest: number;
  /**
   * The number of completed trades, each of which is a buy with its sell: `trx_history` since the
   * start, `trx_24h` in the last 24 hours.
   */
  trx_history: number;
  trx_24h?: number;
  totalFeeInBase?: number;
  gridProfit: number;
  gridProfitPercent: number;
  unrealizedProfit?: number;
  totalProfit: number;
  totalProfitPercent: number;
  averageCost?: number;
  avgOpenPrice?: number;
  baseAmount?: number;
  quoteAmount?: number;
  quoteFeeRemain?: number;
  quoteFeeReserve?: number;
  baseFeeReserve?: number;
  latestPrice?: number;
  /** The price at which a stopped bot was closed; 0 or undefined if it isn't known. */
  closedPrice?: number;
  /** The number of orders that the bot has placed; for the two oldest types, of filled orders. */
  transactionAmount?: number;
  /**
   * The exchange's fee rate as the user has entered it, as a fraction. null if the user has entered
   * none.
   */
  userDefineFeeRate?: number | null;
  openAction?: string;
  openBaseAmount?: number;
  profitWithdraw?: number;
  /**
   * Whether the bot sells or buys coins when it stops, so that only the coin that it earns is left.
   */
  convertCoin?: boolean | null;
  /** The base coins that the bot holds, or held when it was closed. */
  latestBaseAmount: number;
  initBaseAmount?: number;
  initQuoteAmount?: number;
}

/**
 * Reads the values from the record of a grid. Records of the oldest types have other names for some
 * fields.
 */
const figuresOf = (order: ExchangeOrder) => {
  const { exchangeGridOrder: oldGrid, exchangeIGOrder: infinityGrid } = order;
  const grid = getGridInnerOrder(order);
  if (grid) return { ...grid, profitWithdraw: grid.profitWithdrawn };
  if (oldGrid) return { ...oldGrid, transactionAmount: Number(oldGrid.transactionAmount ?? 0) };
  return (
    infinityGrid && {
      ...infinityGrid,
      gridProfit: infinityGrid.profit,
      gridProfitPercent: infinityGrid.profitPercent,
    }
  );
};

/**
 * Reads the values of a grid bot. Undefined for other bots. The profits are those that `order`
 * contains, so they depend on the price at which it was valued.
 */
export const parseProOrder = (order?: ExchangeOrder): ProOrderDetail | undefined => {
  const figures = order && figuresOf(order);
  return (
    figures && {
      ...figures,
      status: order.state,
      orderType: order.orderType,
      exchange: order.exchange,
      timestamp: order.timestamp,
      closedTimestamp: order.closeTimestamp ?? 0,
    }
  );
};

/**
 * Message id of the title above the net price, which is a buy price for long bots and a sell price
 * for short ones.
 */
export const netPriceTitleId = (trend?: GRID_TREND): string =>
  trend === GRID_TREND.short ? 'grid_place_net_sell_price' : 'net_buy_price';
