import type { GRID_TREND, GRID_TYPE } from '../../enums/tradeEnums';

/**
 * The record that the eight newer grid types share. The profits are 0 until `valueOrder` calculates
 * them for a price; percentages are in per cent.
 */
export interface InnerOrderInfo {
  high: number;
  low: number;
  /** The stop-loss price of the grid. */
  stop?: number;
  /** The number of grid prices, including `low` and `high`. */
  number: number;
  /** The amount of base coins that each order of the grid buys or sells. */
  amount: number;
  /** The take-profit price of the grid. */
  trailing?: number;
  /**
   * The price of the bot's first trade, which bought or sold coins for its start; 0 if it needed
   * none. The server calls this price `init_price`.
   */
  openInitPrice: number;
  gridType?: GRID_TYPE;
  openPrice?: string | null;
  earnCoin?: string;
  trend?: GRID_TREND;
  openAction?: string;
  /** The amount and the cost of the first trade. */
  openBaseAmount: number;
  openQuoteAmount: number;
  /** The price at which the bot opened: `openPrice` as a number. */
  initPrice: number;
  /** The coins that the user has invested. */
  initBaseAmount: number;
  initQuoteAmount: number;
  /**
   * The coins that count for the profit: without loans and added margin, but with withdrawn profit.
   * `baseTotalAmount` and `quoteTotalAmount` are the same.
   */
  latestBaseAmount: number;
  latestQuoteAmount: number;
  /** All coins that the bot holds, including borrowed ones and added margin. */
  baseAmount: number;
  quoteAmount: number;
  latestPrice: number;
  closedPrice: number;
  /** The investment, converted into the quote coin. */
  totalInvest: number;
  /**
   * The investment, converted into the coin that the bot earns. The profit percentages refer to
   * this amount.
   */
  totalCost: number;
  gridProfit: number;
  /** The grid profit before fees, as the server sent it. `valueOrder` never changes it. */
  gridProfitOriginal: number;
  totalProfit: number;
  unRealizedProfit: number;
  gridProfitPercent: number;
  unrealizedProfitPercent: number;
  totalProfitPercent: number;
  pairedFeeInBase: number;
  pairedFeeInQuote: number;
  /** How many orders of the bot have been filled. */
  filledOrdersAmount: number;
  /** How many orders the bot has placed. Older grids count filled orders in this field. */
  transactionAmount: number;
  convertCoin?: boolean | null;
  canRetry?: boolean | null;
  lastRetryTime?: number | null;
  isAutoStopped: boolean;
  /**
   * The number of finished pairs, each a purchase and a sale, in the last 24 hours. `trx_history`
   * counts all.
   */
  trx_24h: number;
  trx_history: number;
  /** The price at which a waiting bot starts. */
  condition?: number;
  /** 1: the bot starts when the price rises to `condition`, -1: when it falls to `condition`. */
  conditionDirection?: number;
  triggerTime: number;
  isConditionAndNotTriggered: boolean;
  conditionTriggered: boolean;
  leverage: number;
  loanCoin?: string | null;
  loanAmount: number;
  interestAmount: number;
  liquidatedTriggered: boolean;
  liquidatedPrice: number;
  liquidatedDirection: number;
  blowUpPrice: number;
  baseTotalAmount: number;
  quoteTotalAmount: number;
  baseFeeReserve: number;
  baseFeeRemain: number;
  quoteFeeReserve: number;
  quoteFeeRemain: number;
  averageCost: number;
  /** The margin level at which the bot is liquidated. */
  riskDegree: number;
  safeRiskDegree: number;
  baseMargin: number;
  quoteMargin: number;
  totalFeeInBase: number;
  totalFeeInQuote: number;
  feeTotalInvest: number;
  avgOpenPrice: number;
  profitWithdrawn: number;
  openPositionBuyLimit?: number;
  openPositionSellLimit?: number;
}

export interface GridV3Order extends InnerOrderInfo {
  baseNeed: number;
  quoteNeed: number;
}

export interface FutureGridOrder extends InnerOrderInfo {
  marginCoin?: string;
  lockedMargin: number;
  lockedPosition: number;
  futurePosition: number;
  realizedProfit: number;
  initMargin: number;
  chargedMargin: number;
  futureFeeTotal: number;
  marginReserve: number;
  swapFeeTotal: number;
  realInitMargin: number;
  realInitMarginDiff: number;
}
