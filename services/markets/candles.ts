import { answer, refusalCode, refuse } from '../core/reply';
import type { Services } from '../core/services';
import { firstTradedAt, priceSpan, recordPrices } from './priceHistory';
import { coinOf, findMarket, type Market, marketVolume, type Prices, rounded } from './prices';

const MINUTE = 60;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/**
 * The length of a candle in seconds, by the interval in the request. The intervals 1 to 4 are the
 * ranges of the price line.
 */
const candleSeconds: Partial<Record<string, number>> = {
  1: HOUR,
  2: HOUR,
  3: HOUR,
  4: DAY,
  time: MINUTE,
  '1m': MINUTE,
  '5m': 5 * MINUTE,
  '15m': 15 * MINUTE,
  '30m': 30 * MINUTE,
  '1h': HOUR,
  '4h': 4 * HOUR,
  '8h': 8 * HOUR,
  '12h': 12 * HOUR,
  '1d': DAY,
  '7d': 7 * DAY,
  '30d': 30 * DAY,
  '1y': 365 * DAY,
  all: 365 * DAY,
};

/** 1970-01-05 was the first Monday since 1970. Weekly candles begin on Mondays. */
const FIRST_MONDAY = 4 * DAY;

/**
 * Hours in which an exchange has no trades: every night on a small exchange, rarely for maintenance
 * on the others.
 */
const closedHoursOf = (exchange: string) =>
  exchange === 'bitbns' ? { every: DAY, hours: 9 } : { every: 23 * DAY, hours: 2 };

function isClosed(exchange: string, date: number, span: number): boolean {
  const { every, hours } = closedHoursOf(exchange);
  return (date % every) + span <= hours * HOUR;
}

/** Returns the candle that begins at `date`; `undefined` when nothing was traded then. */
function candleAt(prices: Prices, market: Market, date: number, span: number) {
  const { exchange, base, quote } = market;
  const baseCoin = coinOf(prices, base);
  const quoteCoin = coinOf(prices, quote);
  if (!baseCoin || !quoteCoin || isClosed(exchange, date, span)) return undefined;
  const from = date * 1000;
  const to = from + span * 1000;
  if (to <= Math.max(firstTradedAt(prices, baseCoin), firstTradedAt(prices, quoteCoin))) {
    return undefined;
  }
  const baseSpan = priceSpan(prices, baseCoin, from, to);
  const quoteSpan = priceSpan(prices, quoteCoin, from, to);
  if (!baseSpan || !quoteSpan) return undefined;
  const open = rounded(baseSpan.open / quoteSpan.open);
  const close = rounded(baseSpan.close / quoteSpan.close);
  const activity =
    0.6 + 30 * Math.abs(baseSpan.high / baseSpan.low - 1) + 0.3 * Math.sin(date / span);
  const fractionOfDay = Math.min(span, Date.now() / 1000 - date) / DAY;
  return {
    date,
    open,
    high: Math.max(rounded(baseSpan.high / quoteSpan.close), open, close),
    low: Math.min(rounded(baseSpan.low / quoteSpan.close), open, close),
    close,
    volume: rounded(marketVolume(baseCoin, market) * fractionOfDay * activity),
  };
}

/** The maximum number of candles in a response. For a longer time, the oldest ones are left out. */
const MAX_CANDLES = 5000;

export function candles({ router, state, everySecond }: Services): void {
  everySecond(() => recordPrices(state.prices));

  router.get('klineHost', '/query_merge_candle_data', { access: 'open' }, ({ query }) => {
    const [exchange = '', base = '', quote = ''] = ['market', 'base', 'quote'].map(
      (name) => query.get(name) ?? '',
    );
    const [start, end] = [Number(query.get('start')), Number(query.get('end'))];
    const span = candleSeconds[query.get('interval') ?? ''];
    const isValidTime = start > 0 && end > start;
    if (!span || !isValidTime) {
      refuse(refusalCode.malformed, 'start, end and interval must name a span');
    }
    const market = findMarket(state.prices, exchange, base, quote);
    if (!market) refuse(refusalCode.malformed, `${exchange} doesn't list ${base}/${quote}`);
    const offset = span === 7 * DAY ? FIRST_MONDAY : 0;
    const last = Math.min(end, Date.now() / 1000);
    const earliest = Math.max(start, last - MAX_CANDLES * span);
    const first = Math.ceil((earliest - offset) / span) * span + offset;
    const history_price = [];
    for (let date = first; date <= last; date += span) {
      const candle = candleAt(state.prices, market, date, span);
      if (candle) history_price.push(candle);
    }
    return answer({ history_price });
  });
}
