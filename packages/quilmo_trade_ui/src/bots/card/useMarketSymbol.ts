import {
  type ExchangeSymbol,
  getTradeDependencyInstance,
  requestWithRetry,
} from '@kestrelvane/trade_lib';
import { useCallback, useSyncExternalStore } from 'react';
import { map, type Observable, of, ReplaySubject, share, tap, timer } from 'rxjs';
import { isQuilmoProduct } from '../../kit/host/isQuilmoProduct';

/**
 * Fetches the pairs of a market. The operator's other apps have them in memory; this app may have
 * to load them.
 */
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
    // A contract may have the same name as a pair that is listed before it. Keep the pair.
    if (!pairs.has(key)) pairs.set(key, symbol);
  }
  return pairs;
};

const CACHE_MS = 5 * 60 * 1000;
const requests = new Map<string, Observable<SymbolsByPair>>();
/** The last response for each market, so that a new card has its pair at once. */
const lastSymbols = new Map<string, SymbolsByPair>();

/**
 * The pairs of a market, shared by all cards, because the list is too long to process for each
 * card.
 */
const symbolsOf = (market: string): Observable<SymbolsByPair> => {
  const pending = requests.get(market);
  if (pending) return pending;
  const request = querySymbols(market).pipe(
    map(byPair),
    tap((symbols) => lastSymbols.set(market, symbols)),
    share({ connector: () => new ReplaySubject(1), resetOnComplete: () => timer(CACHE_MS) }),
  );
  requests.set(market, request);
  return request;
};

/** One pair of a market; undefined until it is loaded, or without a market. */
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
