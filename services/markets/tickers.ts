import { answer } from '../core/reply';
import type { Services } from '../core/services';
import { filledText, list, record } from '../core/shapes';
import { findMarket, movePrices, tickerOf } from './prices';
import { tickerRow } from './tickerRow';

/** Reads the list of pairs for which a client requests tickers. */
export const readPairs = record({
  mbq: list(record({ market: filledText, base: filledText, quote: filledText })),
});

export function tickers({ router, state, everySecond }: Services): void {
  everySecond(() => movePrices(state.prices));

  router.post('tickerHost', '/get_tickers_index', { access: 'open' }, (call) => {
    const found = call.body(readPairs).mbq.map(({ market: exchange, base, quote }) => {
      const listed = findMarket(state.prices, exchange, base, quote);
      return listed && tickerOf(state.prices, listed);
    });
    // Leave out pairs that the exchange doesn't list. They are no reason to refuse the request.
    return answer(found.filter((ticker) => ticker !== undefined).map(tickerRow));
  });
}
