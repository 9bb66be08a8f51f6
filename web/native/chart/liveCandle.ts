import type { Candle } from './queryCandles';

/** The same candle once it has seen this price. */
export const withPrice = (candle: Candle, price: number): Candle => ({
  ...candle,
  close: price,
  high: Math.max(candle.high, price),
  low: Math.min(candle.low, price),
});

/** The candle that a price belongs to: the newest one, or the one that has begun since. */
export function candleOf(
  price: number,
  now: number,
  newest: Candle | undefined,
  length: number,
): Candle {
  const first = newest?.timestamp ?? 0;
  const timestamp = first + Math.floor((now - first) / length) * length;
  // A phone's clock may be slow.
  if (newest && timestamp <= first) return withPrice(newest, price);
  const open = newest?.close ?? price;
  const fresh = { timestamp, open, close: open, high: open, low: open, volume: 0 };
  return withPrice(fresh, price);
}

/**
 * Corrects the known candles by what the service tells, in place: the chart holds the same records.
 * Gives those that are missing among them.
 */
export function correctCandles(
  known: readonly Candle[],
  told: readonly Candle[],
): { missing: Candle[]; newest: Candle | undefined } {
  const byTime = new Map(known.map((candle) => [candle.timestamp, candle]));
  const newest = known.at(-1);
  for (const candle of told) {
    const held = byTime.get(candle.timestamp);
    if (held && held !== newest) Object.assign(held, candle);
  }
  return {
    missing: told.filter(({ timestamp }) => !byTime.has(timestamp)),
    newest: told.find(({ timestamp }) => timestamp === newest?.timestamp),
  };
}
