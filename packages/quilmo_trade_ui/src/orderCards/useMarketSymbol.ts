import { type ExchangeSymbol, getTradeDependencyInstance } from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { catchError, defer, EMPTY, of } from 'rxjs';
import { isQuilmoProduct } from '../shared/isQuilmoProduct';

/** The pairs of a market: the operator's other apps have them at hand, this one may have to load. */
const querySymbols = (market: string) =>
  defer(() => {
    const host = getTradeDependencyInstance();
    return isQuilmoProduct() ? of(host.getMarketSymbol(market)) : host.getMarketSymbolAsync(market);
  }).pipe(catchError(() => EMPTY));

/** One pair of a market; nothing while it is unknown, or without a market. */
export const useMarketSymbol = (
  market: string | undefined,
  base: string | undefined,
  quote: string | undefined,
): ExchangeSymbol | undefined => {
  const [found, setFound] = useState<{ market: string; symbol: ExchangeSymbol }>();
  useEffect(() => {
    if (!market) return undefined;
    const query = querySymbols(market).subscribe((symbols) => {
      const symbol = symbols.find((pair) => pair.base === base && pair.quote === quote);
      if (symbol) setFound({ market, symbol });
    });
    return () => query.unsubscribe();
  }, [market, base, quote]);
  const isWanted =
    found?.market === market && found?.symbol.base === base && found?.symbol.quote === quote;
  return isWanted ? found?.symbol : undefined;
};
