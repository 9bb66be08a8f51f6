import { youngCoins } from '../seed/coins';
import { pastChartPrice } from './pastChartPrice';
import type { Coin, PriceSpan, Prices } from './prices';

const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;
/** The day on which the price history of the oldest coins begins. */
const FIRST_DAY = Date.UTC(2017, 7, 17);

/**
 * Adds the current prices to their history, and updates the figures of the last 24 hours once a
 * minute. Call this after each change of the prices.
 */
export function recordPrices(prices: Prices): void {
  const { minutes } = prices.history;
  const start = Math.floor(Date.now() / MINUTE) * MINUTE;
  for (const coin of prices.coins.values()) {
    const { symbol, price, anchor } = coin;
    const recorded = minutes.get(symbol) ?? [];
    minutes.set(symbol, recorded);
    const last = recorded.at(-1);
    if (last?.start === start) {
      last.high = Math.max(last.high, price);
      last.low = Math.min(last.low, price);
      last.close = price;
      continue;
    }
    const open = last?.close ?? anchor;
    const [low, high] = [Math.min(open, price), Math.max(open, price)];
    recorded.push({ start, open, high, low, close: price });
    updateDay(prices, coin);
  }
}

export function firstTradedAt(prices: Prices, { symbol }: Coin): number {
  const days = youngCoins[symbol];
  return days === undefined ? FIRST_DAY : prices.history.startedAt - days * DAY;
}

/** How many of the invented prices determine the high and low of a candle, and those of a day. */
const SAMPLES = { candle: 12, day: 288 };

/** Returns the prices of a coin between two times; `undefined` when none of them is known. */
export function priceSpan(
  prices: Prices,
  coin: Coin,
  from: number,
  to: number,
  samples = SAMPLES.candle,
): PriceSpan | undefined {
  const { startedAt, minutes } = prices.history;
  const spans: PriceSpan[] = [];
  if (from < startedAt) {
    const end = Math.min(to, startedAt);
    for (let index = 0; index <= samples; index += 1) {
      const price = pastChartPrice(coin, startedAt - from - ((end - from) * index) / samples);
      spans.push({ open: price, high: price, low: price, close: price });
    }
  }
  if (to > startedAt) {
    const firstMinute = Math.floor(from / MINUTE) * MINUTE;
    const recorded = minutes.get(coin.symbol) ?? [];
    spans.push(...recorded.filter(({ start }) => start >= firstMinute && start < to));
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

/** Calculates a coin's figures of the last 24 hours from the same prices as its candles. */
export function updateDay(prices: Prices, coin: Coin): void {
  const now = Date.now();
  const day = priceSpan(prices, coin, now - DAY, now, SAMPLES.day);
  if (!day) return;
  coin.openOfDay = day.open;
  coin.high = Math.max(day.high, coin.price);
  coin.low = Math.min(day.low, coin.price);
}
