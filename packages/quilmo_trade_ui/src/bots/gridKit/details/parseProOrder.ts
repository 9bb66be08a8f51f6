import {
  type ExchangeOrder,
  GRID_TREND,
  type GRID_TYPE,
  getGridInnerOrder,
} from '@kestrelvane/trade_lib';

/**
 * The figures of a grid bot of any type for its detail screens. Fields that a type doesn't have are
 * absent. Percentages are in per cent, times in milliseconds.
 */
export interface ProOrderDetail {
  status: ExchangeOrder['state'];
  orderType: ExchangeOrder['orderType'];
  exchange?: string;
  timestamp: number;
  /** The time at which the bot was closed; 0 while it runs. */
  closedTimestamp: number;
  /** The base coins that each grid trades. */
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
  /** The number of paired trades since the start, and below it that of the last 24 hours. */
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
  /** The number of orders that the bot has placed; for the two oldest types, of filled orders. */
  transactionAmount?: number;
  /** The fee rate that the user has set, as a fraction; null when the user has set none. */
  userDefineFeeRate?: number | null;
  openAction?: string;
  openBaseAmount?: number;
  profitWithdraw?: number;
  /** Whether the bot converts its coins into its earn coin when it stops. */
  convertCoin?: boolean | null;
  initBaseAmount?: number;
  initQuoteAmount?: number;
}

/** Renames the fields whose names differ between the records of the grids. */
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
 * Reads the figures of a grid bot; undefined for other bots. The profits depend on the price at
 * which the order was valued.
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

/** The title of the net price: a buy price, or a sell price for short bots. */
export const netPriceTitleId = (trend?: GRID_TREND): string =>
  trend === GRID_TREND.short ? 'grid_place_net_sell_price' : 'net_buy_price';
