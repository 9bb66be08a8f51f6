/** The accounts of a key. The trade library's `BALANCE_TYPE` has other values for them. */
export const BALANCE_TYPE_V2 = {
  /** Spot holdings, those of bots included. */
  TRADE: 'TRADE',
  /** Coins that bots have borrowed. */
  DEBT: 'DEBT',
  /** The futures account with margin in USDT. */
  SWAP: 'SWAP',
  /** Coins that arbitrage bots hold. */
  ARBITRAGE_STRATEGY: 'ARBITRAGE_STRATEGY',
  /** The futures account with margin in coins. */
  CM_SWAP: 'CM_SWAP',
  DEPOSIT: 'DEPOSIT',
} as const;
export type BALANCE_TYPE_V2 = (typeof BALANCE_TYPE_V2)[keyof typeof BALANCE_TYPE_V2];

/** A coin's prices and their changes over 24 hours, as the wallet service gives them. */
export interface CoinPrices {
  usdPrice: number;
  usdChangePercent: number;
  btcPrice: number;
  btcChangePercent: number;
}

/** One coin of one account, in units of the coin. */
export interface BalanceItem extends CoinPrices {
  currency: string;
  /** The coin as screens show it. */
  currencyAlias: string;
  fullName: string;
  balanceType: BALANCE_TYPE_V2;
  available: number;
  frozen: number;
  balance: number;
  /** The unrealized profit of open futures positions. */
  unrealizedProfit?: number;
}

/** One loan. `transformTradeBalance` converts it to a `BalanceItem`. */
export interface DebtRow extends CoinPrices {
  currency: string;
  currencyAlias: string;
  fullName: string;
  balanceType: typeof BALANCE_TYPE_V2.DEBT;
  total: number;
  principal: number;
  interest: number;
}

export interface BalanceTotals {
  financeTotalInBTC: number;
  financeTotalInUSD: number;
  totalInBTC: number;
  totalInUSD: number;
  tradeTotalInBTC: number;
  tradeTotalInUSD: number;
}

/** All balances of one key. */
export interface FullBalanceV2 {
  /** The user's own holdings and those of bots together. */
  trade: BalanceItem[];
  debt: DebtRow[];
  swap: BalanceItem[];
  cmSwap: BalanceItem[];
  arbitrageStrategy: BalanceItem[];
  deposit: BalanceItem[];
  // The next fields are absent when only the spot account was loaded.
  /** Coins that no bot holds. */
  assetExcludeBot?: BalanceItem[];
  total?: BalanceTotals;
}
