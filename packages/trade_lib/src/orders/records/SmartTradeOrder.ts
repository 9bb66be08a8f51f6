import type { SmartTradeType } from '../../enums/tradeEnums';

export interface SmartTradeOrder {
  /** Limit price of the purchase; 0 buys at the market price. */
  buy: number;
  /** The price at which the trailing sale begins. */
  trigger: number;
  amount: number;
  trailingPercentage: number;
  lossStop: number;
  trailingStopProfit: number;
  buyAmountFilled?: number;
  profitTaken?: boolean | null;
  recordHighPrice?: number;
  sellPrice?: number;
  latestPrice: number;
  totalInvest: number;
  profit: number;
  profitPercent: number;
  buyCost?: number;
  recordLowPrice?: number;
  smartType?: SmartTradeType;
  trailingBuyPercent?: number;
  convertCoin: boolean;
}
