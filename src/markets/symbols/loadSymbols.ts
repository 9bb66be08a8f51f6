import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import { concatMap, type Observable, of } from 'rxjs';
import type { ExchangeDataProvider } from '../ExchangeDataProvider';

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
