import { plain } from '../core/reply';
import type { Services } from '../core/services';
import { filledText, list, record } from '../core/shapes';
import { pastBotRate } from './pastBotRate';
import { coinOf } from './prices';

const HOUR = 3600;

const readCoins = list(record({ base: filledText, market: filledText }));

/**
 * Returns the last second of each hour between two times. If no hour ends between them, returns the
 * end of the hour before.
 */
function hourEnds(start: number, end: number): number[] {
  const first = Math.ceil((start + 1) / HOUR) * HOUR - 1;
  if (first > end) return [first - HOUR];
  return Array.from(
    { length: Math.floor((end - first) / HOUR) + 1 },
    (_, index) => first + index * HOUR,
  );
}

/**
 * Serves the dollar prices of coins at the end of past hours. They are those at which the demo's
 * bots have traded, not those of the charts: clients calculate past balances from both, and a trade
 * must not change the value of an account. The response has no envelope.
 */
export function hourPrices({ router, state }: Services): void {
  router.post('tickerHost', '/query_kv_history_hour_price', { access: 'open' }, (call) => {
    const start = Number(call.query.get('start'));
    const end = Number(call.query.get('end'));
    const now = Date.now();
    const prices = call.body(readCoins).flatMap(({ base, market }) => {
      if (!coinOf(state.prices, base)) return [];
      return hourEnds(start, end).map((timestamp) => {
        const age = Math.max(0, now - timestamp * 1000);
        const price = pastBotRate(state.prices, base, 'USDT', age);
        return { base, market, timestamp, usd_price: Number(price.toPrecision(8)) };
      });
    });
    return plain({ error_code: 0, prices });
  });
}
