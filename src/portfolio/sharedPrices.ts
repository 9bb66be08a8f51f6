import { finalize, map, type Observable, ReplaySubject, share, timer } from 'rxjs';
import { nowInSeconds } from '../device/nowInSeconds';
import { inBackground } from '../device/requestTurns';
import { type HourPrice, queryHourPrices } from '../markets/hourPrices';
import { HOUR, HOUR_PRICE_DELAY } from '../widgets/times';

const CACHE_MS = 60_000;

const requests = new Map<string, Observable<HourPrice[]>>();

/** The error of a response without prices. */
export const NO_PRICES = { code: 'no prices' };

/**
 * Fetches the hourly prices of a coin since `start`, in seconds since 1970. API keys of the same
 * exchange hold many of the same coins, so they share the running request, and its answer for a
 * minute. A failed request isn't shared any longer: the next subscriber sends a new one.
 */
export function fetchSharedPrices(
  exchange: string,
  currency: string,
  start: number,
): Observable<HourPrice[]> {
  // Each hour adds a price, which an older answer lacks.
  const lastHour = Math.floor((nowInSeconds() - HOUR_PRICE_DELAY) / HOUR);
  const name = [exchange, currency, start, lastHour].join();
  const existing = requests.get(name);
  if (existing) return existing;
  const request = inBackground(() =>
    queryHourPrices(exchange, [currency], start, nowInSeconds()),
  ).pipe(
    map(({ error_code, prices }) => {
      if (error_code !== 0) throw NO_PRICES;
      return prices;
    }),
    share({
      connector: () => new ReplaySubject(1),
      resetOnComplete: () => timer(CACHE_MS).pipe(finalize(() => requests.delete(name))),
    }),
  );
  requests.set(name, request);
  return request;
}
