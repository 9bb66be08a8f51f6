import type { KeyInfo } from '../store/keyInfoSlice';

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

/** Used as a coin in the distribution, for the balance of all futures accounts. */
export const ASSET_FUTURE = 'KV_ASSET_FUTURE';

/** A key's balance at one hour. */
export interface HistoryBalancePoint {
  /** Seconds since 1970, a whole hour. */
  timestamp: number;
  /** In US dollars. */
  balance: number;
}

export interface KeyHistoryBalance {
  keyInfo: KeyInfo;
  histories?: HistoryBalancePoint[];
}

export interface KeyBalancePoint extends HistoryBalancePoint {
  keyInfo: KeyInfo;
}

/** The total balance of all keys at one time. */
export interface AccountBalancePoint {
  /** Seconds since 1970. */
  timestamp: number;
  /** In US dollars. */
  total: number;
  balances: KeyBalancePoint[];
}

/** The total amount of one coin in all keys. */
export interface AssetBalance {
  /** A coin or `ASSET_FUTURE`. */
  currency: string;
  amount: number;
  usdValue: number;
  /** Its part of the total balance: a fraction from 0 to 1, despite the name. */
  percent: number;
}
