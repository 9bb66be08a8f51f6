import type { Candle } from './queryCandles';

/** Returns the candle after a trade at this price. */
export const withPrice = (candle: Candle, price: number): Candle => ({
  ...candle,
  close: price,
  high: Math.max(candle.high, price),
  low: Math.min(candle.low, price),
});

interface LivePrice {
  price: number;
  newest: Candle | undefined;
  /** The duration of one candle, in milliseconds. */
  candleMs: number;
}

/**
 * Returns the candle with the present price: the newest one, or a new one if the newest one's time
 * is over.
 */
export function candleAt(now: number, { price, newest, candleMs }: LivePrice): Candle {
  const newestStart = newest?.timestamp ?? 0;
  const timestamp = newestStart + Math.floor((now - newestStart) / candleMs) * candleMs;
  // Keeps the newest candle if it seems to begin in the future, because the phone's clock is slow.
  if (newest && timestamp <= newestStart) return withPrice(newest, price);
  const open = newest?.close ?? price;
  const fresh = { timestamp, open, close: open, high: open, low: open, volume: 0 };
  return withPrice(fresh, price);
}

/**
 * Replaces the known candles' values by those of the service, in the same objects, because the
 * chart holds them, too. The newest known candle stays as it is: the chart moves it with the live
 * price. Returns the candles that were missing, and the service's version of the newest one.
 */
export function correctCandles(
  known: readonly Candle[],
  fetched: readonly Candle[],
): { missing: Candle[]; newest: Candle | undefined } {
  const byTime = new Map(known.map((candle) => [candle.timestamp, candle]));
  const newest = known.at(-1);
  for (const candle of fetched) {
    const knownCandle = byTime.get(candle.timestamp);
    if (knownCandle && knownCandle !== newest) Object.assign(knownCandle, candle);
  }
  return {
    missing: fetched.filter(({ timestamp }) => !byTime.has(timestamp)),
    newest: fetched.find(({ timestamp }) => timestamp === newest?.timestamp),
  };
}
