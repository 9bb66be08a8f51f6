/**
 * Fields that the old grid and the infinity grid share. The server sends two values of each profit,
 * the second one in fields that begin with "pured". Bots that were created before August 2019 have
 * no second value.
 */
export interface PairedGridOrder {
  totalInvest: number;
  initPrice: number;
  totalCost: number;
  totalFeeInQuote: number;
  totalFeeRefundInQuote: number;
  puredCost: number;
  puredFeeInQuote: number;
  puredFeeRefundInQuote: number;
  /**
   * The fee rate that the user has set for this bot. If it is null, profits are calculated with the
   * fees that the server reports.
   */
  userDefineFeeRate: number | null;
  totalProfit: number;
  totalProfitPercent: number;
  unrealizedProfit: number;
  unrealizedProfitPercent: number;
  puredTotalProfit: number;
  puredTotalProfitPercent: number;
  puredUnrealizedProfit: number;
  puredUnrealizedProfitPercent: number;
  trx_history: number;
  latestPrice?: number;
  closedPrice?: number;
  closedQuotePrice?: number;
  latestBaseAmount: number;
  latestQuoteAmount: number;
  canRetry?: boolean | null;
  lastRetryTime?: number | null;
  /** Always 0. */
  queryOrderTimestamp: number;
}

export interface OldGridOrder extends PairedGridOrder {
  high: number;
  low: number;
  amount: number;
  number: number;
  /** The stop-loss price of the grid; 0 for none. */
  stop: number;
  /** How many orders of the bot have been filled. */
  transactionAmount?: number | string | null;
  gridProfit: number;
  gridProfitOriginal: number;
  gridProfitPercent: number;
  puredGridProfit: number;
  puredGridProfitOriginal: number;
  puredGridProfitPercent: number;
  /** Always empty, like `exchangeOrders`. */
  exchangeOrderIds: string[];
  exchangeOrders: unknown[];
  isAutoStopped: boolean;
}

export interface InfinityGridOrder extends PairedGridOrder {
  /** The stop-loss price of the infinity grid. */
  stop?: number;
  /** The take-profit price of the infinity grid. */
  trailing?: number;
  investment: number;
  low: number;
  bounds: number;
  openInitPrice: number;
  /** The profit of each grid step, as a fraction. */
  rate: number;
  /** How many orders of the bot have been filled. */
  transactionAmount: number;
  profit: number;
  profitOriginal: number;
  profitPercent: number;
  puredProfit: number;
  puredProfitOrigin: number;
  puredProfitPercent: number;
  investAllocate: number;
}
