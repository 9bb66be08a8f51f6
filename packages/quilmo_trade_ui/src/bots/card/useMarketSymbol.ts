import {
  type ExchangeSymbol,
  getTradeDependencyInstance,
  requestWithRetry,
} from '@kestrelvane/trade_lib';
import { useCallback, useSyncExternalStore } from 'react';
import { map, type Observable, of, ReplaySubject, share, tap, timer } from 'rxjs';
import { isQuilmoProduct } from '../../kit/host/isQuilmoProduct';

/**
 * Fetches the pairs of a market. Some host apps have loaded them already; this app may still have
 * to request them.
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
    // The list may contain a futures contract with the same coins as a pair. The pair comes first:
    // keep it.
    if (!pairs.has(key)) pairs.set(key, symbol);
  }
  return pairs;
};

const CACHE_MS = 5 * 60 * 1000;
const requests = new Map<string, Observable<SymbolsByPair>>();
/**
 * The pairs of each market that were loaded last. A new card reads its pair from here at once,
 * without a request.
 */
const lastSymbols = new Map<string, SymbolsByPair>();

/**
 * Loads the pairs of a market for all cards together, because the list is too long to be processed
 * for each card.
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

/**
 * Returns a pair's names and decimals. Undefined until the pairs of the market are loaded, or if
 * `market` is undefined.
 */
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
