import { seededRandom } from '../core/random';
import { answer } from '../core/reply';
import type { Services } from '../core/services';
import { priceAt } from './priceHistory';
import { type Coin, coinOf, type Prices } from './prices';

const SLOT_SECONDS = 900;
const DAY = 86_400;
const SLOTS_OF_DAY = DAY / SLOT_SECONDS;

/** The fractions of the trading volume that come from big, normal and small orders. */
const sizeFractions = { big: 0.24, normal: 0.43, small: 0.33 };

interface Flow {
  bids: number;
  asks: number;
}

/**
 * Returns how many dollars of a coin were bought and sold in a quarter of an hour. The numbers are
 * invented, but the same in each call.
 */
function flowOf({ symbol, volumeOfDay }: Coin, slot: number): Flow {
  const random = seededRandom([...symbol].reduce((sum, char) => sum + char.charCodeAt(0), slot));
  const turnover = (volumeOfDay / SLOTS_OF_DAY) * (0.6 + 0.8 * random());
  const buyRatio = 0.5 + 0.06 * Math.sin(slot / 37 + symbol.charCodeAt(0)) + 0.1 * (random() - 0.5);
  return { bids: turnover * buyRatio, asks: turnover * (1 - buyRatio) };
}

/**
 * Returns the quarter hours that begin between two times in seconds. Each is a number, counted from
 * 1970 on.
 */
function slotsOf(start: number, end: number): number[] {
  const first = Math.ceil(start / SLOT_SECONDS);
  return Array.from(
    { length: Math.max(0, Math.ceil(end / SLOT_SECONDS) - first) },
    (_, i) => first + i,
  );
}

const flowBetween = (coin: Coin, start: number, end: number): Flow =>
  slotsOf(start, end)
    .map((slot) => flowOf(coin, slot))
    .reduce((a, b) => ({ bids: a.bids + b.bids, asks: a.asks + b.asks }), { bids: 0, asks: 0 });

const BIG_TRADE_SECONDS = 1200;
/** One of six big trades is a very big one. */
const SUPER_BIG_TRADE_SECONDS = 6 * BIG_TRADE_SECONDS;

interface TradeSpan {
  readonly start: number;
  readonly end: number;
  /** The time between two trades, in seconds. */
  readonly every: number;
}

/** Invents one large trade for each span of `every` seconds. The newest comes first. */
function largeTrades(prices: Prices, coin: Coin, { start, end, every }: TradeSpan) {
  const first = Math.ceil(start / every);
  return Array.from({ length: Math.max(0, Math.floor(end / every) - first + 1) }, (_, i) => {
    const tm = (first + i) * every;
    const random = seededRandom(tm);
    const price = priceAt(prices, coin, tm * 1000);
    const size = tm % SUPER_BIG_TRADE_SECONDS === 0 ? SUPER_BIG_TRADE_SECONDS : BIG_TRADE_SECONDS;
    const worth = size * (40 + 300 * random());
    return {
      tm,
      price: Number(price.toPrecision(7)),
      amount: Number((worth / price).toPrecision(6)),
      bids: random() < 0.5 ? 1 : 0,
    };
  }).reverse();
}

const cents = (value: number): number => Number(value.toFixed(2));

/** Serves how much of a coin is bought and sold on all exchanges together. */
export function moneyFlow({ router, state }: Services): void {
  const open = { access: 'open' } as const;
  const now = () => Math.floor(Date.now() / 1000);
  const spanOf = (query: URLSearchParams) => ({
    start: Number(query.get('start')),
    end: Number(query.get('end')),
  });
  const coinNamed = (name: string | null) => coinOf(state.prices, name ?? '');

  router.get('tradeHost', '/query_coin_capital_pie', open, ({ query }) => {
    const coin = coinNamed(query.get('coin'));
    const { bids, asks } = coin ? flowBetween(coin, now() - DAY, now()) : { bids: 0, asks: 0 };
    const split = (amount: number) =>
      Object.fromEntries(
        Object.entries(sizeFractions).map(([size, fraction]) => [size, cents(amount * fraction)]),
      );
    const total = (bids + asks).toFixed(2);
    return answer({ total, vols: total, bids: split(bids), asks: split(asks) });
  });

  router.get('tradeHost', '/query_coin_capital_flow', open, ({ query }) => {
    const coin = coinNamed(query.get('coin'));
    const { start, end } = spanOf(query);
    const slots = coin ? slotsOf(start, end).map((slot) => ({ slot, ...flowOf(coin, slot) })) : [];
    return answer({
      capital_flows: slots.map(({ slot, bids, asks }) => ({
        t: slot * SLOT_SECONDS,
        f: cents(bids - asks),
      })),
    });
  });

  router.get('tradeHost', '/query_coin_capital_overview', open, ({ query }) => {
    const coin = coinNamed(query.get('coin'));
    const today = Math.floor(now() / DAY) * DAY;
    const days = Array.from({ length: 7 }, (_, index) => today - (6 - index) * DAY);
    return answer({
      _7daycapflow: coin
        ? days.map((t) => {
            const { bids, asks } = flowBetween(coin, t, Math.min(t + DAY, now()));
            return { t, bids: cents(bids), asks: cents(asks) };
          })
        : [],
    });
  });

  const listTrades = (path: `/${string}`, every: number) =>
    router.get('tradeHost', path, open, ({ query }) => {
      const coin = coinNamed(query.get('base'));
      const span = { ...spanOf(query), every };
      return answer({ trades: coin ? largeTrades(state.prices, coin, span) : [] });
    });
  listTrades('/query_coin_big_trades', BIG_TRADE_SECONDS);
  listTrades('/query_super_big_trades', SUPER_BIG_TRADE_SECONDS);

  router.get('klineHost', '/query_coinmarket_cap_kline', open, ({ query }) => {
    const coin = coinNamed(query.get('coin_name'));
    const { start, end } = spanOf(query);
    const count = Math.max(0, Math.floor((end - start) / SLOT_SECONDS) + 1);
    return answer({
      coincap_price: Array.from({ length: coin ? count : 0 }, (_, index) => {
        const date = start + index * SLOT_SECONDS;
        const price = coin ? priceAt(state.prices, coin, date * 1000) : 0;
        return { date, price: Number(price.toPrecision(8)) };
      }),
    });
  });
}
