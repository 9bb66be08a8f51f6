import { getTradeDependencyInstance, ObservableUtils } from '@kestrelvane/trade_lib';
import { map, type Observable } from 'rxjs';
import { betweenHours, HOUR } from '../portfolio/times';

/** What a coin was worth at the end of an hour. */
export interface HourPrice {
  base: string;
  /** Seconds since 1970. */
  timestamp: number;
  usd_price: number;
}

export interface HourPriceAnswer {
  /** 0 for success. */
  error_code: number;
  /** In the order of time. */
  prices: HourPrice[];
}

/** The hourly dollar prices of coins between two times. Asks at once. */
export function queryHourPrices(
  exchange: string,
  currencies: Iterable<string>,
  start: number,
  end: number,
): Observable<HourPriceAnswer> {
  const { tickerHost } = getTradeDependencyInstance().getRunTimeHost();
  return ObservableUtils.createPostRequestObservable(
    ObservableUtils._buildUrlWithParam(`${tickerHost}/query_kv_history_hour_price`, { start, end }),
    null,
    Array.from(currencies, (base) => ({ base, market: exchange })),
    (answer: HourPriceAnswer) => answer,
  );
}

/**
 * Dollar prices by coin at one time. The service knows those of whole hours; without the one that
 * follows, the one before stands.
 */
export function queryPricesAt(
  exchange: string,
  currencies: Iterable<string>,
  time: number,
): Observable<ReadonlyMap<string, number>> {
  const hour = time - (time % HOUR);
  const end = hour === time ? time : hour + HOUR;
  return queryHourPrices(exchange, currencies, hour - 1, end).pipe(
    map(({ error_code, prices }) => {
      const found = new Map<string, number>();
      if (error_code !== 0) return found;
      for (const { base, timestamp, usd_price } of prices) {
        const before = found.get(base);
        const isBetween = before !== undefined && timestamp >= time;
        found.set(base, isBetween ? betweenHours(time, before, usd_price) : usd_price);
      }
      return found;
    }),
  );
}
