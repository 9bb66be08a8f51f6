import {
  getLocalStorage,
  isNumber,
  isRecordWith,
  isText,
  type Ticker,
} from '@kestrelvane/trade_lib';
import { map, type Observable } from 'rxjs';
import type { QuotationTickers } from './TickerCacheData';

/**
 * Tickers that were restored from the last run of the app. They are older than any ticker that a
 * screen remembers from this run.
 */
const restored = new WeakSet<Ticker>();

/** Whether a ticker comes from the device's storage, and not from the service. */
export const isRestoredTicker = (ticker: Ticker): boolean => restored.has(ticker);

const isTicker = isRecordWith<Ticker>({ exchange: isText, symbol: isText, latest: isNumber });

/** The valid tickers of one exchange in a stored list; an empty list when nothing is stored. */
export function readStoredTickers(key: string, exchange: string): Observable<Ticker[]> {
  return getLocalStorage()
    .getObject<unknown>(key, null)
    .pipe(
      map((stored) => {
        const tickers = (Array.isArray(stored) ? stored : []).filter(
          (value): value is Ticker => isTicker(value) && value.exchange === exchange,
        );
        for (const ticker of tickers) restored.add(ticker);
        return tickers;
      }),
    );
}

export function storeTickers(key: string, tickers: QuotationTickers): void {
  if (tickers.size > 0) getLocalStorage().setObject(key, [...tickers.values()]);
}
