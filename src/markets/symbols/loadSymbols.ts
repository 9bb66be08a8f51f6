import { type ExchangeSymbol, requestWithRetry } from '@kestrelvane/trade_lib';
import { concat, concatMap, defer, EMPTY, filter, map, type Observable, of } from 'rxjs';
import type { ExchangeDataProvider } from '../ExchangeDataProvider';
import { isFresh } from './symbolStore';

/** The pairs of an exchange, without a request when the device has stored them. */
export const loadSymbols = (
  provider: ExchangeDataProvider,
  { isFuture }: { isFuture: boolean },
): Observable<ExchangeSymbol[]> =>
  provider
    .getExchangeSymbolsFromLocal(isFuture)
    .pipe(
      concatMap((symbols) =>
        symbols?.length ? of(symbols) : provider.getExchangeSymbols(isFuture),
      ),
    );

/**
 * When the pairs of each exchange were last brought up to date. For five minutes after that, they
 * aren't requested again.
 */
const checkedAt = new Map<string, number>();

interface SymbolSelection {
  isFuture: boolean;
  /** Whether to load both spot and futures pairs, whatever `isFuture` says. */
  all: boolean;
}

/** Emits the pairs stored on the device, then the exchange's current pairs. */
export function followSymbols(
  provider: ExchangeDataProvider,
  { isFuture, all }: SymbolSelection,
): Observable<ExchangeSymbol[]> {
  const { market } = provider.api;
  const stored = provider.getExchangeSymbolsFromLocal(isFuture, all);
  const current = requestWithRetry(() => provider.getExchangeSymbols(isFuture, all), {
    name: 'useSymbolData',
  }).pipe(
    concatMap((symbols) => {
      // Keeps the stored pairs when the response is empty.
      if (symbols.length === 0) return stored.pipe(map((known) => known ?? symbols));
      checkedAt.set(market, Date.now());
      return of(symbols);
    }),
  );
  return concat(
    stored.pipe(filter((symbols) => symbols !== undefined)),
    defer(() => (isFresh(checkedAt.get(market)) ? EMPTY : current)),
  );
}
