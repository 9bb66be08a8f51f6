import { getTradeDependencyInstance, ObservableUtils } from '@kestrelvane/trade_lib';
import type { Observable } from 'rxjs';

/** A coin's price in US dollars at the end of an hour. */
export interface HourPrice {
  base: string;
  /** The last second of the hour, counted from 1970: the price at 13:00 has the time 12:59:59. */
  timestamp: number;
  usd_price: number;
}

interface HourPriceResponse {
  /** Error code of the service; 0 for success. */
  error_code: number;
  /** The hourly prices, oldest first. */
  prices: HourPrice[];
}

/**
 * Fetches the hourly prices of coins between two times, in seconds since 1970. Sends the request at
 * once, even without a subscriber.
 */
export function queryHourPrices(
  exchange: string,
  currencies: Iterable<string>,
  start: number,
  end: number,
): Observable<HourPriceResponse> {
  const { tickerHost } = getTradeDependencyInstance().getRunTimeHost();
  return ObservableUtils.createPostRequestObservable(
    ObservableUtils._buildUrlWithParam(`${tickerHost}/query_kv_history_hour_price`, { start, end }),
    null,
    Array.from(currencies, (base) => ({ base, market: exchange })),
    (response: HourPriceResponse) => response,
    { mayBeSentTwice: true },
  );
}
