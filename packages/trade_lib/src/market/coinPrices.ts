import { exhaustMap, type Observable, retry, timer } from 'rxjs';
import type { AdapterState } from '../context/AdapterContext';
import { fetchByPost, type WholeAnswer } from '../http/serviceCalls';

const POLL_INTERVAL_MS = 5000;
const RETRY_DELAY_MS = 2000;

/** Polls the prices of coins in US dollars. Skips a poll while the previous request is running. */
export function getBalanceCurrencyPrice(
  { apiKey }: AdapterState,
  coins: readonly string[],
  url: string,
): Observable<WholeAnswer> {
  const mbq = coins.map((coin) => ({
    base: coin.toUpperCase(),
    quote: 'USD',
    market: apiKey.market,
  }));
  return timer(0, POLL_INTERVAL_MS).pipe(
    exhaustMap(() => fetchByPost(url, { mbq })),
    retry({ delay: RETRY_DELAY_MS }),
  );
}
