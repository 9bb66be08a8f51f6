import {
  type ExchangeSymbol,
  getTradeDependencyInstance,
  requestWithRetry,
} from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { type Observable, of, ReplaySubject, share, timer } from 'rxjs';
import { isQuilmoProduct } from '../../kit/host/isQuilmoProduct';

/** The pairs of a market: the operator's other apps have them at hand, this one may have to load. */
const querySymbols = (market: string) =>
  requestWithRetry(
    () => {
      const host = getTradeDependencyInstance();
      return isQuilmoProduct()
        ? of(host.getMarketSymbol(market))
        : host.getMarketSymbolAsync(market);
    },
    { name: 'pairs of the cards' },
  );

const KEPT_FOR = 5 * 60 * 1000;
const lists = new Map<string, Observable<ExchangeSymbol[]>>();

/** One list serves all cards of a market: it is long, and would be read anew for each of them. */
const symbolsOf = (market: string): Observable<ExchangeSymbol[]> => {
  const known = lists.get(market);
  if (known) return known;
  const list = querySymbols(market).pipe(
    share({ connector: () => new ReplaySubject(1), resetOnComplete: () => timer(KEPT_FOR) }),
  );
  lists.set(market, list);
  return list;
};

/** One pair of a market; nothing while it is unknown, or without a market. */
export const useMarketSymbol = (
  market: string | undefined,
  base: string | undefined,
  quote: string | undefined,
): ExchangeSymbol | undefined => {
  const [found, setFound] = useState<{ market: string; symbol: ExchangeSymbol }>();
  useEffect(() => {
    if (!market) return undefined;
    const query = symbolsOf(market).subscribe((symbols) => {
      const symbol = symbols.find((pair) => pair.base === base && pair.quote === quote);
      if (symbol) setFound({ market, symbol });
    });
    return () => query.unsubscribe();
  }, [market, base, quote]);
  const isWanted =
    found?.market === market && found?.symbol.base === base && found?.symbol.quote === quote;
  return isWanted ? found?.symbol : undefined;
};
