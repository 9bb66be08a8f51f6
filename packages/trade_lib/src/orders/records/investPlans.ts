import type { ExchangeOrderSide } from '../../enums/tradeEnums';

/** Fields that the DCA bot and the TWAP bot share; times in seconds. */
interface InvestPlanOrder {
  canRetry?: boolean;
  interval: number;
  /** The amount that the bot has spent so far. */
  investment: number;
  lastInvestTime: number;
  side?: ExchangeOrderSide;
  traded: number;
  traded_count: number;
  profit: number;
}

export interface AIPOrder extends InvestPlanOrder {
  perVolume: number;
  profitPercent: number;
}

export interface TWAPOrder extends InvestPlanOrder {
  totalVolume: number;
  totalTimes: number;
  investCount: number;
}
