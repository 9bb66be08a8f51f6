/*
 * Looks up trading pairs in the lists and the map that the adapter's state holds. The two plain
 * lookups read that state directly and change nothing in it.
 */
import type { Observable } from 'rxjs';
import type { AdapterContext, AdapterState } from './AdapterContext';
import type { ExchangeSymbol } from './exchangeSymbols';
import { notWritten } from './notWritten';

export const getExchangeSymbols: (api: AdapterContext) => Observable<ExchangeSymbol[]> = notWritten;
export const setExchangeSymbols: (api: AdapterContext, symbols?: ExchangeSymbol[] | null) => void =
  notWritten;
/**
 * Only null or undefined leads to the defaults; a loaded but empty list is returned as it is.
 */
export const getDefaultSymbols = ({ symbols, defaultSymbols }: AdapterState): ExchangeSymbol[] =>
  symbols ?? defaultSymbols;
/**
 * The key is base, underscore, quote, as in 'BTC_USDT'. Order and letter case count, and an
 * unknown pair gives undefined.
 */
export const getSymbol = (
  { symbolMap }: AdapterState,
  base: string,
  quote: string,
): ExchangeSymbol | undefined => symbolMap.get(`${base}_${quote}`);
export const getSymbolInfoObservable: (
  api: AdapterContext,
  base: string,
  quote: string,
) => Observable<ExchangeSymbol | undefined> = notWritten;
/** The smallest amount that the exchange takes at this price, as a decimal text. */
export const getValidMinAmount: (
  symbol: ExchangeSymbol | null | undefined,
  price: number | string,
) => string = notWritten;
