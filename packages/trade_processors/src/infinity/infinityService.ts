import {
  decimalText,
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
import { useSteadyQuery } from '../shared/useSteadyQuery';
import { useSuggestedRange } from '../shared/useSuggestedRange';

export type IGBalanceQuery = Pick<TradeAPIImpl, 'checkIGBalanceEnough'>;

/** Which coins the bot invests. */
export type InvestCoinType = 'base' | 'quote' | 'both';

/** Whether an error means that the service has responded, but has no suggestion. */
const isWithoutSuggestion = (error: unknown): boolean =>
  isRefusal(error) || memberOf(error, 'code') === 0;

/**
 * The lowest price and the profit per grid that the service suggests for an infinity grid. When the
 * `price` falls below the lowest one, another suggestion is fetched.
 */
export function useIGAIStrategy(
  base: string,
  quote: string,
  tradeAPI: Pick<TradeAPIImpl, 'requireIGAIStrategy'>,
  market: string,
  price?: number,
): [strategy: IGStrategy | undefined, loading: boolean, error: string] {
  const request = useMemo(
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
  const [strategy, loading, error] = useSuggestedRange(request, price);
  const isSuggestion = Number(strategy?.low) || Number(strategy?.reward);
  return [
    isSuggestion ? strategy : undefined,
    loading,
    error ? ErrorUtils.transErrorToString(error) : '',
  ];
}

interface InfinityGridPlan {
  symbol: ExchangeSymbol;
  exchange: string;
  invest: string;
  bottom: string;
  rate: string;
  balances: { base: string; quote: string };
  investCoinType?: InvestCoinType;
}

function fetchBalanceNeed(
  { symbol, exchange, invest, bottom, rate, balances, investCoinType = 'both' }: InfinityGridPlan,
  tradeAPI: IGBalanceQuery,
): Observable<IGBalanceNeed> {
  const { base, quote, amount, precision, precisionCost, limit } = symbol;
  const request = {
    exchange,
    base,
    quote,
    invest,
    bottom,
    rate,
    base_amount: investCoinType === 'quote' ? '0' : balances.base,
    quote_amount: investCoinType === 'base' ? '0' : balances.quote,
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

/**
 * Asks the service how it would split the investment between the two coins. Its response also says
 * when the balance is not enough.
 */
export const checkBalanceEnough = (
  symbol: ExchangeSymbol,
  invest: string,
  bottom: string,
  rate: string,
  baseAmount: string,
  quoteAmount: string,
  tradeAPI: IGBalanceQuery,
  exchange: string,
  investCoinType?: InvestCoinType,
): Observable<IGBalanceNeed> => {
  const balances = { base: baseAmount, quote: quoteAmount };
  const plan = { symbol, exchange, invest, bottom, rate, balances, investCoinType };
  return requestWithRetry(() => fetchBalanceNeed(plan, tradeAPI), { maxRetryCount: 3 });
};

/** The lowest and the highest profit per grid that the service accepts, as fractions. */
const MIN_RATE = 0.001;
export const MAX_RATE = 0.1;

/**
 * The minimum investment for an infinity grid with this lowest price and this profit per grid; 0
 * until it is known.
 */
export function useMinInvest(
  symbol: ExchangeSymbol,
  bottom: string,
  rate: number,
  tradeAPI: IGBalanceQuery,
  market: string,
  refreshKey?: unknown,
): [minInvest: number, loading: boolean, error: unknown] {
  const fetchMinimum = useMemo(() => {
    const isReady = isNonZeroNumber(bottom) && rate >= MIN_RATE && rate <= MAX_RATE;
    if (!isReady) return undefined;
    const plan = {
      symbol,
      exchange: market,
      invest: '0',
      bottom,
      rate: decimalText(rate),
      balances: { base: '0', quote: '0' },
    };
    return () =>
      fetchBalanceNeed(plan, tradeAPI).pipe(
        map(({ invest_min }) =>
          NumberCommonUtils.formatterDecimal(
            invest_min,
            symbol.precision,
            SafeDecimal.ROUND_CEIL,
          ).toNumber(),
        ),
      );
  }, [symbol, bottom, rate, tradeAPI, market]);
  const [minInvest = 0, loading, error] = useSteadyQuery(fetchMinimum, { refreshKey });
  return [minInvest, loading, error];
}
