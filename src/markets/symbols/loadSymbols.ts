import { type ExchangeSymbol, requestWithRetry } from '@kestrelvane/trade_lib';
import { concat, concatMap, defer, EMPTY, filter, map, type Observable, of } from 'rxjs';
import type { ExchangeDataProvider } from '../ExchangeDataProvider';
import { isFresh } from './symbolStore';

interface SymbolSelection {
  isFuture: boolean;
  /** Whether to load both spot and futures pairs, whatever `isFuture` says. */
  all?: boolean;
}

/** The pairs of an exchange, without a request when the device has stored them. */
export const loadSymbols = (
  provider: ExchangeDataProvider,
  { isFuture, all = false }: SymbolSelection,
): Observable<ExchangeSymbol[]> =>
  provider
    .getExchangeSymbolsFromLocal(isFuture, all)
    .pipe(
      concatMap((symbols) =>
        symbols?.length ? of(symbols) : provider.getExchangeSymbols(isFuture, all),
      ),
    );

/**
 * When the pairs of each exchange were last brought up to date. For five minutes after that, they
 * aren't requested again.
 */
const checkedAt = new Map<string, number>();

/** Emits the pairs stored on the device, then the exchange's current pairs. */
export function followSymbols(
  provider: ExchangeDataProvider,
  { isFuture, all = false }: SymbolSelection,
): Observable<ExchangeSymbol[]> {
  const { market } = provider.api;
  const remembered = provider.getExchangeSymbolsFromLocal(isFuture, all);
  const listed = requestWithRetry(() => provider.getExchangeSymbols(isFuture, all), {
    name: 'useSymbolData',
  }).pipe(
    concatMap((symbols) => {
      if (symbols.length > 0) checkedAt.set(market, Date.now());
      // Keeps the known pairs when the response is empty.
      return remembered.pipe(map((known) => known ?? symbols));
    }),
  );
  return concat(
    remembered.pipe(filter((symbols) => symbols !== undefined)),
    defer(() => (isFresh(checkedAt.get(market)) ? EMPTY : listed)),
  );
}
