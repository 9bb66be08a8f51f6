import { pastMoment } from './bots/pastPrices';
import { present } from './clock';
import { answer, refusalCode, refuse } from './core/reply';
import type { Services } from './core/services';
import { findMarket } from './prices';

const HOUR = 3600;

/** How far apart the prices stand that each range of the price line is drawn from, in seconds. */
const steps: Partial<Record<string, number>> = { 1: HOUR, 2: HOUR, 3: HOUR, 4: 24 * HOUR };

/** What a pair has cost over the last days, months or the last year. */
export function candles({ calls, state }: Services): void {
  calls.get('klineHost', '/query_merge_candle_data', { access: 'open' }, ({ query }) => {
    const [market = '', base = '', quote = ''] = ['market', 'base', 'quote'].map(
      (name) => query.get(name) ?? '',
    );
    const [start, end] = [Number(query.get('start')), Number(query.get('end'))];
    const step = steps[query.get('interval') ?? ''];
    if (!step || !(start > 0) || !(end > start)) {
      return refuse(refusalCode.malformed, 'start, end and interval must name a span');
    }
    if (!findMarket(state.prices, market, base, quote)) {
      return refuse(refusalCode.malformed, `${market} doesn't list ${base}/${quote}`);
    }
    const now = present(state);
    const history_price = [];
    for (let date = start; date <= end; date += step) {
      const age = Math.max(now - date * 1000, 0);
      const open = pastMoment(state.prices, now, age).price(base, quote);
      history_price.push({ date, open: Number(open.toPrecision(8)) });
    }
    return answer({ history_price });
  });
}
