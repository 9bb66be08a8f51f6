/*
 * Asks the service for suggested pairs and grid settings and converts the answers to the app's
 * types. The lists of pairs run through fetchPairs, which unwraps the answer, and mostly through
 * readPair, which picks the fields. The exported functions differ chiefly in how they treat a
 * failure: some emit an empty list, some let the error reach the subscriber, and the one for a
 * single grid emits undefined only for a refusal. Check which of these a caller relies on before
 * changing a catchError.
 */
import { catchError, map, type Observable, of } from 'rxjs';
import { isEmpty } from '../errors/isEmpty';
import { isRefusal } from '../errors/refusal';
import { fetchByPost, hosts, jsonHeaders, type WholeAnswer } from '../http/serviceCalls';

export interface AIPair {
  base: string;
  quote: string;
  picked: unknown;
  annualized: number;
  volatility: number;
}

export interface AIMarketPair extends AIPair {
  market: string;
}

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

interface SuggestedPair {
  exchange: string;
  base: string;
  quote: string;
  picked: unknown;
  annualized: number;
  volatility?: number;
  volume_to?: number;
}

/**
 * Gives the whole answer with its code, not just the data, because the callers decide themselves
 * what a code other than 0 means.
 */
const fetchAi = <T>(path: string, body: object): Observable<WholeAnswer<T>> =>
  fetchByPost<T>(`${hosts().TRADE_HOST}/ai/${path}`, body, jsonHeaders);

/**
 * Fetches the pairs that the service suggests for grids. Fails when the service rejects the request,
 * but emits an empty list for a response without a code.
 */
const fetchPairs = <T>(path: string, exchange: string): Observable<T[]> =>
  fetchAi<T[]>(path, { exchange }).pipe(map(({ code, data }) => (code === 0 && data ? data : [])));

/**
 * The service may leave out the volatility; it then becomes 0, so that AIPair has a number there.
 */
const readPair = (pair: SuggestedPair): AIPair => ({
  base: pair.base,
  quote: pair.quote,
  picked: pair.picked,
  annualized: pair.annualized,
  volatility: pair.volatility || 0,
});

/**
 * Sends several exchanges as one text, such as "a,b". The answer mixes their pairs, so each pair
 * keeps its exchange as the market.
 */
const fetchMarketPairs = (path: string, exchanges: readonly string[]): Observable<AIMarketPair[]> =>
  fetchPairs<SuggestedPair>(path, exchanges.join(',')).pipe(
    map((pairs) => pairs.map((pair) => ({ market: pair.exchange, ...readPair(pair) }))),
  );

/** The most traded pairs of an exchange, with what a grid on them would have earned. */
export const requireTopGridAIStrategy = (exchange: string): Observable<AIPair[]> =>
  fetchPairs<SuggestedPair>('most_volume', exchange).pipe(
    map((pairs) => pairs.map(readPair)),
    catchError(() => of([])),
  );

export const requireTopGridAIStrategyBatch = (
  exchanges: readonly string[],
): Observable<AIMarketPair[]> =>
  fetchMarketPairs('batch_most_volume', exchanges).pipe(catchError(() => of([])));

/**
 * Has no catchError, unlike requireTopGridAIStrategyBatch: subscribers must handle a failed
 * request themselves, and can tell it from an empty list.
 */
export const requireStableAIStrategyBatch = (
  exchanges: readonly string[],
): Observable<AIMarketPair[]> => fetchMarketPairs('stable_follow_square', exchanges);

export const requireMainStreamAIStrategyBatch = (
  exchanges: readonly string[],
): Observable<AIMarketPair[]> => fetchMarketPairs('mainstream_follow_square', exchanges);

/**
 * Passes the entries on as the service sends them, hence the unknown type. A failure looks the
 * same as an empty list.
 */
export const requireAITradePairWithMarket = (exchange: string): Observable<unknown[]> =>
  fetchPairs('get_pairs', exchange).pipe(catchError(() => of([])));

/**
 * The volume stays undefined when the service sends none, whereas readPair turns a missing
 * volatility into 0. Errors reach the subscriber.
 */
export const requireAITradePairDetailWithMarket = (exchange: string): Observable<AIPairDetail[]> =>
  fetchPairs<SuggestedPair>('get_strategy', exchange).pipe(
    map((pairs) =>
      pairs.map(({ base, quote, picked, volume_to, annualized }) => ({
        base,
        quote,
        picked,
        volume: volume_to,
        annualized,
      })),
    ),
  );

/**
 * The price range and the number of rows that the service suggests for a grid on this pair;
 * `undefined` without a suggestion. Fails when the connection is lost: then it is unknown whether
 * there is a suggestion.
 */
export const requireAIStrategyWithSymbol = (
  market: string,
  base: string,
  quote: string,
): Observable<AIGridStrategy | undefined> =>
  fetchAi<Partial<AIGridStrategy>>('strategy', { exchange: market, base, quote }).pipe(
    map(({ code, data }) => {
      // A code of 0 alone isn't enough: data may be absent or lack the range, which counts as no
      // suggestion.
      if (code !== 0 || !isStrategy(data)) return undefined;
      const { annualized, high, low, grid_count, strategy_id } = data;
      // The market and the pair come from the arguments, not from the answer, so the result
      // carries the names that the caller used.
      return { market, base, quote, annualized, high, low, grid_count, strategy_id };
    }),
    catchError((error) => {
      // Only a refusal by the service means that there is no suggestion. Other errors go on to the
      // subscriber; swallowing them here would make a lost connection look like a missing
      // suggestion.
      if (!isRefusal(error)) throw error;
      return of(undefined);
    }),
  );

/**
 * Looks at the upper price only. Absent data and an empty object both fail the test.
 */
const isStrategy = (data?: Partial<AIGridStrategy>): data is AIGridStrategy =>
  data?.high !== undefined;

/**
 * Unlike requireAIStrategyWithSymbol, it has no result for a missing suggestion: it fails instead.
 */
export const requireIGAIStrategy = (
  exchange: string,
  base: string,
  quote: string,
): Observable<IGStrategy> =>
  fetchByPost<IGStrategy>(`${hosts().TRADE_HOST}/ai/unlimited_strategy`, {
    exchange,
    base,
    quote,
  }).pipe(
    map((answer) => {
      // Throws the answer itself, so that an error handler can read the service's code. Empty data
      // is an error even with code 0.
      if (answer.code !== 0 || !answer.data || isEmpty(answer.data)) throw answer;
      return answer.data;
    }),
  );
