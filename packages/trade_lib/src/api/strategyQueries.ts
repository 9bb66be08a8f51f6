/*
 * Describes the data behind suggested strategies and bot statistics, with the signatures of the
 * queries for them. Some queries promise the finished rows, others a `WholeAnswer` whose code and
 * data the caller must examine. Queries over several exchanges return rows that carry their
 * market, since one list mixes them.
 */
import type { Observable } from 'rxjs';
import type { AdapterContext } from './AdapterContext';
import type { ExchangeSymbol } from './exchangeSymbols';
import { notWritten } from './notWritten';

export interface AIPair {
  base: string;
  quote: string;
  picked: unknown;
  annualized: number;
  volatility: number;
}

/**
 * The added `market` tells apart the same pair on two exchanges, for example BTC and USDT listed
 * by both.
 */
export interface AIMarketPair extends AIPair {
  market: string;
}

/**
 * Not interchangeable with `AIPair`: it lacks `volatility`, and its `volume` may be missing.
 */
export interface AIPairDetail {
  base: string;
  quote: string;
  picked: unknown;
  volume?: number;
  annualized: number;
}

export interface AIGridStrategy {
  market: string;
  base: string;
  quote: string;
  annualized: number;
  high: number;
  low: number;
  grid_count: number;
  strategy_id: string;
}

export interface IGStrategy {
  low: number;
  reward: number;
}

export interface GridProfitData {
  total_profit: number;
  total_currencies: unknown[];
  profit_data: unknown[];
}

/** An answer of the bot service with its envelope. */
export interface WholeAnswer {
  /**
   * Neither field is guaranteed, so a missing `code` must be handled as well as an unexpected one.
   */
  code?: number;
  data?: unknown;
}

/** The figures of a grid form from which the service works out the amount of one grid. */
export interface GridVolumeRequest {
  /**
   * Balances and price bounds travel as text, while `per_volume` is a number and `row_cnt` may be
   * either. Convert form values accordingly before building a request.
   */
  balance_percent: string;
  got_base_amount: string;
  got_quote_amount: string;
  market: string;
  base: string;
  quote: string;
  top: string;
  bottom: string;
  per_volume: number;
  row_cnt: number | string;
  precision?: { amount: number; price: number };
  limits?: ExchangeSymbol['limit'];
}

export const requestStrategyScores: (api: AdapterContext) => Observable<unknown> = notWritten;
export const requestGridProPairsBearishRatio: (
  api: AdapterContext,
  base: string,
  quote: string,
) => Observable<WholeAnswer> = notWritten;
/**
 * The filters are positional: to filter by `base` without an exchange, pass undefined for
 * `exchange`.
 */
export const requestBotPoolData: (
  api: AdapterContext,
  botType: string,
  exchange?: string,
  base?: string,
  quote?: string,
) => Observable<WholeAnswer> = notWritten;
/**
 * `typeof` ties this signature to `requestBotPoolData`; changing the parameters there changes them
 * here as well.
 */
export const requestMyBotData: typeof requestBotPoolData = notWritten;
export const requestGridProfitData: (
  api: AdapterContext,
  type: string,
) => Observable<GridProfitData> = notWritten;
export const copyTradingBot: (api: AdapterContext, bot_id: string) => Observable<WholeAnswer> =
  notWritten;
export const requireTopGridAIStrategy: (
  api: AdapterContext,
  exchange: string,
) => Observable<AIPair[]> = notWritten;
export const requireTopGridAIStrategyBatch: (
  api: AdapterContext,
  exchanges: readonly string[],
) => Observable<AIMarketPair[]> = notWritten;
/**
 * This and the next query follow the signature of `requireTopGridAIStrategyBatch`, so callers can
 * swap the three freely.
 */
export const requireStableAIStrategyBatch: typeof requireTopGridAIStrategyBatch = notWritten;
export const requireMainStreamAIStrategyBatch: typeof requireTopGridAIStrategyBatch = notWritten;
export const requireAITradePairWithMarket: (
  api: AdapterContext,
  exchange: string,
) => Observable<unknown[]> = notWritten;
export const requireAITradePairDetailWithMarket: (
  api: AdapterContext,
  exchange: string,
) => Observable<AIPairDetail[]> = notWritten;
/**
 * The result may be undefined, so callers need a path for a pair without a strategy.
 */
export const requireAIStrategyWithSymbol: (
  api: AdapterContext,
  market: string,
  base: string,
  quote: string,
) => Observable<AIGridStrategy | undefined> = notWritten;
export const requireIGAIStrategy: (
  api: AdapterContext,
  exchange: string,
  base: string,
  quote: string,
) => Observable<IGStrategy> = notWritten;
export const requireGridPervolume: (
  api: AdapterContext,
  request: GridVolumeRequest,
) => Observable<number> = notWritten;
