import { concat, defer, ignoreElements, map, type Observable, timer } from 'rxjs';
import { HOUR, HOUR_PRICE_DELAY, interpolateWithinHour } from '../widgets/times';
import { queryHourPrices } from './hourPrices';

/**
 * Fetches the dollar price of each coin at one time. The service has a price for each whole hour:
 * between two hours the price is interpolated, or else the earlier one is used. Until the later hour
 * has come, its price is missing: then the prices are fetched and emitted a second time after it.
 */
export function queryPricesAt(
  exchange: string,
  currencies: Iterable<string>,
  time: number,
): Observable<ReadonlyMap<string, number>> {
  const hour = time - (time % HOUR);
  const end = hour === time ? time : hour + HOUR;
  const fetchPrices = defer(() => queryHourPrices(exchange, currencies, hour - 1, end)).pipe(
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
  const completeAt = new Date((end + HOUR_PRICE_DELAY) * 1000);
  if (completeAt <= new Date()) return fetchPrices;
  return concat(fetchPrices, timer(completeAt).pipe(ignoreElements()), fetchPrices);
}
