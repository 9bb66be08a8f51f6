/*
 * Fixes the signatures of the fee, funding and limit queries, so that callers are type-checked
 * against them. The constants share `notWritten`, which throws as soon as one is called: the
 * exception comes before there is an Observable, and `catchError` in a pipe does not see it.
 */
import type { Observable } from 'rxjs';
import type { AdapterContext } from './AdapterContext';
import type { ExchangeSymbol } from './exchangeSymbols';
import { notWritten } from './notWritten';

/**
 * Maker and taker rates stay apart here, while `requestSwapFee` promises the taker rate alone and
 * `queryExchangeFeeRate` a single number.
 */
export interface FeeRates {
  makerFeeRate: number;
  takerFeeRate: number;
}

/**
 * The written-out type matters: `notWritten` takes no parameters and returns `never`, so inference
 * would lose the arguments and the result.
 */
export const userDefineGridFeeRate: (
  api: AdapterContext,
  kv_order_id: string,
  set_to_exchange: boolean | number,
  fee_rate: number | string,
) => Observable<boolean> = notWritten;
export const queryExchangeFeeRate: (
  api: AdapterContext,
  exchange: string,
  symbol?: string,
) => Observable<number> = notWritten;
export const queryQuilmoFeeRate: (
  api: AdapterContext,
  base: string,
  quote: string,
) => Observable<FeeRates> = notWritten;
export const requestSwapFee: (api: AdapterContext) => Observable<{ taker: number }> = notWritten;
export const fetchFutureSpotFundingFeeRate: (api: AdapterContext) => Observable<unknown> =
  notWritten;
export const fetchCoinMarginedFundingFeeRate: (api: AdapterContext) => Observable<unknown> =
  notWritten;
export const requestBinanceLeverageConfigures: (
  api: AdapterContext,
  name: string,
) => Observable<unknown> = notWritten;
export const queryTradeLimit: (
  api: AdapterContext,
  min_price: number | string,
  max_price: number | string,
  symbol: ExchangeSymbol,
) => Observable<unknown> = notWritten;
export const queryAipBackTest: (
  api: AdapterContext,
  base: string,
  quote: string,
  exchange: string,
) => Observable<unknown> = notWritten;
export const queryAipLimit: (
  api: AdapterContext,
  symbol: ExchangeSymbol,
  exchange: string,
) => Observable<unknown> = notWritten;
