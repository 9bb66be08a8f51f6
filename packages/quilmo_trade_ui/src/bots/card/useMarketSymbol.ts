import {
  type ExchangeSymbol,
  getTradeDependencyInstance,
  requestWithRetry,
} from '@kestrelvane/trade_lib';
import { useCallback, useSyncExternalStore } from 'react';
import { map, type Observable, of, ReplaySubject, share, tap, timer } from 'rxjs';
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

type SymbolsByPair = ReadonlyMap<string, ExchangeSymbol>;

const pairKey = (base: string | undefined, quote: string | undefined) => `${base}/${quote}`;

const byPair = (symbols: readonly ExchangeSymbol[]): SymbolsByPair => {
  const pairs = new Map<string, ExchangeSymbol>();
  for (const symbol of symbols) {
    const key = pairKey(symbol.base, symbol.quote);
    // A contract may have the name of a pair that is listed before it.
    if (!pairs.has(key)) pairs.set(key, symbol);
  }
  return pairs;
};

const KEPT_FOR = 5 * 60 * 1000;
const requests = new Map<string, Observable<SymbolsByPair>>();
/** The last answer for each market, with which a new card draws its pair at once. */
const lastSymbols = new Map<string, SymbolsByPair>();

/** One list serves all cards of a market: it is long, and would be read anew for each of them. */
const symbolsOf = (market: string): Observable<SymbolsByPair> => {
  const known = requests.get(market);
  if (known) return known;
  const request = querySymbols(market).pipe(
    map(byPair),
    tap((symbols) => lastSymbols.set(market, symbols)),
    share({ connector: () => new ReplaySubject(1), resetOnComplete: () => timer(KEPT_FOR) }),
  );
  requests.set(market, request);
  return request;
};

/** One pair of a market; nothing while it is unknown, or without a market. */
export const useMarketSymbol = (
  market: string | undefined,
  base: string | undefined,
  quote: string | undefined,
): ExchangeSymbol | undefined => {
  const subscribe = useCallback(
    (onChange: () => void) => {
      const symbols = market ? symbolsOf(market).subscribe(onChange) : undefined;
      return () => symbols?.unsubscribe();
    },
    [market],
  );
  return useSyncExternalStore(subscribe, () =>
    market ? lastSymbols.get(market)?.get(pairKey(base, quote)) : undefined,
  );
};
