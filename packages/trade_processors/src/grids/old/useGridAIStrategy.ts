import type { AIGridStrategy, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useCallback } from 'react';
import { concatMap, defer, EMPTY, expand, timer } from 'rxjs';
import { ErrorUtils } from '../../errors/ErrorUtils';
import { useSuggestedRange } from '../../shared/useSuggestedRange';

/**
 * How long the app waits before it repeats a request that had an empty result, which a busy service
 * returns. Meanwhile the form shows that there is no strategy.
 */
const EMPTY_RESULT_RETRIES_MS = [3000, 9000, 27000];

/**
 * The price range and the number of lines that the service suggests for a grid; `undefined` when it
 * has no suggestion for the pair. While the service can't be reached, `error` is set and the
 * requests continue. When the `price` leaves the range, another one is fetched.
 */
export function useGridAIStrategy(
  tradeAPI: Pick<TradeAPIImpl, 'requireAIStrategyWithSymbol'>,
  base: string,
  quote: string,
  market: string,
  price?: number,
): [strategy: AIGridStrategy | undefined, loading: boolean, error: string] {
  const fetchStrategy = useCallback(() => {
    const request = defer(() => tradeAPI.requireAIStrategyWithSymbol(market, base, quote));
    let emptyResults = 0;
    return request.pipe(
      expand((strategy) => {
        if (strategy) return EMPTY;
        const pause = EMPTY_RESULT_RETRIES_MS[emptyResults];
        emptyResults += 1;
        return pause ? timer(pause).pipe(concatMap(() => request)) : EMPTY;
      }),
    );
  }, [tradeAPI, market, base, quote]);
  const [strategy, loading, error] = useSuggestedRange(fetchStrategy, price, {
    name: 'useGridAIStrategy',
  });
  return [strategy, loading, error ? ErrorUtils.transErrorToMessageId(error) : ''];
}
