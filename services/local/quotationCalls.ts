import { positiveAmount } from '../core/amounts';
import { answer, plain } from '../core/reply';
import type { Services } from '../core/services';
import { number, optional, record } from '../core/shapes';
import { readPair } from '../markets/readPair';
import type { LocalCalls } from './localCall';

const readStorm = record({ ticks: optional(number), perFrame: optional(positiveAmount) });

/** Requests by which tests control the quotation services. */
export const quotationCalls = ({ state, quotations }: Services): LocalCalls => ({
  /**
   * All connections to the quotation services, with their subscriptions by channel and the last
   * prices that were sent to them.
   */
  'GET /local/quotations': () =>
    plain(
      [...quotations.values()].map(({ path, subscriptions, lastPrices, tickers }) => ({
        path,
        tickers,
        channels: Object.fromEntries(
          Array.from(subscriptions, ([channel, { selections }]) => [channel, selections]),
        ),
        lastPrices: Object.fromEntries(lastPrices),
      })),
    ),

  /** Stops sending the prices of a pair, as when its exchange has renamed or delisted it. */
  'POST /local/quotations/drop': ({ body }) => {
    const { exchange, base, quote } = body(readPair);
    state.unquotedPairs.add(`${exchange}/${base}/${quote}`);
    return answer();
  },

  /**
   * Starts a load test, which sends `ticks` tickers a second; 0 freezes all prices. A call without
   * `ticks` ends it.
   */
  'POST /local/quotations/storm': ({ body }) => {
    const { ticks, perFrame = 10 } = body(readStorm);
    state.tickerStorm = ticks === undefined ? undefined : { ticks, perFrame };
    return answer();
  },
});
