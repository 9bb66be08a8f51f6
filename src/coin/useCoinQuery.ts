import type { Observable } from 'rxjs';
import { nowInSeconds } from '../device/nowInSeconds';
import { usePageQuery } from '../navigation/usePageQuery';

/**
 * A service's data on a coin; undefined until the first response. `request` must be the same
 * function in each render. Its `now` is the time in seconds since 1970.
 */
export const useCoinQuery = <T>(
  coin: string,
  request: (coin: string, now: number) => Observable<T>,
  refreshStamp?: number,
): T | undefined =>
  usePageQuery(coin, coin ? () => request(coin, nowInSeconds()) : undefined, {
    name: 'useCoinQuery',
    refreshStamp,
  });
