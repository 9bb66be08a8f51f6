import { positiveAmount } from './core/amounts';
import { answer, plain, type Reply } from './core/reply';
import type { Services } from './core/services';
import { number, optional, record } from './core/shapes';
import type { LocalCall } from './localTrading';

const readStorm = record({ ticks: optional(number), perFrame: optional(positiveAmount) });

/** Switches for the quotation services. */
export const quotationSwitches = ({
  state,
  quotations,
}: Services): Record<string, (call: LocalCall) => Reply> => ({
  /** Each connection with what it is subscribed to, by channel, and with what it was told. */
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

  /** So many tickers a second, until a call without `ticks`; with 0 prices stay as they are. */
  'POST /local/quotations/storm': ({ body }) => {
    const { ticks, perFrame = 10 } = body(readStorm);
    state.tickerStorm = ticks === undefined ? undefined : { ticks, perFrame };
    return answer();
  },
});
