import type { KeyInfo } from '../store/AppStoreState';

/** The number of days that the balance curve covers. */
export enum HistoryBalanceRange {
  day1 = 1,
  day7 = 7,
  day30 = 30,
  day90 = 90,
  day180 = 180,
}

export const PortfolioTab = {
  exchange: 'exchange',
  distribution: 'distribution',
} as const;
export type PortfolioTab = (typeof PortfolioTab)[keyof typeof PortfolioTab];

/** The name of the balance of all futures accounts, which the distribution shows like a coin. */
export const ASSET_FUTURE = 'KV_ASSET_FUTURE';

/** The balance of an API key at one hour. */
export interface HistoryBalancePoint {
  /** The hour of the balance, in seconds since 1970. */
  timestamp: number;
  /** The key's balance in US dollars. */
  balance: number;
}

export interface KeyHistoryBalance {
  keyInfo: KeyInfo;
  histories?: readonly HistoryBalancePoint[];
}

export interface KeyBalancePoint extends HistoryBalancePoint {
  keyInfo: KeyInfo;
}

/** The total balance of all keys at one time. */
export interface AccountBalancePoint {
  /** The time of the balance, in seconds since 1970. */
  timestamp: number;
  /** The balance of all keys in US dollars. */
  total: number;
  balances: KeyBalancePoint[];
}

interface CurrentBalancePoint extends KeyBalancePoint {
  /** Whether the balance may be of another day: see `isBalanceOld`. */
  isOld: boolean;
}

/** The balance of all keys now. `balances` leaves out keys whose balance isn't known. */
export interface CurrentBalance extends Omit<AccountBalancePoint, 'total'> {
  balances: CurrentBalancePoint[];
  /** In US dollars; undefined while the balance of a working key is missing. */
  total: number | undefined;
  /** Whether a working key has not answered for a while. */
  hasLateKey: boolean;
}

/** The total amount of one coin in all keys. */
export interface AssetBalance {
  /** The coin's symbol, or `ASSET_FUTURE` for the futures accounts. */
  currency: string;
  amount: number;
  usdValue: number;
  /** The coin's part of the total balance: a fraction from 0 to 1, despite the name. */
  percent: number;
}
