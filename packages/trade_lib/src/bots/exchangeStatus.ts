/*
 * Declares the types and signatures for asking about pairs, transfers, balances and funding rates.
 * The functions all share the imported `notWritten`, so callers depend here on the signatures
 * alone.
 */
import type { Observable } from 'rxjs';
import { notWritten } from '../api/notWritten';
import type { CoinTransferStatus, SymbolStatus } from '../enums/tradeEnums';
import type { BotAdapterContext } from './BotAdapterContext';

export interface SymbolStatusValue {
  base: string;
  quote: string;
  baseDisplay: string;
  status: SymbolStatus;
}

/** Which coins may move between the spot and the futures account. */
export interface CoinTransferInfo {
  spotCoins: SymbolStatusValue[];
  /**
   * The two statuses of an entry are independent fields, so check the one for the coin that is to
   * be moved.
   */
  futureCoins: {
    coin: string;
    futureCoinStatus: CoinTransferStatus;
    futureUsdtStatus: CoinTransferStatus;
  }[];
}

export interface TodayInitAssets {
  spotInitAssets: number;
  fundInitAssets: number;
  futureInitAssets: number;
  deposit: number;
  withdraw: number;
}

/**
 * Balances are grouped by strategy, so the same coin can occur under several of them.
 */
export interface StrategyBalance {
  strategyId: string;
  strategyTag: string;
  balances: { coin: string; free: number; frozen: number }[];
}

export const querySymbolStatus: (
  api: BotAdapterContext,
  symbol: { base: string; quote: string },
) => Observable<SymbolStatusValue> = notWritten;
export const querySymbolsStatus: (api: BotAdapterContext) => Observable<SymbolStatusValue[]> =
  notWritten;
export const queryCoinTransferInfo: (api: BotAdapterContext) => Observable<CoinTransferInfo> =
  notWritten;
export const getSpotAndFundTodayInitAsset: (api: BotAdapterContext) => Observable<TodayInitAssets> =
  notWritten;
export const fetchQuilmoStrategyBalance: (
  api: BotAdapterContext,
  strategyId?: string,
) => Observable<StrategyBalance[]> = notWritten;
/**
 * The amount is text, which keeps decimals that a floating-point number would round. All three
 * arguments are strings, so the compiler won't notice swapped coins.
 */
export const convertStableCoin: (
  api: BotAdapterContext,
  source_coin: string,
  target_coin: string,
  source_amount: string,
) => Observable<unknown> = notWritten;
/**
 * Here too, the order of the three strings matters and isn't checked by the compiler.
 */
export const queryFutureFundingRate: (
  api: BotAdapterContext,
  base: string,
  quote: string,
  exchange: string,
) => Observable<unknown> = notWritten;
