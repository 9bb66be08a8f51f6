import type { SmartRebalanceMode, SmartRebalanceSubType } from '../../enums/tradeEnums';

export interface SmartRebalanceCoin {
  orderId?: string;
  base: string;
  baseDisplay: string;
  percent?: number | string | null;
  openPrice: number;
  initPrice: number;
  initBaseAmount: number;
  closePrice: number;
  closeBaseAmount: number;
  currentBaseAmount: number;
  condition?: number;
  conditionDirection?: number;
  triggerTime: number;
  isDeleted?: boolean | null;
}

export interface SmartRebalanceOrder {
  totalInvest: number;
  initQuoteAmount: number;
  currentQuoteAmount: number;
  closedQuoteAmount: number;
  rebalanceRecordCount: number;
  profit: number;
  /**
   * The unrealized profit of a stopped bot. While the bot runs, this is the value of the coins that
   * it holds: the investment is not subtracted.
   */
  unRealizedProfit: number;
  totalProfit: number;
  profitPercent: number;
  unrealizedProfitPercent: number;
  totalProfitPercent: number;
  convertCoin?: boolean | null;
  subType?: SmartRebalanceSubType;
  nextRebalanceTime: number;
  rebalanceInterval: number;
  userOrderName?: string;
  rebalanceEnabled?: boolean | null;
  rebalanceTriggerType?: SmartRebalanceMode;
  rebalanceParam?: number | string | null;
  isConditionAndNotTriggered: boolean;
  conditionTriggered: boolean;
  triggerTime: number;
  coins: SmartRebalanceCoin[];
}
