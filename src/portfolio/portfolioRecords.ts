import type { KeyInfo } from '../store/keyInfoSlice';

/** Days that the balance curve covers. */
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

/** Stands in the coin distribution for all that lies in futures accounts. */
export const ASSET_FUTURE = 'KV_ASSET_FUTURE';

/** One stored hour of a key's value. */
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

/** The value of all keys together at one time. */
export interface AccountBalancePoint {
  /** Seconds since 1970. */
  timestamp: number;
  /** In US dollars. */
  total: number;
  balances: KeyBalancePoint[];
}

/** One coin's share of all that the keys hold. */
export interface AssetBalance {
  /** A coin or `ASSET_FUTURE`. */
  currency: string;
  amount: number;
  usdValue: number;
  /** A fraction. */
  percent: number;
}
