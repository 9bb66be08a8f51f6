import { map, type Observable } from 'rxjs';
import { queryHourPrices } from '../markets/hourPrices';
import { HOUR, interpolateWithinHour } from './times';

/**
 * Fetches the dollar price of each coin at one time. The service has a price for each whole hour:
 * between two hours the price is interpolated, or else the earlier one is used.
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
        found.set(base, isBetween ? interpolateWithinHour(time, before, usd_price) : usd_price);
      }
      return found;
    }),
  );
}
