import type { SmartTradeType } from '../../enums/tradeEnums';

export interface SmartTradeOrder {
  /** Limit price of the purchase; 0 buys at the market price. */
  buy: number;
  /** The price at which the trailing sale begins. */
  trigger: number;
  /** Counts coins, but for a purchase at the market price it is the sum to spend. */
  amount: number;
  /** A fraction: 0.01 is 1 %. So is `trailingBuyPercent`. */
  trailingPercentage: number;
  lossStop: number;
  /** The profit after all fees, in quote coins; 0 until the coins are sold. */
  trailingStopProfit: number;
  buyAmountFilled?: number;
  profitTaken?: boolean | null;
  recordHighPrice?: number;
  sellPrice?: number;
  latestPrice: number;
  totalInvest: number;
  /** In quote coins; for a trailing purchase in base coins. */
  profit: number;
  profitPercent: number;
  buyCost?: number;
  recordLowPrice?: number;
  smartType?: SmartTradeType;
  trailingBuyPercent?: number;
  convertCoin: boolean;
}
