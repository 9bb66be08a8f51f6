import { type FutureAPIImp, formatPercent, requestWithRetry } from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { map, mergeMap, type Observable, timer } from 'rxjs';
import { FormatSeconds } from './FormatSeconds';

export interface LastFundingRate {
  /** The funding rate as a percent text: "0.0100%". */
  rate: string;
  /** When the next funding is due, in milliseconds since 1970. */
  time: number;
}

/** The milliseconds between two fundings: swaps pay their funding at 00:00, 08:00 and 16:00 UTC. */
export const FUNDING_PERIOD = 28_800_000;
const POLL_INTERVAL = 10_000;

export const fundingPercent = (rate: number | string): string =>
  formatPercent(rate, { decimals: 4 });

/** The pair's last funding rate; `undefined` when the exchange has none. */
export const queryFutureFundingRate = (
  base: string,
  quote: string,
  futureAPI: FutureAPIImp,
): Observable<LastFundingRate | undefined> =>
  futureAPI
    .getLastFundingRate(base, quote)
    .pipe(
      map(([row]) =>
        row
          ? { rate: fundingPercent(row.last_funding_rate), time: Number(row.next_funding_time) }
          : undefined,
      ),
    );

/** The last funding rate of a pair, fetched every 10 s until a request fails. */
export function useFutureFundingRate(
  base: string | undefined,
  quote: string | undefined,
  futureAPI: FutureAPIImp | undefined,
  enabled = true,
): LastFundingRate | undefined {
  const [lastRate, setLastRate] = useState<{ pair: string; rate: LastFundingRate }>();
  const pair = `${base}/${quote}`;
  useEffect(() => {
    if (!base || !quote || !futureAPI || !enabled) return undefined;
    const fetchRate = () => queryFutureFundingRate(base, quote, futureAPI);
    const subscription = timer(0, POLL_INTERVAL)
      .pipe(mergeMap(() => requestWithRetry(fetchRate, { maxRetryCount: 1 })))
      .subscribe({
        next: (rate) => {
          if (rate) setLastRate({ pair: `${base}/${quote}`, rate });
        },
        // When a request fails in spite of a retry, the polling ends and the last rate remains on
        // the screen.
        error: () => {},
      });
    return () => subscription.unsubscribe();
  }, [base, quote, futureAPI, enabled]);
  return lastRate?.pair === pair ? lastRate.rate : undefined;
}

/**
 * The time until the next funding: "03:12:45". Fundings are due at whole multiples of the period,
 * counted from midnight UTC.
 */
export const calculateTimeOffsetCountDown = (period: number): string =>
  FormatSeconds(period - (Date.now() % period));

function countDownTo(time: number | undefined): string {
  const left = time ? time - Date.now() : -1;
  return left < 0 ? calculateTimeOffsetCountDown(FUNDING_PERIOD) : FormatSeconds(left);
}

/**
 * The time until the next funding, counted down each second: "03:12:45". It is "" in the first
 * render.
 */
export function useFundingRateCountDown(nextFundingTime: number | undefined): string {
  const [text, setText] = useState('');
  useEffect(() => {
    const subscription = timer(0, 1000).subscribe(() => setText(countDownTo(nextFundingTime)));
    return () => subscription.unsubscribe();
  }, [nextFundingTime]);
  return text;
}
