/*
 * Answers a posted list of pairs with a row of current figures for each pair it can find. The body
 * is read by its shape first, then each entry passes through `findMarket` and `tickerOf`, which
 * look into the shared price state.
 */
import { answer } from './core/reply';
import type { Services } from './core/services';
import { filledText, list, record } from './core/shapes';
import { findMarket, tickerOf } from './prices';

const readPairs = record({
  mbq: list(record({ market: filledText, base: filledText, quote: filledText })),
});

export function market({ calls, state }: Services): void {
  calls.post('tickerHost', '/get_tickers_index', { access: 'open' }, (call) => {
    const { mbq } = call.body(readPairs);
    // Pairs that an exchange doesn't list are left out, not refused.
    const rows = mbq.flatMap(({ market: exchange, base, quote }) => {
      const listed = findMarket(state.prices, exchange, base, quote);
      const ticker = listed && tickerOf(state.prices, listed);
      // The empty array vanishes in `flatMap`, so the answer can be shorter than the request. Rows
      // must be matched by market, base and quote, not by position.
      if (!ticker) return [];
      return {
        market: exchange,
        base,
        quote,
        full_name: ticker.fullName,
        price: ticker.price,
        fiat: ticker.fiat,
        change_percent: ticker.change,
        high: ticker.high,
        low: ticker.low,
        volume: ticker.baseVolume,
        volume_to: ticker.quoteVolume,
      };
    });
    return answer(rows);
  });
}
