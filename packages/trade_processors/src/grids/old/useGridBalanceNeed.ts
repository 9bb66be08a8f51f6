import type { DecimalInput, ExchangeSymbol, GridBalanceNeed } from '@kestrelvane/trade_lib';
import { useMemo } from 'react';
import type { QueryState } from '../../shared/useQuery';
import { useSteadyQuery } from '../../shared/useSteadyQuery';
import { fetchGridBalanceNeed } from './gridBalance';

/**
 * What an old grid needs of both coins, asked for as soon as its figures are complete, and again
 * when the balance moves, which it does with every trade of the user's other bots.
 */
export function useGridBalanceNeed(
  isComplete: boolean,
  symbol: ExchangeSymbol,
  baseBalance: DecimalInput,
  quoteBalance: DecimalInput,
  top: DecimalInput,
  bottom: DecimalInput,
  perVolume: DecimalInput,
  count: DecimalInput,
  tradeAPI: Parameters<typeof fetchGridBalanceNeed>[7],
  market: string,
): QueryState<GridBalanceNeed> {
  const ask = useMemo(() => {
    if (!isComplete) return undefined;
    const grid = [top, bottom, perVolume, count] as const;
    return (base: DecimalInput, quote: DecimalInput) =>
      fetchGridBalanceNeed(symbol, base, quote, ...grid, tradeAPI, market);
  }, [isComplete, symbol, top, bottom, perVolume, count, tradeAPI, market]);
  const question = useMemo(
    () => ask && (() => ask(baseBalance, quoteBalance)),
    [ask, baseBalance, quoteBalance],
  );
  return useSteadyQuery(question, ask);
}
