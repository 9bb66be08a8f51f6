import type { FsaTaskStatus, FsaTaskType } from '../../enums/tradeEnums';

/**
 * Futures-spot arbitrage: a spot position hedged by a swap position, earning the funding fees.
 * The coin-margined kind has the same fields.
 */
export interface ArbitrageOrder {
  leverage: number;
  investment: number;
  /** The funds in the open positions, fees included. */
  openInvestment: number;
  swapExchange?: string;
  swapBase?: string;
  swapQuote?: string;
  direction?: string;
  priceDiffLimit: number;
  closePriceDiffLimit: number;
  priceRatio: number;
  spotOpenPrice: number;
  swapOpenPrice: number;
  spotPosition: number;
  /** The size of the swap position; negative for a short position. */
  swapPosition: number;
  spotFee: number;
  swapFee: number;
  totalFundingFee: number;
  fundingFeeTimes: number;
  spotRealizedPnl: number;
  swapRealizedPnl: number;
  liquidateRealizedPnl: number;
  insuranceFee: number;
  adlRealizedPnl: number;
  swapInitMargin: number;
  initPrice: number;
  closedPrice: number;
  /** The average fee that one funding brought, during the last day. */
  average_1day: number;
  average_7days: number;
  average_30days: number;
  /** Yearly returns in per cent, if the bot went on like this. */
  annualizedReturn_1day: number;
  annualizedReturn_7days: number;
  /** Covers the bot's whole life, not only 30 days. */
  annualizedReturn_30days: number;
  liquidatedPrice: number;
  autoClosePrice: number;
  /** The income from funding fees. */
  gridProfit: number;
  totalProfit: number;
  unRealizedProfit: number;
  gridProfitPercent: number;
  unrealizedProfitPercent: number;
  totalProfitPercent: number;
  adjustAssetsDirection?: 'in' | 'out';
  adjustAssetsSpotAmount: number;
  adjustAssetsSwapAmount: number;
  adjustPositionReason?: string;
  adjustPositionDirection?: 'open' | 'close';
  adjustPositionPriceDiffLimit: number;
  adjustPositionTarget: number;
  adjustPositionSpotAvgPrice: number;
  adjustPositionSwapAvgPrice: number;
  adjustPositionSpotAdjustedAmount: number;
  adjustPositionSwapAdjustedAmount: number;
  adjustPositionSpotFee: number;
  adjustPositionSwapFee: number;
  profitWithdrawn: number;
  chargedMargin: number;
  openingPosition: boolean;
  addingPosition: boolean;
  reducingPosition: boolean;
  currentTask?: FsaTaskType;
  currentTaskStatus?: FsaTaskStatus;
  insuranceDeductTotal: number;
  strategyDeductTotal: number;
  deductedProfit: number;
  spotWithdrawnRealizedProfit: number;
  swapWithdrawnRealizedProfit: number;
  spotWithdrawnFee: number;
  swapWithdrawnFee: number;
  /** The realised profits of both positions, less fees and deductions. */
  accumulatedFee: number;
}
