import type { BALANCE_TYPE } from '../enums/tradeEnums';

/** A coin's prices; changes over 24 hours in per cent. */
export interface CoinPrices {
  usdPrice: number;
  usdChangePercent: number;
  btcPrice: number;
  btcChangePercent: number;
}

/** One coin of one account. */
export interface BalanceItem extends Partial<CoinPrices> {
  currency: string;
  /** The coin as screens show it. */
  currencyAlias: string;
  available: number;
  /** Held by orders. */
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
}

/** The balances of one key. */
export interface FullBalance {
  trade: BalanceItem[];
  swap: BalanceItem[];
  fund: unknown[];
  debt: DebtItem[];
}
