import type { AIGridStrategy, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useCallback } from 'react';
import { concatMap, EMPTY, expand, timer } from 'rxjs';
import { ErrorUtils } from '../../errors/ErrorUtils';
import { useQuery } from '../../shared/useQuery';

/** A lost answer looks like "no strategy": before that is believed, the service is asked again. */
const SECOND_THOUGHTS_MS = [3000, 9000, 27000];

/** The range and rows that the service suggests for the pair; no strategy when it has none. */
export function useGridAIStrategy(
  tradeAPI: Pick<TradeAPIImpl, 'requireAIStrategyWithSymbol'>,
  base: string,
  quote: string,
  market: string,
): [strategy: AIGridStrategy | undefined, loading: boolean, error: string] {
  const question = useCallback(() => {
    const ask = () => tradeAPI.requireAIStrategyWithSymbol(market, base, quote);
    return ask().pipe(
      expand((strategy, asked) => {
        const pause = SECOND_THOUGHTS_MS[asked];
        return strategy || !pause ? EMPTY : timer(pause).pipe(concatMap(ask));
      }),
    );
  }, [tradeAPI, market, base, quote]);
  const [strategy, loading, error] = useQuery(question);
  return [strategy, loading, error ? ErrorUtils.transErrorToString(error) : ''];
}
