import {
  type ExchangeSymbol,
  type IGBalanceNeed,
  type IGStrategy,
  isNonZeroNumber,
  isRefusal,
  memberOf,
  NumberCommonUtils,
  requestWithRetry,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useMemo } from 'react';
import { catchError, map, type Observable, of, throwError } from 'rxjs';
import { ErrorUtils } from '../errors/ErrorUtils';
import { useHourlyQuery } from '../shared/useHourlyQuery';
import { useSteadyQuery } from '../shared/useSteadyQuery';

export type IGBalanceQuery = Pick<TradeAPIImpl, 'checkIGBalanceEnough'>;

/** Which coins the bot invests. */
export type InvestCoinType = 'base' | 'quote' | 'both';

/** The service has answered, and has nothing to suggest. */
const isWithoutSuggestion = (error: unknown): boolean =>
  isRefusal(error) || memberOf(error, 'code') === 0;

/**
 * The lowest price and the profit that the service suggests. It is asked until it answers: a lost
 * connection must not pass for a pair without a suggestion.
 */
export function useIGAIStrategy(
  base: string,
  quote: string,
  tradeAPI: Pick<TradeAPIImpl, 'requireIGAIStrategy'>,
  market: string,
): [strategy: IGStrategy | undefined, loading: boolean, error: string] {
  const question = useMemo(
    () => () =>
      tradeAPI
        .requireIGAIStrategy(market, base, quote)
        .pipe(
          catchError((error: unknown) =>
            isWithoutSuggestion(error) ? of(undefined) : throwError(() => error),
          ),
        ),
    [tradeAPI, market, base, quote],
  );
  const [strategy, loading, error] = useHourlyQuery(question, { maxRetryCount: 0 });
  const isSuggestion = Number(strategy?.low) || Number(strategy?.reward);
  return [
    isSuggestion ? strategy : undefined,
    loading,
    error ? ErrorUtils.transErrorToString(error) : '',
  ];
}

function fetchBalanceNeed(
  symbol: ExchangeSymbol,
  invest: string,
  bottom: string,
  rate: string,
  baseAmount: string,
  quoteAmount: string,
  tradeAPI: IGBalanceQuery,
  exchange: string,
  investCoinType: InvestCoinType = 'both',
): Observable<IGBalanceNeed> {
  const { base, quote, amount, precision, precisionCost, limit } = symbol;
  const request = {
    exchange,
    base,
    quote,
    invest,
    bottom,
    rate,
    base_amount: investCoinType === 'quote' ? '0' : baseAmount,
    quote_amount: investCoinType === 'base' ? '0' : quoteAmount,
    market_info: {
      id: `${base}_${quote}`,
      baseId: base,
      quoteId: quote,
      symbol: symbol.symbol,
      base,
      quote,
      precision: { amount, price: precision, cost: precisionCost },
      limits: limit,
    },
  };
  return tradeAPI.checkIGBalanceEnough(request);
}

/** How the service would split the investment, or what is missing. */
export const checkBalanceEnough = (
  ...question: Parameters<typeof fetchBalanceNeed>
): Observable<IGBalanceNeed> =>
  requestWithRetry(() => fetchBalanceNeed(...question), { maxRetryCount: 3 });

/** Rates that the service can work with. */
const [MIN_RATE, MAX_RATE] = [0.001, 0.1];

/** The least that a bot with this bottom price and rate must invest; 0 until the service answers. */
export function useMinInvest(
  symbol: ExchangeSymbol,
  bottom: string,
  rate: number,
  tradeAPI: IGBalanceQuery,
  market: string,
  /** Another value fetches it again. */
  refreshKey?: unknown,
): [minInvest: number, loading: boolean, error: unknown] {
  const fetchMinimum = useMemo(() => {
    const isReady = isNonZeroNumber(bottom) && rate >= MIN_RATE && rate <= MAX_RATE;
    if (!isReady) return undefined;
    return () =>
      fetchBalanceNeed(
        symbol,
        '0',
        bottom,
        new SafeDecimal(rate).toFixed(),
        '0',
        '0',
        tradeAPI,
        market,
      ).pipe(
        map(({ invest_min }) =>
          NumberCommonUtils.formatterDecimal(
            invest_min,
            symbol.precision,
            SafeDecimal.ROUND_CEIL,
          ).toNumber(),
        ),
      );
  }, [symbol, bottom, rate, tradeAPI, market]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another function counts as another question
  const question = useMemo(
    () => fetchMinimum && (() => fetchMinimum()),
    [fetchMinimum, refreshKey],
  );
  const [minInvest = 0, loading, error] = useSteadyQuery(question, fetchMinimum);
  return [minInvest, loading, error];
}
