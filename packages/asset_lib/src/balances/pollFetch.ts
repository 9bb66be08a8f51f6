import { requestWithRetry } from '@kestrelvane/trade_lib';
import { exhaustMap, type Observable, timer } from 'rxjs';

const POLL_MS = 5000;

/** Fetches every 5 seconds. Ticks during a fetch or its retries are skipped. */
export const pollFetch = <T>(fetch: () => Observable<T>, name: string): Observable<T> =>
  timer(0, POLL_MS).pipe(exhaustMap(() => requestWithRetry(fetch, { name })));
