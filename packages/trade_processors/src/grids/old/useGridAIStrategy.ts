import type { AIGridStrategy, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useCallback } from 'react';
import { ErrorUtils } from '../../errors/ErrorUtils';
import { useQuery } from '../../shared/useQuery';

/** The range and rows that the service suggests for the pair; no strategy when it has none. */
export function useGridAIStrategy(
  tradeAPI: Pick<TradeAPIImpl, 'requireAIStrategyWithSymbol'>,
  base: string,
  quote: string,
  market: string,
): [strategy: AIGridStrategy | undefined, loading: boolean, error: string] {
  const question = useCallback(
    () => tradeAPI.requireAIStrategyWithSymbol(market, base, quote),
    [tradeAPI, market, base, quote],
  );
  const [strategy, loading, error] = useQuery(question);
  return [strategy, loading, error ? ErrorUtils.transErrorToString(error) : ''];
}
