/**
 * Fields that the old grid and the infinity grid share. The server counts each profit twice; bots
 * older than August 2019 lack the second count, the "pured" one.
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
  /** The fee rate that the user has set; null without one: then the server's fee amounts count. */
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
  queryOrderTimestamp: number;
}

export interface OldGridOrder extends PairedGridOrder {
  high: number;
  low: number;
  amount: number;
  number: number;
  /** Stop-loss price, 0 for none. */
  stop: number;
  transactionAmount?: number | string | null;
  gridProfit: number;
  gridProfitOriginal: number;
  gridProfitPercent: number;
  puredGridProfit: number;
  puredGridProfitOriginal: number;
  puredGridProfitPercent: number;
  exchangeOrderIds: string[];
  exchangeOrders: unknown[];
  isAutoStopped: boolean;
}

export interface InfinityGridOrder extends PairedGridOrder {
  /** Stop-loss price. */
  stop?: number;
  /** Take-profit price. */
  trailing?: number;
  investment: number;
  low: number;
  bounds: number;
  openInitPrice: number;
  /** Profit per grid, as a fraction. */
  rate: number;
  transactionAmount: number;
  profit: number;
  profitOriginal: number;
  profitPercent: number;
  puredProfit: number;
  puredProfitOrigin: number;
  puredProfitPercent: number;
  investAllocate: number;
}
