import {
  getLocalStorage,
  isNumber,
  isRecordWith,
  isText,
  type Ticker,
} from '@kestrelvane/trade_lib';
import { map, type Observable } from 'rxjs';
import type { QuotationTickers } from './TickerCacheData';

const isTicker = isRecordWith<Ticker>({ exchange: isText, symbol: isText, latest: isNumber });

/** The valid tickers of one exchange in a stored list; an empty list when nothing is stored. */
export function readStoredTickers(key: string, exchange: string): Observable<Ticker[]> {
  return getLocalStorage()
    .getObject<unknown>(key, null)
    .pipe(
      map((stored) =>
        (Array.isArray(stored) ? stored : []).filter(
          (value): value is Ticker => isTicker(value) && value.exchange === exchange,
        ),
      ),
    );
}

export function storeTickers(key: string, tickers: QuotationTickers): void {
  if (tickers.size > 0) getLocalStorage().setObject(key, [...tickers.values()]);
}
