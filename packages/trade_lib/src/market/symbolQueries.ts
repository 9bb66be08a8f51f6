import { defer, map, type Observable, of, switchMap } from 'rxjs';
import type { AdapterContext, AdapterState } from '../context/AdapterContext';
import { checkMarketSupportSpotTrade } from '../exchanges/capabilityQueries';
import { ExchangeID } from '../exchanges/ExchangeID';
import { parseDisplay } from '../pairs/display';
import type { ExchangeSymbol } from '../pairs/exchangeSymbols';
import { convertMarketRecord } from '../pairs/marketRecord';

const keyOf = (base: string, quote: string) => `${base}_${quote}`;

function storeSymbols(api: AdapterState, symbols: ExchangeSymbol[]): void {
  for (const symbol of symbols) api.symbolMap.set(keyOf(symbol.base, symbol.quote), symbol);
  api.symbols = symbols;
}

/** Loads the exchange's pairs and stores them in the adapter. */
export function getExchangeSymbols(api: AdapterContext): Observable<ExchangeSymbol[]> {
  const { apiKey, tradeExchangeInfo } = api;
  return defer(() => api.getExchangeSymbolsObservable()).pipe(
    map((records) => {
      const symbols = records
        .filter(({ active }) => active !== false)
        .map((record) => convertMarketRecord(record, apiKey.market, tradeExchangeInfo));
      storeSymbols(api, symbols);
      return symbols;
    }),
  );
}

/**
 * Gives the adapter a list of pairs that the app has cached. Sets the display names of their coins
 * again, as these may have changed since.
 */
export function setExchangeSymbols(api: AdapterState, symbols?: ExchangeSymbol[] | null): void {
  if (!symbols?.length) return;
  const { apiKey, tradeExchangeInfo } = api;
  const hasSpotMarket = checkMarketSupportSpotTrade(apiKey.market);
  for (const symbol of symbols) {
    const { base, quote, isSpot } = symbol;
    // Where only futures are traded, their names may lack the tag by which `parseDisplay` knows them.
    if (!hasSpotMarket && !isSpot) continue;
    Object.assign(symbol, parseDisplay(base, quote, apiKey.market, tradeExchangeInfo.futureTag));
  }
  storeSymbols(api, symbols);
}

export function getDefaultSymbols({ symbols, defaultSymbols }: AdapterState): ExchangeSymbol[] {
  return symbols ?? defaultSymbols;
}

/** Finds a pair by its coins, whose names must be written as on the exchange. */
export function getSymbol(
  { symbolMap }: AdapterState,
  base: string,
  quote: string,
): ExchangeSymbol | undefined {
  return symbolMap.get(keyOf(base, quote));
}

/** The stored pairs, or the exchange's pairs if none are stored yet. */
export function loadedSymbols(api: AdapterContext): Observable<ExchangeSymbol[]> {
  return defer(() => {
    const symbols = getDefaultSymbols(api);
    return symbols.length > 0 ? of(symbols) : getExchangeSymbols(api);
  });
}

/** Finds a pair by its coins, in upper or lower case. */
export function findPair(
  symbols: readonly ExchangeSymbol[],
  base: string,
  quote: string,
): ExchangeSymbol | undefined {
  return symbols.find(
    (symbol) =>
      symbol.base.toUpperCase() === base.toUpperCase() &&
      symbol.quote.toUpperCase() === quote.toUpperCase(),
  );
}

/** Loads a pair with its limits; gives `undefined` for a pair that the exchange doesn't have. */
export function getSymbolInfoObservable(
  api: AdapterContext,
  base: string,
  quote: string,
): Observable<ExchangeSymbol | undefined> {
  const listed = loadedSymbols(api).pipe(map((symbols) => findPair(symbols, base, quote)));
  if (api.apiKey.market !== ExchangeID.HUOBI) return listed;
  // Huobi changes its limits often, but only a local adapter can fetch the latest.
  return defer(() => api.getRefreshTradingLimitInfoObservable(base, quote)).pipe(
    switchMap((latest) => ('precision' in latest ? of(latest) : listed)),
  );
}
