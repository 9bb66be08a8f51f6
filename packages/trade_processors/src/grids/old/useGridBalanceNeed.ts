import type { DecimalInput, ExchangeSymbol, GridBalanceNeed } from '@kestrelvane/trade_lib';
import { useMemo } from 'react';
import { type QueryState, useQuery } from '../../shared/useQuery';
import { askGridBalance } from './gridBalance';

/** What an old grid needs of both coins, asked for as soon as its figures are complete. */
export function useGridBalanceNeed(
  isComplete: boolean,
  symbol: ExchangeSymbol,
  baseBalance: DecimalInput,
  quoteBalance: DecimalInput,
  top: DecimalInput,
  bottom: DecimalInput,
  perVolume: DecimalInput,
  count: DecimalInput,
  tradeAPI: Parameters<typeof askGridBalance>[7],
  market: string,
): QueryState<GridBalanceNeed> {
  const question = useMemo(() => {
    if (!isComplete) return undefined;
    const balances = [baseBalance, quoteBalance] as const;
    const grid = [top, bottom, perVolume, count] as const;
    return () => askGridBalance(symbol, ...balances, ...grid, tradeAPI, market);
  }, [
    isComplete,
    symbol,
    baseBalance,
    quoteBalance,
    top,
    bottom,
    perVolume,
    count,
    tradeAPI,
    market,
  ]);
  return useQuery(question);
}
