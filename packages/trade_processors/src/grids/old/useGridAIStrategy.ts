import type { AIGridStrategy, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useCallback } from 'react';
import {
  catchError,
  concat,
  concatMap,
  defer,
  EMPTY,
  expand,
  type Observable,
  of,
  retry,
  timer,
} from 'rxjs';
import { ErrorUtils } from '../../errors/ErrorUtils';
import { useHourlyQuery } from '../../shared/useHourlyQuery';

/**
 * How long the app waits before it repeats a request that had an empty result, which a busy service
 * returns. Meanwhile the form shows that there is no strategy.
 */
const EMPTY_RESULT_RETRIES_MS = [3000, 9000, 27000];

const RETRY_MS = 3000;

interface Failure {
  error: unknown;
}

/**
 * Retries until the request succeeds. Emits the error after every second failure, since the first
 * one may be a short interruption.
 */
const retryAndReport = <T>(request: Observable<T>): Observable<T | Failure> =>
  request.pipe(
    retry({ count: 1, delay: RETRY_MS }),
    catchError((error: unknown) =>
      concat(of({ error }), timer(RETRY_MS).pipe(concatMap(() => retryAndReport(request)))),
    ),
  );

const isFailure = (result?: AIGridStrategy | Failure): result is Failure =>
  result !== undefined && 'error' in result;

/**
 * The price range and the number of lines that the service suggests for a grid; `undefined` when it
 * has no suggestion for the pair. While the service can't be reached, `error` is set and the
 * requests continue.
 */
export function useGridAIStrategy(
  tradeAPI: Pick<TradeAPIImpl, 'requireAIStrategyWithSymbol'>,
  base: string,
  quote: string,
  market: string,
): [strategy: AIGridStrategy | undefined, loading: boolean, error: string] {
  const fetchStrategy = useCallback(() => {
    const request = retryAndReport(
      defer(() => tradeAPI.requireAIStrategyWithSymbol(market, base, quote)),
    );
    let emptyResults = 0;
    return request.pipe(
      expand((result) => {
        if (result) return EMPTY;
        const pause = EMPTY_RESULT_RETRIES_MS[emptyResults];
        emptyResults += 1;
        return pause ? timer(pause).pipe(concatMap(() => request)) : EMPTY;
      }),
    );
  }, [tradeAPI, market, base, quote]);
  const [result, loading] = useHourlyQuery(fetchStrategy);
  if (isFailure(result)) return [undefined, true, ErrorUtils.transErrorToMessageId(result.error)];
  return [result, loading, ''];
}
