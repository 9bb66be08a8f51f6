import type { Ticker } from '@kestrelvane/trade_lib';
import { useEffect } from 'react';
import { defer, delay, filter, repeat, take, timer } from 'rxjs';
import { tickerKey } from '../device/GlobalTickerCache';
import { getQuotationWebSocket } from '../markets/quotationSocket';
import { usePageActive } from '../navigation/usePageActive';
import { AlertDirection, type PriceAlert } from './alertService';

/** Time that the push service needs to send an alert and remove it from the pending ones. */
const SENDING_DELAY_MS = 2000;
const MAX_PAUSE_MS = 60_000;

/** Whether the live price of a pair has reached one of its alerts. */
function isAnyReached(alerts: readonly PriceAlert[], tickers: readonly Ticker[]): boolean {
  // Some users have a thousand alerts. Pages would stutter if each were compared with each ticker.
  const liveTickers = new Map(tickers.map((ticker) => [tickerKey(ticker), ticker]));
  return alerts.some((alert) => {
    const latest = liveTickers.get(tickerKey(alert))?.latest;
    if (latest === undefined) return false;
    const price = Number(alert.price);
    return alert.direction === AlertDirection.up ? latest >= price : latest <= price;
  });
}

/**
 * Calls `refresh` with a new stamp when the live price has reached a pending alert, so that the
 * list is fetched again. While a reached alert stays in the list, the pauses between refreshes
 * grow.
 */
export function useReachedAlerts(
  alerts: readonly PriceAlert[] | undefined,
  refresh: (stamp: number) => void,
): void {
  const active = usePageActive();
  const ids = alerts?.map(({ id }) => id).join();

  // biome-ignore lint/correctness/useExhaustiveDependencies: the ids stand for the alerts
  useEffect(() => {
    if (!active || !alerts?.length) return undefined;
    const pairs = alerts.map(({ exchange, base, quote }) => ({ market: exchange, base, quote }));
    // `repeat` needs a new stream each time, because a stream of tickers releases its pairs when it
    // ends.
    const subscription = defer(() =>
      getQuotationWebSocket().getTickerWebSocket().getTickerObservableBatch(pairs),
    )
      .pipe(
        filter((tickers) => isAnyReached(alerts, tickers)),
        take(1),
        delay(SENDING_DELAY_MS),
        repeat({ delay: (count) => timer(Math.min(1000 * 2 ** count, MAX_PAUSE_MS)) }),
      )
      .subscribe(() => refresh(Date.now()));
    return () => subscription.unsubscribe();
  }, [active, ids, refresh]);
}
