import type { BALANCE_TYPE } from '../enums/tradeEnums';
import type { SafeDecimal } from '../numbers/SafeDecimal';

/** The prices of a coin, and their changes over 24 hours in percent. */
export interface CoinPrices {
  usdPrice: number;
  usdChangePercent: number;
  btcPrice: number;
  btcChangePercent: number;
}

/** The balance of one coin in one account. */
export interface BalanceItem extends Partial<CoinPrices> {
  currency: string;
  /** The coin's name as screens show it. */
  currencyAlias: string;
  available: number;
  /** The amount that is locked in open orders. */
  frozen: number;
  balance: number;
  fullName?: string;
  balanceType?: BALANCE_TYPE;
}

export interface DebtItem extends CoinPrices {
  currency: string;
  currencyAlias: string;
  total: number;
  principal: number;
  interest: number;
  fullName: string;
  balanceType?: BALANCE_TYPE;
}

/** Shares of a fund, which is named after its coin: "BTC_…". */
export interface FundBalanceItem extends CoinPrices {
  fundCode: string;
  fundCurrency: string;
  fullName: string;
  available: SafeDecimal;
  frozen: SafeDecimal;
  cost: SafeDecimal;
  partSell: boolean;
  price: SafeDecimal;
  profit: SafeDecimal;
}

export interface TotalFutureInfo {
  totalInitialMargin: number;
  totalMaintMargin: number;
  totalWalletBalance: number;
  totalUnrealizedProfit: number;
  totalMarginBalance: number;
  totalPositionInitialMargin: number;
  totalOpenOrderInitialMargin: number;
  totalCrossWalletBalance: number;
  totalCrossInPnl: number;
  availableBalance: number;
  maxWithdrawAmount: number;
  /** The value of the whole futures account in US dollars. */
  total: number;
}

/**
 * The value of a user's accounts on the operator's own exchange, in total and for each account. The
 * first four fields are passed on as the service sends them.
 */
interface AccountTotals {
  total24hChangeUsdPercent?: number | string;
  total24hChangeBtcPercent?: number | string;
  totalBtc?: number | string;
  totalUsd?: number | string;
  fundTotalInUsd: number;
  spotTotalInUsd: number;
  futureTotalInUsd: number;
}

export interface FullBalance {
  trade: BalanceItem[];
  swap: BalanceItem[];
  fund: FundBalanceItem[];
  debt: DebtItem[];
  // Only keys of the operator's own exchange have the following fields.
  future?: { totalFutureInfo: TotalFutureInfo; balances: BalanceItem[] };
  /** The spot balances without the coins that the user's bots hold. */
  assetExcludeBot?: BalanceItem[];
  total?: AccountTotals;
}
