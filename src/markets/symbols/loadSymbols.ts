import { type ExchangeSymbol, requestWithRetry } from '@kestrelvane/trade_lib';
import { concat, concatMap, defer, EMPTY, filter, map, type Observable, of } from 'rxjs';
import type { ExchangeDataProvider } from '../ExchangeDataProvider';
import { isFresh } from './symbolStore';

/** The pairs of an exchange, at once where the device remembers them. */
export const loadSymbols = (
  provider: ExchangeDataProvider,
  isFuture: boolean,
  all = false,
): Observable<ExchangeSymbol[]> =>
  provider
    .getExchangeSymbolsFromLocal(isFuture, all)
    .pipe(
      concatMap((symbols) =>
        symbols?.length ? of(symbols) : provider.getExchangeSymbols(isFuture, all),
      ),
    );

/** When each exchange's pairs were last made sure of. */
const checkedAt = new Map<string, number>();

/** The pairs that the device remembers, and then those that the exchange has listed by now. */
export function followSymbols(
  provider: ExchangeDataProvider,
  isFuture: boolean,
  all: boolean,
): Observable<ExchangeSymbol[]> {
  const { market } = provider.api;
  const remembered = provider.getExchangeSymbolsFromLocal(isFuture, all);
  const present = requestWithRetry(() => provider.getExchangeSymbols(isFuture, all), {
    name: 'useSymbolData',
  }).pipe(
    concatMap((symbols) => {
      if (symbols.length > 0) checkedAt.set(market, Date.now());
      // An empty answer takes nothing away from what is known.
      return remembered.pipe(map((known) => known ?? symbols));
    }),
  );
  return concat(
    remembered.pipe(filter((symbols) => symbols !== undefined)),
    defer(() => (isFresh(checkedAt.get(market)) ? EMPTY : present)),
  );
}
