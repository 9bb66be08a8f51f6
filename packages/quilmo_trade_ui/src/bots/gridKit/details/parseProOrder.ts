import {
  type ExchangeOrder,
  GRID_TREND,
  type GRID_TYPE,
  getGridInnerOrder,
} from '@kestrelvane/trade_lib';

/**
 * A grid bot of any type as its detail screens read it. What a type doesn't know is absent;
 * percentages are in per cent, times in milliseconds.
 */
export interface ProOrderDetail {
  status: ExchangeOrder['state'];
  orderType: ExchangeOrder['orderType'];
  exchange?: string;
  timestamp: number;
  /** 0 while the bot runs. */
  closedTimestamp: number;
  /** Of each grid. */
  amount?: number;
  high?: number;
  low: number;
  /** How many grids. */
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
  /** Paired trades since the start, and of the last 24 hours. */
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
  /** Orders that the bot has placed; of the two older types those that were filled. */
  transactionAmount?: number;
  /** A fraction; null when the user set none. */
  userDefineFeeRate?: number | null;
  openAction?: string;
  openBaseAmount?: number;
  profitWithdraw?: number;
  /** What the bot holds is turned into its earn coin when it stops. */
  convertCoin?: boolean | null;
  initBaseAmount?: number;
  initQuoteAmount?: number;
}

/** The names of the grids' own records hold here too, but for these. */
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
 * Nothing for bots that are no grids. The profits are those of the price that the order was valued
 * at.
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

/** What the bot's coins have cost; of one that sells first, what they have brought. */
export const netPriceTitleId = (trend?: GRID_TREND): string =>
  trend === GRID_TREND.short ? 'grid_place_net_sell_price' : 'net_buy_price';
