import { pastPrice } from './pastPrice';
import type { Coin, Prices } from './prices';
import { youngCoins } from './seed/coins';

const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;
/** The day on which the price history of the oldest coins begins. */
const FIRST_DAY = Date.UTC(2017, 7, 17);

interface PriceSpan {
  readonly open: number;
  readonly high: number;
  readonly low: number;
  readonly close: number;
}

type Minutes = Map<number, PriceSpan>;

interface PriceRecord {
  /**
   * The time when the live prices begin. Earlier prices are invented, but the same in each call.
   */
  readonly startedAt: number;
  /** The live prices of each coin, minute by minute. */
  readonly minutes: Map<string, Minutes>;
}

const records = new WeakMap<Prices, PriceRecord>();

/**
 * Returns the recorded history of these prices, or begins a new one. A reset of the services
 * creates new prices, and so a new history.
 */
export function recordOf(prices: Prices): PriceRecord {
  const known = records.get(prices);
  if (known) return known;
  const record = { startedAt: Date.now(), minutes: new Map() };
  records.set(prices, record);
  return record;
}

/** Adds the current prices to the history. Call this after each change of the prices. */
export function recordPrices(prices: Prices): void {
  const { minutes } = recordOf(prices);
  const minute = Math.floor(Date.now() / MINUTE) * MINUTE;
  for (const { symbol, price, anchor } of prices.coins.values()) {
    const ofCoin: Minutes = minutes.get(symbol) ?? new Map();
    minutes.set(symbol, ofCoin);
    const span = ofCoin.get(minute);
    const open = span?.open ?? ofCoin.get(minute - MINUTE)?.close ?? anchor;
    ofCoin.set(minute, {
      open,
      high: Math.max(span?.high ?? open, price),
      low: Math.min(span?.low ?? open, price),
      close: price,
    });
  }
}

export function firstTradedAt({ symbol }: Coin, prices: Prices): number {
  const days = youngCoins[symbol];
  return days === undefined ? FIRST_DAY : recordOf(prices).startedAt - days * DAY;
}

const SAMPLES = 12;

/** Returns the prices of a coin between two times; `undefined` when none of them is known. */
export function priceSpan(
  prices: Prices,
  coin: Coin,
  from: number,
  to: number,
): PriceSpan | undefined {
  const { startedAt, minutes } = recordOf(prices);
  const spans: PriceSpan[] = [];
  if (from < startedAt) {
    const end = Math.min(to, startedAt);
    for (let index = 0; index <= SAMPLES; index += 1) {
      const price = pastPrice(coin, startedAt - from - ((end - from) * index) / SAMPLES);
      spans.push({ open: price, high: price, low: price, close: price });
    }
  }
  const recorded = minutes.get(coin.symbol);
  const firstMinute = Math.floor(Math.max(from, startedAt) / MINUTE) * MINUTE;
  for (let minute = firstMinute; minute < Math.min(to, Date.now()); minute += MINUTE) {
    const span = recorded?.get(minute);
    if (span) spans.push(span);
  }
  const [first, last] = [spans[0], spans.at(-1)];
  return (
    first &&
    last && {
      open: first.open,
      high: Math.max(...spans.map(({ high }) => high)),
      low: Math.min(...spans.map(({ low }) => low)),
      close: last.close,
    }
  );
}

/** The price of a coin at one time, in milliseconds since 1970. */
export const priceAt = (prices: Prices, coin: Coin, time: number): number =>
  priceSpan(prices, coin, time, time + 1)?.open ?? coin.price;
