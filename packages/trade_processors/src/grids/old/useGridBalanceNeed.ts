import type { DecimalInput, ExchangeSymbol, GridBalanceNeed } from '@kestrelvane/trade_lib';
import { useMemo, useState } from 'react';
import { type QueryState, useQuery } from '../../shared/useQuery';
import { askGridBalance } from './gridBalance';

/**
 * What an old grid needs of both coins, asked for as soon as its figures are complete. The balance
 * moves with every trade of the user's other bots: while the same grid is asked about again, its
 * last needs stay.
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
  tradeAPI: Parameters<typeof askGridBalance>[7],
  market: string,
): QueryState<GridBalanceNeed> {
  const ask = useMemo(() => {
    if (!isComplete) return undefined;
    const grid = [top, bottom, perVolume, count] as const;
    return (base: DecimalInput, quote: DecimalInput) =>
      askGridBalance(symbol, base, quote, ...grid, tradeAPI, market);
  }, [isComplete, symbol, top, bottom, perVolume, count, tradeAPI, market]);
  const question = useMemo(
    () => ask && (() => ask(baseBalance, quoteBalance)),
    [ask, baseBalance, quoteBalance],
  );
  const state = useQuery(question);
  const [need] = state;
  const [known, setKnown] = useState<{ ask: typeof ask; need: GridBalanceNeed }>();
  if (need && known?.need !== need) setKnown({ ask, need });
  return !need && known && known.ask === ask ? [known.need, false, ''] : state;
}
