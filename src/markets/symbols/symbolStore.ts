import { type ExchangeSymbol, isRecord, isRecordWith, isText } from '@kestrelvane/trade_lib';
import { map, type Observable } from 'rxjs';
import { LocalStorage } from '../../device/LocalStorage';

const FRESH_MS = 300_000;

/**
 * Whether a stored list of pairs is recent enough to use. Compares the absolute difference: after
 * the clock was set back, an old list would otherwise seem recent for a long time.
 */
export const isFresh = (timestamp: unknown): boolean =>
  typeof timestamp === 'number' && Math.abs(Date.now() - timestamp) < FRESH_MS;

/** All pairs of an exchange, spot and futures, as stored on the device. */
interface StoredSymbols {
  data: ExchangeSymbol[];
  isFresh: boolean;
}

export const symbolKeyOf = (exchange: string) => `exchange_symbols_${exchange}`;

const isSymbol = isRecordWith<ExchangeSymbol>({ base: isText, quote: isText });

const isSymbolList = (value: unknown): value is ExchangeSymbol[] =>
  Array.isArray(value) && value.length > 0 && value.every(isSymbol);

/** Reads a list of pairs from the device. Emits undefined when no valid list is stored. */
export const readStoredSymbols = (key: string): Observable<StoredSymbols | undefined> =>
  LocalStorage.getObject(key).pipe(
    map((stored) => {
      if (!isRecord(stored) || !isSymbolList(stored.data)) return undefined;
      return { data: stored.data, isFresh: isFresh(stored.timestamp) };
    }),
  );

export const storeSymbols = (key: string, data: readonly ExchangeSymbol[]): void =>
  LocalStorage.setObject(key, { data, timestamp: Date.now() });

/** Returns the spot pairs or the futures pairs, or with `all` both. */
export function filterExchangeSymbols(
  symbols: ExchangeSymbol[],
  isFuture = false,
  all = false,
): ExchangeSymbol[] {
  return all ? symbols : symbols.filter(({ isSpot }) => isSpot === !isFuture);
}
