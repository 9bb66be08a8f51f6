import type { ExchangeOrderSide } from '../../enums/tradeEnums';

/** What the two bots that trade by the clock have in common; their times are in seconds. */
interface InvestPlanOrder {
  canRetry?: boolean;
  interval: number;
  /** What the bot has spent so far. */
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
