import {
  type FutureAPIImp,
  requestWithRetry,
  SafeDecimal,
  unsignedPercent,
} from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { map, mergeMap, type Observable, timer } from 'rxjs';
import { FormatSeconds } from './FormatSeconds';

export interface LastFundingRate {
  /** A percentage: "0.0100%". */
  rate: string;
  /** When the next funding is due, in milliseconds. */
  time: number;
}

/** Swaps pay their funding at 00:00, 08:00 and 16:00 UTC. */
export const FUNDING_PERIOD = 28_800_000;
const POLL_INTERVAL = 10_000;

export const fundingPercent = (rate: number | string): string =>
  unsignedPercent(new SafeDecimal(rate).mul(100), 4);

/** The pair's last funding rate; nothing when the exchange has none. */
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

/** The last funding rate, asked for every 10 s while it is shown. */
export function useFutureFundingRate(
  base: string | undefined,
  quote: string | undefined,
  futureAPI: FutureAPIImp | undefined,
  enabled = true,
): LastFundingRate | undefined {
  const [held, setHeld] = useState<{ pair: string; rate: LastFundingRate }>();
  const pair = `${base}/${quote}`;
  useEffect(() => {
    if (!base || !quote || !futureAPI || !enabled) return undefined;
    const ask = () => queryFutureFundingRate(base, quote, futureAPI);
    const polls = timer(0, POLL_INTERVAL)
      .pipe(mergeMap(() => requestWithRetry(ask, { maxRetryCount: 1 })))
      .subscribe({
        next: (rate) => rate && setHeld({ pair: `${base}/${quote}`, rate }),
        // The last rate stays.
        error: () => {},
      });
    return () => polls.unsubscribe();
  }, [base, quote, futureAPI, enabled]);
  return held?.pair === pair ? held.rate : undefined;
}

/** The time until the next funding: fundings fall on whole multiples of the period. */
export const calculateTimeOffsetCountDown = (period: number): string =>
  FormatSeconds(period - (Date.now() % period));

function countDownTo(time: number | undefined): string {
  const left = time ? time - Date.now() : -1;
  return left < 0 ? calculateTimeOffsetCountDown(FUNDING_PERIOD) : FormatSeconds(left);
}

/** Counts down to the next funding; "" until the first tick. */
export function useFundingRateCountDown(nextFundingTime: number | undefined): string {
  const [text, setText] = useState('');
  useEffect(() => {
    const ticks = timer(0, 1000).subscribe(() => setText(countDownTo(nextFundingTime)));
    return () => ticks.unsubscribe();
  }, [nextFundingTime]);
  return text;
}
