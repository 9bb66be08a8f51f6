/*
 * Serves invented but repeatable advice for new bots, computed from the current tickers in
 * `state.prices`. The list routes all rank pairs with `recommendedTickers` and differ in how much
 * of each pair they show and whether they accept several exchanges. The routes for a single pair
 * find its ticker with `tickerFor` and derive a price range or yields from it. Nothing here
 * changes the state.
 */
import { decimalText, tidy } from '../core/amounts';
import { seededRandom } from '../core/random';
import { answer } from '../core/reply';
import type { Services } from '../core/services';
import { filledText, record } from '../core/shapes';
import { findMarket, isContract, type Market, type Ticker, tickerOf } from '../markets/prices';
import { readPair } from '../markets/readPair';

const readExchange = record({ exchange: filledText });

/** How many pairs the service recommends for an exchange: the most traded ones with USDT. */
const MAX_RECOMMENDATIONS = 12;

/**
 * An invented volatility of a pair. It depends only on the name of the base coin, so it never
 * changes.
 */
function volatilityOf({ base }: Market): number {
  // For ETH the sum runs 286, 8950, 277522, and the remainder 77522 becomes the seed.
  const seed = [...base].reduce((sum, char) => sum * 31 + char.charCodeAt(0), 7);
  return tidy(0.02 + seededRandom(seed % 100_000)() * 0.08);
}

/** Serves recommended pairs, price ranges and yields, which the forms for new bots show. */
export function advice({ router, state }: Services): void {
  const rules = { access: 'open' } as const;

  // `flatMap` drops markets without a ticker. `filter` and `flatMap` build new arrays, so the sort
  // doesn't reorder the shared `markets`.
  const recommendedTickers = (exchange: string): Ticker[] =>
    state.prices.markets
      .filter(
        (market) =>
          market.exchange === exchange && market.quote === 'USDT' && !isContract(market.base),
      )
      .flatMap((market) => tickerOf(state.prices, market) ?? [])
      .sort((one, other) => other.quoteVolume - one.quoteVolume)
      .slice(0, MAX_RECOMMENDATIONS);
  // `picked` falls with the rank: the first pair gets 12, the twelfth gets 1.
  const recommendation = (ticker: Ticker, index: number) => ({
    exchange: ticker.exchange,
    base: ticker.base,
    quote: ticker.quote,
    picked: MAX_RECOMMENDATIONS - index,
    annualized: tidy(volatilityOf(ticker) * 8),
    volatility: volatilityOf(ticker),
    volume_to: ticker.quoteVolume,
  });

  for (const path of ['/ai/most_volume', '/ai/get_strategy'] as const) {
    router.post('tradeServiceHost', path, rules, ({ body }) =>
      answer(recommendedTickers(body(readExchange).exchange).map(recommendation)),
    );
  }
  router.post('tradeServiceHost', '/ai/get_pairs', rules, ({ body }) =>
    answer(
      recommendedTickers(body(readExchange).exchange).map(({ base, quote }) => ({ base, quote })),
    ),
  );
  for (const path of [
    '/ai/batch_most_volume',
    '/ai/stable_follow_square',
    '/ai/mainstream_follow_square',
  ] as const) {
    router.post('tradeServiceHost', path, rules, ({ body }) => {
      // The parts are neither trimmed nor freed of duplicates. Each exchange is ranked separately,
      // so two exchanges give up to 24 rows, and `picked` starts at 12 again for the second.
      const exchanges = body(readExchange).exchange.split(',');
      return answer(
        exchanges.flatMap((exchange) => recommendedTickers(exchange).map(recommendation)),
      );
    });
  }

  // Gives no ticker when the exchange lacks the pair or the pair has no ticker yet, so each caller
  // has to handle that case.
  const tickerFor = ({ exchange, base, quote }: ReturnType<typeof readPair>) => {
    const market = findMarket(state.prices, exchange, base, quote);
    return market && tickerOf(state.prices, market);
  };
  router.post('tradeServiceHost', '/ai/strategy', rules, ({ body }) => {
    const ticker = tickerFor(body(readPair));
    if (!ticker) return answer({});
    // The range lies evenly around the price: a volatility of 0.05 gives 0.1, so a price of 3000
    // leads to 3300 and 2700.
    const range = volatilityOf(ticker) * 2;
    return answer({
      high: tidy(ticker.price * (1 + range)),
      low: tidy(ticker.price * (1 - range)),
      grid_count: 30,
      annualized: tidy(volatilityOf(ticker) * 8),
      strategy_id: `${ticker.base}_${ticker.quote}`,
    });
  });
  router.post('tradeServiceHost', '/ai/unlimited_strategy', rules, ({ body }) => {
    const ticker = tickerFor(body(readPair));
    return answer(ticker ? { low: tidy(ticker.price * 0.7), reward: 0.01 } : {});
  });
  router.post('tradeServiceHost', '/ai/aip_back_test', rules, ({ body }) => {
    const ticker = tickerFor(body(readPair));
    return answer(
      ticker && {
        annualized: decimalText(ticker.change * 3),
        profit_percent: decimalText(ticker.change),
        days: 180,
      },
    );
  });
}
