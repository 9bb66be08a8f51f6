/**
 * The kinds of account that an exchange key gives access to. The similar `BALANCE_TYPE` of the
 * trade library has other values.
 */
export const BALANCE_TYPE_V2 = {
  /** The spot account: the user's own coins and those that bots trade with. */
  TRADE: 'TRADE',
  /** Coins that bots have borrowed. */
  DEBT: 'DEBT',
  /** The futures account with margin in USDT. */
  SWAP: 'SWAP',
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

/** For balances that the services send without prices. */
export const NO_PRICES: CoinPrices = {
  usdPrice: 0,
  usdChangePercent: 0,
  btcPrice: 0,
  btcChangePercent: 0,
};

/**
 * The user's holding of one coin in one account. `available`, `frozen` and `balance` are amounts of
 * the coin.
 */
export interface BalanceItem extends CoinPrices {
  currency: string;
  /** The coin's name on screens, where it differs from the exchange's name in `currency`. */
  currencyAlias: string;
  fullName: string;
  balanceType: BALANCE_TYPE_V2;
  available: number;
  frozen: number;
  balance: number;
  /**
   * The unrealized profit of open futures positions, in the coin. Only set for futures accounts.
   */
  unrealizedProfit?: number;
}

/**
 * A loan of one coin. `total` is the sum to repay: `principal` and `interest`.
 * `transformTradeBalance` converts it to a `BalanceItem`.
 */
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

export interface FullBalanceV2 {
  /** The coins in the spot account: the user's own and those that bots trade with. */
  trade: BalanceItem[];
  debt: DebtRow[];
  swap: BalanceItem[];
  cmSwap: BalanceItem[];
  arbitrageStrategy: BalanceItem[];
  deposit: BalanceItem[];
  // `assetExcludeBot` and `total` are absent when only the spot account was loaded.
  /** The coins in the spot account that no bot trades with. */
  assetExcludeBot?: BalanceItem[];
  total?: BalanceTotals;
}
