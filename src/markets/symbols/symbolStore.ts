import { type ExchangeSymbol, isRecord, isRecordWith, isText } from '@kestrelvane/trade_lib';
import { map, type Observable } from 'rxjs';
import { LocalStorage } from '../../device/LocalStorage';

const FRESH_MS = 300_000;

/** A clock that was set back must not keep a list for ever. */
export const isFresh = (timestamp: unknown): boolean =>
  typeof timestamp === 'number' && Math.abs(Date.now() - timestamp) < FRESH_MS;

/** Every pair of an exchange, spot and futures, as the device remembers them. */
interface StoredSymbols {
  data: ExchangeSymbol[];
  isFresh: boolean;
}

export const symbolKeyOf = (exchange: string) => `exchange_symbols_${exchange}`;

const isSymbol = isRecordWith<ExchangeSymbol>({ base: isText, quote: isText });

const isSymbolList = (value: unknown): value is ExchangeSymbol[] =>
  Array.isArray(value) && value.length > 0 && value.every(isSymbol);

/** Gives nothing when no usable list is stored. */
export const readStoredSymbols = (key: string): Observable<StoredSymbols | undefined> =>
  LocalStorage.getObject(key).pipe(
    map((stored) => {
      if (!isRecord(stored) || !isSymbolList(stored.data)) return undefined;
      return { data: stored.data, isFresh: isFresh(stored.timestamp) };
    }),
  );

export const storeSymbols = (key: string, data: readonly ExchangeSymbol[]): void =>
  LocalStorage.setObject(key, { data, timestamp: Date.now() });

/** The pairs of one market, or of both. */
export function filterExchangeSymbols(
  symbols: ExchangeSymbol[],
  isFuture = false,
  all = false,
): ExchangeSymbol[] {
  return all ? symbols : symbols.filter(({ isSpot }) => isSpot === !isFuture);
}
