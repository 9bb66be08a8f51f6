import {
  getLocalStorage,
  isNumber,
  isRecordWith,
  isText,
  type Ticker,
} from '@kestrelvane/trade_lib';
import { map, type Observable } from 'rxjs';
import type { QuotationTickers } from './TickerCacheData';

/** Prices of the last run are older than any that a screen remembers from this one. */
const restored = new WeakSet<Ticker>();

/** Whether a ticker comes from the device, and not from the service. */
export const isRestoredTicker = (ticker: Ticker): boolean => restored.has(ticker);

const isTicker = isRecordWith<Ticker>({ exchange: isText, symbol: isText, latest: isNumber });

/** The readable tickers of one exchange in a stored list; none when nothing is stored. */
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
