export enum PriceLineRange {
  _7d = 1,
  _30d = 2,
  _90d = 3,
  _1y = 4,
}

/** As much of a candle as the line needs. */
export interface PricePoint {
  /** Unix time in seconds. */
  date: number;
  open: number;
}

const lookBackDays: Record<PriceLineRange, number> = {
  [PriceLineRange._7d]: 7,
  [PriceLineRange._30d]: 30,
  [PriceLineRange._90d]: 90,
  [PriceLineRange._1y]: 365,
};

const thinningSteps: Record<PriceLineRange, number> = {
  [PriceLineRange._7d]: 4,
  [PriceLineRange._30d]: 4,
  [PriceLineRange._90d]: 12,
  [PriceLineRange._1y]: 2,
};

/** More points than this can't be told apart on a phone. */
const MAX_POINTS = 169;

/** From the midnight that begins the range's first day, in seconds. */
export function spanOf(range: PriceLineRange, now: number) {
  const day = new Date(now);
  // By the calendar: where the clocks change, some days have 23 hours or 25.
  day.setDate(day.getDate() - lookBackDays[range]);
  return { start: day.setHours(0, 0, 0, 0) / 1000, end: Math.floor(now / 1000) };
}

/** Takes every few points, and always the last one. */
export function thinPrices(prices: readonly PricePoint[], range: PriceLineRange): PricePoint[] {
  if (prices.length <= MAX_POINTS) return [...prices];
  const last = prices.length - 1;
  const thinned = prices.filter((_, index) => index < last && index % thinningSteps[range] === 0);
  const newest = prices[last];
  if (newest && newest.date !== thinned.at(-1)?.date) thinned.push(newest);
  return thinned;
}
